using Engine.Motion;
using Engine.Objects;
using Game.Shell.Sound;

namespace Game.Shell.Panels;

/// <summary>
/// A screen or popup. Derive from <see cref="SinglePanel{T}"/>; give it a SetUp that takes what it shows and ends with
/// Show. What shows and hides it, its place among the others and the back key come from here.
/// </summary>
public abstract class Panel : Component
{
    const float SoundVolume = 0.5f;

    /// <summary>The back key does not close it.</summary>
    public bool overrideBack;

    /// <summary>Stays underneath the others for good and answers the back key itself.</summary>
    public bool isPersistant;

    /// <summary>Once, before anything else is asked of it.</summary>
    public virtual void PostInit() { }

    /// <summary>Lets go of what it listens to; also when its scene ends.</summary>
    public virtual void Clear() { }

    public virtual void Show()
    {
        SoundManager.Instance?.PlaySFX(SFX.popUpOpen, SoundVolume, 0);
        Active();
    }

    public virtual void Hide()
    {
        SoundManager.Instance?.PlaySFX(SFX.popUpClose, SoundVolume, 0);
        if (Get<PanelFadeAnimation>() is { } fade) fade.Close(Deactive);
        else if (Get<AnimationController>() is { } motion && Object.IsActive) motion.SetTrigger("Close");   // its clip ends with Deactive
        else Deactive();
    }

    public virtual void Active()
    {
        if (Get<PanelFadeAnimation>() is { } fade) fade.Show();
        else Object.Show();
        if (PanelManager.Instance is not { } manager) return;
        manager.OnPanelShown(this);
        manager.Register(this);
    }

    public virtual void Deactive()
    {
        Object.Hide();
        if (PanelManager.Instance is not { } manager) return;
        manager.OnPanelHidden(this);
        manager.DeRegister(this);
    }

    public virtual void Close() => Hide();

    /// <summary>The back key while it lies on top.</summary>
    public virtual void OnBack()
    {
        if (!overrideBack) Close();
    }

    protected override void OnDestroyed() => Clear();
}
