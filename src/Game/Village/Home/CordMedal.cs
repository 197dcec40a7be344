using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Features;
using Game.Shell.Kit;

namespace Game.Village.Home;

/// <summary>One medal of a <see cref="NoticeCord"/>: lit as long as something waits behind it.</summary>
public sealed class CordMedal : Component, INamed
{
    static readonly Vector2 large = new(108, 132), small = new(84, 99);

    public Door door = null!;

    public NoticeType noticeType;

    /// <summary>A holiday is always worth a look.</summary>
    public bool isAlwaysLit;

    public Sprite? icon;
    public List<Image> signs = [];

    /// <summary>Its name, written below it while it is lit.</summary>
    public LocalizationTextUI words = null!;

    public GameObject litObj = null!, restingObj = null!;

    [NotAuthored] public float place;
    [NotAuthored] public bool IsLit { get; private set; }

    public Rect Rect => (Rect)Object.Placement!;

    protected override void OnCreated()
    {
        NoticeIcon.onRecheck += Look;
        foreach (var sign in signs) sign.Sprite = icon;
    }

    protected override void OnEnabled() => Look();

    public void Enter() => HomeController.Instance!.Enter(door);

    void Look()
    {
        IsLit = isAlwaysLit || NoticeIcon.Count(noticeType) > 0;
        litObj.Shown = IsLit;
        restingObj.Shown = !IsLit;
        Rect.Size = IsLit ? large : small;
    }

    /// <summary>A lit one can be read anyway.</summary>
    string? INamed.Name => IsLit ? null : LocalizationHandler.GetText(words.textID);

    protected override void OnDestroyed() => NoticeIcon.onRecheck -= Look;
}
