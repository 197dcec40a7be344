using System.Numerics;
using Engine.Objects;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Effects;

/// <summary>
/// A short-lived thing to see, taken from a pool and idle again by itself. Callers start any effect without knowing its
/// class: a kind answers the starts that it understands and ignores the others.
/// </summary>
public abstract class EffectAbstract : Component, IFrame
{
    GameObject? followedTarget;
    Vector2 offset;

    /// <summary>The pool must not hand it out now.</summary>
    public abstract bool IsUsing();

    public virtual EffectAbstract? Active() => null;
    public virtual EffectAbstract? Active(Vector2 pos) => null;

    /// <summary>Facing 1 or -1.</summary>
    public virtual EffectAbstract? Active(Vector2 pos, int facing) => Active(pos);

    /// <summary>On a fighter's body.</summary>
    public virtual EffectAbstract? Active(Character body) => null;
    public virtual EffectAbstract? Active(Vector2 pos, BattleEffectType effectType) => null;
    public virtual EffectAbstract? Active(Vector2 pos, int amount, bool isCritical) => null;
    public virtual EffectAbstract? Active(Vector2 pos, int amount, bool isCritical, BattleEffectType effectType) => null;

    /// <summary>Follows somebody from now on, without hanging below it.</summary>
    public virtual EffectAbstract SetParent(GameObject parent) => Follow(parent, Vector2.Zero);

    protected EffectAbstract Follow(GameObject target, Vector2 offset)
    {
        (followedTarget, this.offset) = (target, offset);
        return this;
    }

    protected void StopFollowing() => followedTarget = null;

    public virtual void Deactive() => Object.Hide();

    public virtual void Frame()
    {
        if (followedTarget != null) Object.Position = followedTarget!.Position + offset;
    }

    protected override void OnDisabled() => StopFollowing();
}
