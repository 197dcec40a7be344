/*
 * Sends a shot level along the side its owner faces, starting at the owner's position, and adds a
 * camera shake and a blast effect to the base's impact.
 */
using System.Numerics;
using Engine.Physics;
using Game.Combat;
using Game.Moves;

namespace Game.Enemies.Projectiles;

/// <summary>Two crossed cuts that fly along the ground. Jump over them or dash through.</summary>
public sealed class XDeadWave : TouchShot
{
    public void SetUp(Character own, ComboHit? hit, float pace)
    {
        (owner, this.hit) = (own, hit);
        Object.Position = own.Object.Position;
        Object.Facing = own.GetFacing();
        // A missing hit, or one with speed 0, falls back to the shot's own speed; pace scales
        // either.
        Launch(new Vector2(own.GetFacing(), 0), (hit is { speed: > 0 } ? hit.speed : speed) * pace);
    }

    protected override void PlayImpact(Vector2 point)
    {
        base.PlayImpact(point);
        CameraController.Instance?.ShakeCam(3, 0.5f);
        EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.BomberSuicideExplode).Active(point);
    }
}
