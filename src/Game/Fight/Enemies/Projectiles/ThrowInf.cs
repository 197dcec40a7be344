using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Moves;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>
/// Everything that is shot or thrown. It flies until it meets something, plays its impact and goes back to its pool.
/// A shot that meets nothing for ten seconds ends silently.
/// </summary>
public abstract class ThrowInf : Component, IFixedStep
{
    const float LongestFlight = 10;

    public Body rb = null!;

    /// <summary>Units per second.</summary>
    public float speed = 20;

    /// <summary>What its way ahead can meet.</summary>
    public LayerMask contactLayer;

    /// <summary>Shines while a fire pit has strengthened the shot.</summary>
    public ParticleEffect? enhancePS;

    protected Character owner = null!;

    /// <summary>Percentage points on every hit of this flight.</summary>
    public int bonusDmg { get; private set; }

    /// <summary>It does not fly.</summary>
    public bool isDeactive { get; protected set; } = true;

    protected ComboHit? hit;
    protected Vector2 dir;
    protected float timeMoving;

    protected int ForceDir => dir.X > 0 ? 1 : -1;

    /// <summary>Makes every hit of this flight stronger.</summary>
    public void Enhance(int bonusDmg)
    {
        this.bonusDmg = bonusDmg;
        enhancePS?.Play();
    }

    /// <summary>Sends it off from where it is.</summary>
    protected void Launch(Vector2 direction, float speed)
    {
        dir = Vector2.Normalize(direction);
        timeMoving = 0;
        isDeactive = false;
        Object.Show();
        rb.IsKinematic = false;
        rb.Velocity = dir * speed;
    }

    public void Step(float seconds)
    {
        if (isDeactive) return;
        timeMoving += seconds;
        if (timeMoving > LongestFlight) Hide();
        else Fly(seconds);
    }

    /// <summary>What happens on its way, step by step.</summary>
    protected virtual void Fly(float seconds) { }

    /// <summary>The shot has met a fighter or an extra hurt box of one.</summary>
    protected virtual void OnHitObject(Character target) =>
        owner.GetAttackHandler().AttackRange(target, Object, isFinalAttack: false, isUpdate: false, hit, bonusDmg, ForceDir);

    /// <summary>Ends the flight with its impact, once.</summary>
    public void Deactive() => DeactiveAt(Object.Position);

    public void DeactiveAt(Vector2 point)
    {
        if (isDeactive) return;
        if (dir.X != 0) (owner as EnemyController)?.SeeShotEnd(point);   // not what falls from the sky
        PlayImpact(point);
        Hide();
    }

    protected virtual void PlayImpact(Vector2 point) => EffectManager.Instance?.PlayRangeAttackNormal(point);

    /// <summary>Ends the flight silently; hidden objects are free for the pool.</summary>
    public virtual void Hide()
    {
        isDeactive = true;
        Object.Hide();
    }

    protected override void OnDisabled() => bonusDmg = 0;
}
