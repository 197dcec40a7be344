using Engine.Objects;
using Game.Combat;
using Game.Shell;
using Game.Shell.Sound;

namespace Game.Enemies;

/// <summary>A thing that breaks after some hits: crates, pots, sacks.</summary>
public class DestroyableObject : Component
{
    public int hitToDestroy = 1;
    public string? hitSFX, breakSFX;
    public SoundHandler? soundHandler;

    /// <summary>Number of the burst in the effect store.</summary>
    public int breakEffect = 5;

    int hits;

    public virtual void OnHit()
    {
        if (++hits < hitToDestroy)
        {
            soundHandler?.PlaySFX(hitSFX, 0.17f);
            return;
        }
        soundHandler?.PlaySFX(breakSFX, 0.7f);
        EffectManager.Instance?.Get(breakEffect).Active(Object.Position);
        Object.Hide();
    }
}
