using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Attacks;

/// <summary>
/// A projectile: anything that is shot or thrown. It flies until it hits something, shows its impact and returns to its pool.
/// After 10 s without a hit it just disappears.
/// </summary>
public abstract class ThrowInf : Component, IFixedStep
{
    protected const float LongestFlight = 10;   // seconds

    public Body rb = null!;

    /// <summary>Speed in units per second, for hits without a speed of their own.</summary>
    public float speed = 20;

    /// <summary>The layers that stop the flight when they are straight ahead. Only some projectiles look ahead.</summary>
    public LayerMask contactLayer;

    /// <summary>Shown while a fire pit has strengthened the projectile.</summary>
    public ParticleEffect? enhancePS;

    protected Character owner = null!;   // the fighter that has shot or thrown the projectile

    /// <summary>Damage added to every hit of this flight, in percentage points.</summary>
    public int bonusDmg { get; private set; }

    /// <summary>Whether the projectile is not flying.</summary>
    public bool isDeactive { get; protected set; } = true;

    protected ComboHit? hit;   // what the projectile does to a fighter it hits
    protected Vector2 dir;   // of the launch; its length is 1
    protected float timeMoving;   // seconds since the launch

    /// <summary>The speed for the hit of this flight.</summary>
    protected float LaunchSpeed => SpeedFor(hit);

    /// <summary>The speed of a hit or, if it has none, that of the projectile.</summary>
    protected float SpeedFor(ComboHit? hit) => hit is { speed: > 0 } ? hit.speed : speed;

    /// <summary>The side to which a hit pushes: 1 or -1.</summary>
    protected int ForceDir => dir.X > 0 ? 1 : -1;

    /// <summary>Adds damage to every hit of this flight, in percentage points. Replaces an earlier bonus.</summary>
    public void Enhance(int bonusDmg)
    {
        this.bonusDmg = bonusDmg;
        enhancePS?.Play();
    }

    /// <summary>
    /// Where a throw at a goal begins: at the hand, or at the thrower's middle if ground is in the way, such as a platform overhead.
    /// </summary>
    protected static Vector2 StartOfThrow(Character own, Vector2 hand, Vector2 goal) =>
        Physics.Ray(hand, goal - hand, Vector2.Distance(hand, goal), own.groundLayer).IsHit ? own.GetMidPos() : hand;

    /// <summary>
    /// Shows the projectile and starts its flight from the current position. The direction may have any length.
    /// </summary>
    protected void Launch(Vector2 direction, float speed)
    {
        dir = Vector2.Normalize(direction);
        timeMoving = 0;
        isDeactive = false;
        Object.Show();
        rb.IsKinematic = false;
        rb.Velocity = dir * speed;
    }

    /// <summary>One physics step of the flight. After 10 s the projectile disappears.</summary>
    public void Step(float seconds)
    {
        if (isDeactive) return;
        timeMoving += seconds;
        if (timeMoving > LongestFlight) Hide();
        else Fly(seconds);
    }

    /// <summary>Runs in every physics step of the flight.</summary>
    protected virtual void Fly(float seconds) { }

    /// <summary>Damages a fighter that the projectile has hit, unless its owner is dead.</summary>
    protected virtual void OnHitObject(Character target) => DealDamage(target, ForceDir);

    /// <summary>The same, but pushes the fighter away from the projectile: for those that explode.</summary>
    protected void DamageAndPushAway(Character target) => DealDamage(target, Object.Position.X < target.Object.Position.X ? 1 : -1);

    /// <summary>Damages and pushes away a single fighter within a radius, even if several are in range.</summary>
    protected void DamageWithin(float radius)
    {
        if (Physics.FirstInCircle(Object.Position, radius, owner.hitLayer)?.Get<Character>() is { } victim) DamageAndPushAway(victim);
    }

    void DealDamage(Character target, int forceDir) =>
        owner.GetAttackHandler().AttackRange(target, Object, isFinalAttack: false, isUpdate: false, hit, bonusDmg, forceDir);

    /// <summary>Ends the flight and shows the impact. Does nothing if the flight has already ended.</summary>
    public void Deactive() => DeactiveAt(Object.Position);

    /// <summary>Ends the flight and shows the impact at that point.</summary>
    public void DeactiveAt(Vector2 point)
    {
        if (isDeactive) return;
        PlayImpact(point);
        Hide();
    }

    /// <summary>Shows the impact. Some projectiles also do damage here, or release what they carry.</summary>
    protected virtual void PlayImpact(Vector2 point) => EffectManager.Instance?.PlayRangeAttackNormal(point);

    /// <summary>Ends the flight without an impact. Hidden projectiles are free for the pool.</summary>
    public virtual void Hide()
    {
        isDeactive = true;
        Object.Hide();
    }

    /// <summary>Removes the bonus damage: the pool uses the projectile again.</summary>
    protected override void OnDisabled() => bonusDmg = 0;
}
