using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A burning bottle, thrown to where the target stands. The ground on which it breaks burns for a while.</summary>
public sealed class BomberMolotov : BomberNormalBomb
{
    const float SearchDepth = 20;   // how far below the impact ground is searched, in units
    static readonly LayerMask ground = LayerMask.Of(Layers.Platform);

    ComboHit? firePitHit;
    float aliveTimeFirePit;   // seconds for which the ground burns

    /// <summary>Throws the bottle at the target. The fire has a hit of its own, and lasts aliveTimeFirePit seconds.</summary>
    public void SetUp(Character own, GameObject from, ComboHit? hit, ComboHit? firePitHit, float angle, float aliveTimeFirePit)
    {
        (this.firePitHit, this.aliveTimeFirePit) = (firePitHit, aliveTimeFirePit);
        SetUp(own, from, hit, angle);
        if (Controller.Target is not { } target) return;
        var thrownAt = float.RadiansToDegrees(MathF.Asin(dir.Y));
        var aimed = Math3d.GetSpeedWithAngleNew(from.Position, target.GetTransfrom().Position, thrownAt, rb.GravityScale);
        if (aimed > 0) rb.Velocity = dir * aimed;
    }

    /// <summary>Also sets fire to the ground below, unless the thrower is dead.</summary>
    protected override void PlayImpact(Vector2 point)
    {
        base.PlayImpact(point);
        var below = Physics.Ray(point, -Vector2.UnitY, SearchDepth, ground);
        if (below.IsHit && !owner.isDead) PoolingManager.Instance?.GetEnemyFirePit().SetUp(owner, below.Point, firePitHit, aliveTimeFirePit);
    }
}
