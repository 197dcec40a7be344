using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Features;
using Game.Shell.Kit;

namespace Game.Village.Home;

/// <summary>A button on a <see cref="NoticeCord"/>, shaped like a medal. It is lit while something new waits behind it.</summary>
public sealed class CordMedal : Component
{
    static readonly Color unlitNameColor = Color.Parse("#cfc4dd");
    static readonly Color unlitIconColor = Color.Parse("#ffffffd0");

    public Door door = null!;

    /// <summary>The reasons that light the medal: the same that show red dots on buttons.</summary>
    public NoticeType noticeType;

    /// <summary>Lit even if nothing new waits, for holidays.</summary>
    public bool isAlwaysLit;

    public Sprite? icon;
    public GameObject glow = null!;
    public Image medal = null!;
    public Image sign = null!;   // shows the icon
    public Label words = null!;   // the feature's name

    public Rect Rect => (Rect)Object.Placement!;

    protected override void OnCreated()
    {
        NoticeIcon.onRecheck += UpdateLight;
        sign.Sprite = icon;
    }

    protected override void OnEnabled() => UpdateLight();

    /// <summary>Called when the medal is pressed.</summary>
    public void Expect() => door.Expect();

    /// <summary>Opens the medal's feature, or says why it is locked.</summary>
    public void Enter() => HomeController.Instance!.Enter(door);

    /// <summary>Lights the medal if something new waits, otherwise dims it.</summary>
    void UpdateLight()
    {
        var isLit = isAlwaysLit || NoticeIcon.Count(noticeType) > 0;
        glow.Shown = isLit;
        medal.Sprite = SpriteLibrary.Get(isLit ? "hub/event-medal" : "hub/resting-medal");
        (sign.color, words.color) = isLit ? (Color.White, Palette.Paper) : (unlitIconColor, unlitNameColor);
    }

    protected override void OnDestroyed() => NoticeIcon.onRecheck -= UpdateLight;
}
