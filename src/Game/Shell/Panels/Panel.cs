using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Engine.Time;
using Game.Shell.Sound;

namespace Game.Shell.Panels;

/// <summary>
/// A screen or popup. Derive from <see cref="SinglePanel{T}"/>; give it a SetUp that stores what it shows and ends with
/// Show, and write the texts in <see cref="Refresh"/>.
/// </summary>
public abstract class Panel : Component
{
    const float SoundVolume = 0.5f;
    const string OpeningState = "Open", ClosingTrigger = "Close";   // state and trigger of panels with an AnimationController

    /// <summary>Raised when a panel has been hidden, after its <see cref="WhenClosed"/> callbacks.</summary>
    public static event Action? AnyClosed;

    Action? onClosed;
    bool isLeaving;   // the closing clip of its AnimationController is playing
    double activeSince = double.NegativeInfinity;   // real time at which the panel was last shown, if only its shade

    /// <summary>Cleans up when the lifespan ends: destroyed hooks do not run for pages that were never shown.</summary>
    protected Panel() => Lifespan.Register(OnLifespanEnded);

    /// <summary>The back key does not close the panel.</summary>
    public bool overrideBack;

    /// <summary>The panel gets the back key when no other panel is open, even while it is hidden.</summary>
    public bool isPersistant;

    /// <summary>Panels that fill the window are screens, others are popups. Override it for other layers.</summary>
    public virtual PanelLayer Layer => Get<FillsWindow>() is null ? PanelLayer.Popup : PanelLayer.Screen;

    /// <summary>True during the closing animation. The panel ignores input then, and can be shown again.</summary>
    public bool IsClosing => isLeaving || Get<PanelFadeAnimation>() is { IsClosing: true };

    /// <summary>The panel is shown and not closing.</summary>
    public bool IsOpen => !IsDestroyed && Object.Shown && !IsClosing;

    /// <summary>The panel is open, but shows only its shade yet, because its textures are loading.</summary>
    public bool IsLoading => IsOpen && Get<AnimationController>() is { IsWaiting: true };

    /// <summary>The real time at which the panel last appeared, after its textures were loaded.</summary>
    public double ShownAt => Math.Max(activeSince, Get<AnimationController>()?.AppearedAt ?? double.NegativeInfinity);

    /// <summary>Whether the panel reacts to taps and keys.</summary>
    public bool AcceptsInput => Get<InputDisabled>() is not { IsOn: true };

    /// <summary>Called once, before the panel is shown for the first time.</summary>
    public virtual void PostInit() { }

    /// <summary>
    /// Unsubscribes from events. Called when the panel is destroyed or its scene ends, but not when it is hidden.
    /// </summary>
    public virtual void Clear() { }

    /// <summary>Calls back once, when the panel has been hidden. Not called if the scene ends first.</summary>
    public void WhenClosed(Action? call) => onClosed += call;

    /// <summary>
    /// Closes the panel, then calls back with the player's answer, so that the callback can open the next panel. Further
    /// answers are ignored.
    /// </summary>
    protected void Answer<T>(ref Action<T>? waiting, T answer)
    {
        var call = waiting;
        waiting = null;
        Hide();
        call?.Invoke(answer);
    }

    /// <summary>Opens the panel with a sound.</summary>
    public virtual void Show()
    {
        SoundManager.Instance?.PlaySFX(SFX.popUpOpen, SoundVolume, 0);
        Active();
    }

    /// <summary>Closes the panel with a sound and its animation, during which it ignores input.</summary>
    public virtual void Hide()
    {
        if (IsClosing) return;
        SoundManager.Instance?.PlaySFX(SFX.popUpClose, SoundVolume, 0);
        if (Get<PanelFadeAnimation>() is { } fade) fade.Close(Deactive);
        else if (Get<AnimationController>() is { } motion && Object.IsActive)
        {
            isLeaving = true;
            motion.SetTrigger(ClosingTrigger);   // the clip ends by calling Deactive
        }
        else Deactive();
        if (IsClosing) SetInputDisabled(true);
    }

    /// <summary>Opens the panel without a sound: moves it to the front, refreshes it and starts its animation.</summary>
    public virtual void Active()
    {
        SetInputDisabled(false);
        activeSince = Clock.RealNow;
        PanelManager.Instance?.OnPanelShown(this);
        Refresh();
        if (Get<PanelFadeAnimation>() is { } fade) fade.Show();
        else
        {
            if (isLeaving && Object.IsActive) Get<AnimationController>()!.Play(OpeningState);
            Object.Show();
        }
        isLeaving = false;
    }

    /// <summary>
    /// Hides the panel immediately and runs the <see cref="WhenClosed"/> callbacks. Called at the end of the closing
    /// animation.
    /// </summary>
    public virtual void Deactive()
    {
        isLeaving = false;
        Object.Hide();
        var call = onClosed;
        onClosed = null;
        call?.Invoke();
        AnyClosed?.Invoke();
    }

    /// <summary>Closes the panel like <see cref="Hide"/>. Called by close buttons and the back key.</summary>
    public virtual void Close() => Hide();

    /// <summary>Called for the back key if this panel is the topmost. Closes it, unless <see cref="overrideBack"/> is set.</summary>
    public virtual void OnBack()
    {
        if (!overrideBack) Close();
    }

    /// <summary>Switches the panel's input off, or on again. Off while it closes: a second tap must not buy twice.</summary>
    void SetInputDisabled(bool isDisabled)
    {
        if (Get<InputDisabled>() is { } existing) existing.IsOn = isDisabled;
        else if (isDisabled) Object.Add<InputDisabled>();
    }

    /// <summary>
    /// Writes the panel's texts and counts. Called each time the panel is shown, and while it is open on a new game day and
    /// after a change of language. So it must not play sounds or animations, scroll, or turn to another page. Labels with a
    /// <see cref="Kit.LocalizationTextUI"/> need nothing here.
    /// </summary>
    public virtual void Refresh() { }

    /// <summary>Called when the panel has been destroyed or its scene has ended.</summary>
    private protected virtual void OnLifespanEnded()
    {
        PanelManager.Instance?.DeRegister(this);
        Clear();
    }
}
