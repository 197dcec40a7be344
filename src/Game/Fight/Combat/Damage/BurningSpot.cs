using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Damage;

/// <summary>A spot that burns for some seconds. Derived classes decide whom it burns.</summary>
public abstract class BurningSpot : Component, IFrame, ITriggerEnter
{
    const float SecondsToFade = 1;   // from the end of the fire until the spot is hidden

    public ParticleEffect flames = null!;
    public ParticleEffect? start;   // played when the fire is lit
    public SoundHandler? audioHandler;

    /// <summary>Volume of its sounds; lower for spots that burn in groups.</summary>
    public float volume = 1;

    /// <summary>Seconds until it stops burning.</summary>
    float aliveTime;
    GroundSpot place;
    Action? deactive;   // one delegate for all delayed calls

    /// <summary>Shows the spot at a place and lets it burn for some seconds.</summary>
    protected void Ignite(Vector2 pos, float timeAlive)
    {
        CancelAllCalls();
        aliveTime = timeAlive;
        place = new GroundSpot(pos);
        Object.Position = pos;
        Object.Show();
        flames.Play();
        start?.Play();
        audioHandler?.Play("BurningSpot.fireStartSFX", volume);
        audioHandler?.Loop("BurningSpot.fireLoopSFX", volume);
    }

    /// <summary>Once this returns false, the fire ends early.</summary>
    protected virtual bool KeepsBurning => true;

    /// <summary>Moves along with the ground, counts down the time that the fire burns, and ends it.</summary>
    public void Frame()
    {
        Object.Position = place.Position;
        if (aliveTime <= 0) return;
        aliveTime = KeepsBurning ? aliveTime - Clock.FrameSeconds : 0;
        if (aliveTime <= 0) Stop();
    }

    /// <summary>Lets the flames and the last sound end, then hides the spot.</summary>
    void Stop()
    {
        flames.Stop();
        audioHandler?.StopLoop();
        audioHandler?.Play("BurningSpot.fireEndSFX", volume);
        CallLater(deactive ??= Deactive, SecondsToFade);
    }

    /// <summary>Removes the fire at once, without letting it burn out.</summary>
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

    /// <summary>Called when something enters the fire, but not again while it stays inside.</summary>
    protected abstract void Burn(Collider other);

    /// <summary>The fighter that a collider belongs to; null if there is none or it burns already.</summary>
    public static Character? FighterToBurn(Collider other) =>
        HitBox.FighterOf(other) is { } target && !target.GetEffectHandler().IsBurning ? target : null;
}
