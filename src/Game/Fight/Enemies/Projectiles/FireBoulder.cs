using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>
/// A boulder of fire. It grows in front of the mage's staff, then drops and rolls until it meets a hunter or a wall. Hunters can
/// jump over it.
/// </summary>
public sealed class FireBoulder : TouchShot, IFrame
{
    /// <summary>Share of the missing size that the boulder grows per frame.</summary>
    const float Growth = 0.07f;

    public Collider col = null!;
    public float radius = 0.8f;   // of the boulder, in units

    bool isGrowing;   // in front of the staff, before it rolls

    /// <summary>Lets the boulder grow at a point. It does no damage until <see cref="Active"/> is called.</summary>
    public void SetUp(Character own, Vector2 at, ComboHit? hit)
    {
        (owner, this.hit, isGrowing) = (own, hit, true);
        Object.Position = at;
        Object.Scale = Vector2.Zero;
        Object.Facing = own.GetFacing();
        (rb.IsKinematic, rb.Velocity, col.IsOn) = (true, Vector2.Zero, false);
        Object.Show();
    }

    /// <summary>One frame of the growth.</summary>
    public void Frame()
    {
        if (isGrowing) Object.Scale += (Vector2.One - Object.Scale) * Growth;
    }

    /// <summary>Lets the boulder drop and roll.</summary>
    public void Active()
    {
        (isGrowing, Object.Scale, col.IsOn) = (false, Vector2.One, true);
        Launch(new Vector2(owner.GetFacing(), 0), LaunchSpeed);
    }

    /// <summary>Keeps the boulder rolling at the same speed until there is a wall right ahead.</summary>
    protected override void Fly(float seconds)
    {
        if (Physics.Ray(Object.Position, dir, radius + 0.2f, contactLayer).IsHit) Deactive();
        else rb.Velocity = rb.Velocity with { X = LaunchSpeed * dir.X };
    }

    /// <summary>Does nothing, since the boulder rolls on the ground. `Fly` looks for walls ahead.</summary>
    protected override void OnTouchGround(Collider ground) { }

    protected override void OnHitObject(Character target)
    {
        if (!owner.isDead) owner.GetAttackHandler().Attack(target, isFinalAttack: false, isUpdate: false, hit);
    }

    protected override void PlayImpact(Vector2 point)
    {
        CameraController.Instance?.ShakeCam(1, 0.5f);
        EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.BomberSuicideExplode).Active(point);
    }
}
