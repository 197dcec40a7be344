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
    const string Opening = "Open", Closing = "Close";

    /// <summary>Some panel has gone from the picture, and what was done on it is done.</summary>
    public static event Action? AnyClosed;

    Action? onClosed;
    bool isLeaving;

    /// <summary>Most pages of a screen are never shown, and only their lifespan tells them of their end.</summary>
    protected Panel() => Lifespan.Register(Forget);

    /// <summary>The back key does not close it.</summary>
    public bool overrideBack;

    /// <summary>Stays underneath the others for good and answers the back key itself.</summary>
    public bool isPersistant;

    /// <summary>Screens are known by their filling the window; anything else that is no popup says so.</summary>
    public virtual PanelLayer Layer => Get<FillsWindow>() is null ? PanelLayer.Popup : PanelLayer.Screen;

    /// <summary>It is on its way out: it takes neither taps nor keys any more, and can be shown anew.</summary>
    public bool IsClosing => isLeaving || Get<PanelFadeAnimation>() is { IsClosing: true };

    public bool IsOpen => !IsDestroyed && Object.Shown && !IsClosing;

    /// <summary>When it last came up, by the real clock.</summary>
    public double ShownAt { get; private set; } = double.NegativeInfinity;

    /// <summary>It answers taps and keys.</summary>
    public bool AcceptsInput => Get<InputDisabled>() is not { IsOn: true };

    /// <summary>Once, before anything else is asked of it.</summary>
    public virtual void PostInit() { }

    /// <summary>Lets go of what it listens to; also when its scene ends.</summary>
    public virtual void Clear() { }

    /// <summary>The one moment at which it is gone from the picture. Each call counts once; a scene that ends drops it.</summary>
    public void WhenClosed(Action? call) => onClosed += call;

    /// <summary>Closes with the answer for which somebody waits. It counts once, and leaves the place to whatever it opens.</summary>
    protected void Answer<T>(ref Action<T>? waiting, T answer)
    {
        var call = waiting;
        waiting = null;
        Hide();
        call?.Invoke(answer);
    }

    public virtual void Show()
    {
        SoundManager.Instance?.PlaySFX(SFX.popUpOpen, SoundVolume, 0);
        Active();
    }

    public virtual void Hide()
    {
        if (IsClosing) return;
        SoundManager.Instance?.PlaySFX(SFX.popUpClose, SoundVolume, 0);
        if (Get<PanelFadeAnimation>() is { } fade) fade.Close(Deactive);
        else if (Get<AnimationController>() is { } motion && Object.IsActive)
        {
            isLeaving = true;
            motion.SetTrigger(Closing);   // its clip ends with Deactive
        }
        else Deactive();
        if (IsClosing) DisableInput(true);
    }

    public virtual void Active()
    {
        DisableInput(false);
        ShownAt = Clock.RealNow;
        PanelManager.Instance?.OnPanelShown(this);
        Refresh();
        if (Get<PanelFadeAnimation>() is { } fade) fade.Show();
        else
        {
            if (isLeaving && Object.IsActive) Get<AnimationController>()!.Play(Opening);
            Object.Show();
        }
        isLeaving = false;
    }

    public virtual void Deactive()
    {
        isLeaving = false;
        Object.Hide();
        var call = onClosed;
        onClosed = null;
        call?.Invoke();
        AnyClosed?.Invoke();
    }

    public virtual void Close() => Hide();

    /// <summary>The back key while it lies on top.</summary>
    public virtual void OnBack()
    {
        if (!overrideBack) Close();
    }

    /// <summary>A second tap on a sheet that already leaves must not buy twice.</summary>
    void DisableInput(bool isDisabled)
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

    /// <summary>It has ended, shown or not.</summary>
    private protected virtual void Forget()
    {
        PanelManager.Instance?.DeRegister(this);
        Clear();
    }
}
