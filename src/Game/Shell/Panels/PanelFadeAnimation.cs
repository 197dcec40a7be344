using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Panels;

/// <summary>Fades a panel in and out, each in ten frames.</summary>
public sealed class PanelFadeAnimation : Component, IPaintScope
{
    const float Quarter = MathF.PI / 2;   // the fade follows a sine up to a quarter turn
    const float Step = MathF.PI / 20;   // angle per frame: a fade takes ten frames
    const float HiddenScale = 0.95f;   // size at the start of opening and the end of closing; 1 is the normal size
    const double MostTextureSeconds = 0.5;   // longest wait for textures: the loading screen must be opaque after 0.7 s

    FadeGroup? fade;
    Routine opening;
    Action? onClosed;
    bool isOpenning, isClosing;
    TextureWait textures;   // before the panel fades in

    /// <summary>
    /// The part that grows while the panel fades in. By default the whole panel; set it if a shade fills the screen.
    /// </summary>
    public GameObject? body;

    public bool IsClosing => isClosing;

    /// <summary>The panel fades neither in nor out.</summary>
    public bool IsSteady => !isOpenning && !isClosing;

    GameObject Body => body ?? Object;
    FadeGroup Group => fade ??= Get<FadeGroup>() ?? Object.Add<FadeGroup>();

    /// <summary>Shows the panel and fades it in.</summary>
    public void Show()
    {
        Object.Show();
        Open();
    }

    /// <summary>Fades in. Does nothing if the object is hidden or already fading in.</summary>
    public void Open()
    {
        if (isOpenning || !Object.IsActive) return;
        StopAllRoutines();
        isClosing = false;
        isOpenning = true;
        opening = StartRoutine(Opening());
    }

    /// <summary>
    /// Fades out, then calls back. The callback has to hide the panel. Does nothing if the panel is hidden or already closing.
    /// </summary>
    public void Close(Action? onClosed)
    {
        if (!Object.Shown || isClosing) return;
        isClosing = true;
        this.onClosed = onClosed;
        opening.Stop();
        isOpenning = false;
        if (Object.IsActive)
        {
            StartRoutine(Closing());
            return;
        }
        Object.Hide();
        FinishClosing();
    }

    /// <summary>Fades in as soon as the panel's textures are loaded.</summary>
    IEnumerator<Wait> Opening()
    {
        Set(0, HiddenScale);
        textures = TextureWait.Begin(MostTextureSeconds);
        while (!textures.IsOver) yield return Wait.Frame;
        for (var angle = 0f; angle < Quarter; angle += Step)
        {
            Set(MathF.Sin(angle), HiddenScale + MathF.Sin(angle) * (1 - HiddenScale));
            yield return Wait.Frame;
        }
        Set(1, 1);
        isOpenning = false;
    }

    public void Enter(ref PaintState state) => state.IsAwaited |= isOpenning && !textures.IsOver;

    IEnumerator<Wait> Closing()
    {
        for (var angle = 0f; angle < Quarter; angle += Step)
        {
            Set(1 - MathF.Sin(angle), 1 - MathF.Sin(angle) * (1 - HiddenScale));
            yield return Wait.Frame;
        }
        FinishClosing();
    }

    /// <summary>Ends the closing: calls back.</summary>
    void FinishClosing()
    {
        isClosing = false;
        var call = onClosed;
        onClosed = null;
        call?.Invoke();
    }

    void Set(float alpha, float scale)
    {
        Group.alpha = alpha;
        Body.Scale = new Vector2(scale);
    }

    /// <summary>Ends a fade without calling back. The panel is fully visible when it is shown again.</summary>
    protected override void OnDisabled()
    {
        isOpenning = isClosing = false;
        Set(1, 1);
    }
}
