using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Game.Shell.Popups;

/// <summary>Covers the screen during an operation of unknown length. After two seconds the player can close it.</summary>
public sealed class WaitingPanel : Component, IFrame
{
    const string Template = "WaitingCanvas";
    const double SecondsUntilClosable = 2;   // then a button to close it appears

    double shownAt;

    public Graphic backGroundImg = null!;
    public GameObject closeBtn = null!;

    public static WaitingPanel? Instance { get; private set; }

    public static bool IsShown => Instance is { Object.Shown: true };

    /// <summary>Covers the screen until <see cref="Hide"/> is called or the player closes it.</summary>
    /// <param name="onShown">Called when the screen is covered, to start the operation.</param>
    public static void Show(Action? onShown, float backGroundAlpha) => ShowAsync(onShown, backGroundAlpha).Forget();

    public static void Hide() => Instance?.Object.Hide();

    static async Task ShowAsync(Action? onShown, float backGroundAlpha)
    {
        (Instance ?? await Load()).SetUp(backGroundAlpha);
        onShown?.Invoke();
    }

    static async Task<WaitingPanel> Load()
    {
        var template = await Assets.Load(Template);
        if (Instance is { } existing) return existing;   // created meanwhile by another request
        var copy = Assets.CopyHidden(template);
        copy.Survives = true;
        return Instance = copy.Get<WaitingPanel>()!;
    }

    public void SetUp(float backGroundAlpha)
    {
        backGroundImg.color = backGroundImg.color.WithAlpha(backGroundAlpha);
        Object.Show();
        closeBtn.Hide();
        shownAt = Clock.RealNow;
    }

    public void Frame() => closeBtn.Shown = Clock.RealNow >= shownAt + SecondsUntilClosable;

    /// <summary>Called by the close button. Uncovers the screen, but does not cancel the operation.</summary>
    public void Close() => Hide();
}
