using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Damage;

/// <summary>A place that burns for some seconds. Whose fire it is decides whom it burns.</summary>
public abstract class BurningSpot : Component, IFrame, ITriggerEnter
{
    const float SecondsToFade = 1;

    public ParticleEffect flames = null!;
    public ParticleEffect? start;
    public SoundHandler? audioHandler;

    /// <summary>Of its sounds; lower where many burn together.</summary>
    public float loudness = 1;

    /// <summary>Seconds left to burn.</summary>
    float aliveTime;

    protected void Light(Vector2 pos, float timeAlive)
    {
        CancelAllCalls();
        aliveTime = timeAlive;
        Object.Position = pos;
        Object.Show();
        flames.Play();
        start?.Play();
        audioHandler?.Play("BurningSpot.fireStartSFX", loudness);
        audioHandler?.Loop("BurningSpot.fireLoopSFX", loudness);
    }

    public void Frame()
    {
        if (aliveTime <= 0) return;
        aliveTime -= Clock.FrameSeconds;
        if (aliveTime <= 0) Stop();
    }

    /// <summary>Burnt out; the last sound may end.</summary>
    void Stop()
    {
        flames.Stop();
        audioHandler?.StopLoop();
        audioHandler?.Play("BurningSpot.fireEndSFX", loudness);
        CallLater(Deactive, SecondsToFade);
    }

    public void Deactive()
    {
        aliveTime = 0;
        audioHandler?.StopLoop();
        CancelAllCalls();
        Object.Hide();
    }

    public void TriggerEnter(Collider other)
    {
        if (aliveTime > 0) Burn(other);
    }

    /// <summary>Something has come into the fire.</summary>
    protected abstract void Burn(Collider other);

    /// <summary>The fighter behind a collider, if it does not burn yet.</summary>
    public static Character? Unburnt(Collider other) =>
        HitBox.FighterOf(other) is { } target && !target.GetEffectHandler().IsBurning ? target : null;
}
