using System.Numerics;
using Engine.Objects;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Effects;

/// <summary>
/// A short effect from a pool. Callers start any effect without knowing its class: each class overrides the `Active` methods that
/// it supports, and the others do nothing.
/// </summary>
public abstract class EffectAbstract : Component, IFrame
{
    GameObject? followedTarget;
    Vector2 offset;

    /// <summary>Whether the effect is playing, so that the pool must not hand it out.</summary>
    public abstract bool IsUsing();

    /// <summary>
    /// Plays the effect where it is. Returns null, like the other forms, if the class does not support this form.
    /// </summary>
    public virtual EffectAbstract? Active() => null;

    /// <summary>Plays the effect at a place.</summary>
    public virtual EffectAbstract? Active(Vector2 pos) => null;

    /// <summary>Plays at a place, facing right (1) or left (-1).</summary>
    public virtual EffectAbstract? Active(Vector2 pos, int facing) => Active(pos);

    /// <summary>Plays on a fighter's whole body.</summary>
    public virtual EffectAbstract? Active(Character body) => null;

    /// <summary>Shows the name of a status.</summary>
    public virtual EffectAbstract? Active(Vector2 pos, BattleEffectType effectType) => null;

    /// <summary>Shows a number, such as the health that a heal has restored.</summary>
    public virtual EffectAbstract? Active(Vector2 pos, int amount, bool isCritical) => null;

    /// <summary>Shows the damage of a hit, in the colour of its status effect.</summary>
    public virtual EffectAbstract? Active(Vector2 pos, int amount, bool isCritical, BattleEffectType effectType) => null;

    /// <summary>Makes the effect follow an object, without becoming its child.</summary>
    public virtual EffectAbstract SetParent(GameObject parent) => Follow(parent, Vector2.Zero);

    /// <summary>Keeps the effect at a distance from an object until it is hidden.</summary>
    protected EffectAbstract Follow(GameObject target, Vector2 offset)
    {
        (followedTarget, this.offset) = (target, offset);
        return this;
    }

    protected void StopFollowing() => followedTarget = null;

    public virtual void Deactive() => Object.Hide();   // ends the effect at once

    public virtual void Frame()
    {
        if (followedTarget != null) Object.Position = followedTarget!.Position + offset;
    }

    protected override void OnDisabled() => StopFollowing();
}
