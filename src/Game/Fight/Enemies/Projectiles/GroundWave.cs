using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A wave that runs along the ground until it reaches a wall. Hunters can jump over it or dash through it.</summary>
public abstract class GroundWave : TouchShot
{
    /// <summary>
    /// Starts the wave at its owner's feet, to the right (1) or left (-1), or ahead of the owner (0). The factor applies to the
    /// speed of the hit.
    /// </summary>
    public void SetUp(Character own, ComboHit? hit, float speedFactor = 1, int side = 0)
    {
        if (side == 0) side = own.GetFacing();
        (owner, this.hit) = (own, hit);
        Object.Position = own.Object.Position;
        Object.Facing = side;
        Launch(new Vector2(side, 0), LaunchSpeed * speedFactor);
    }

    /// <summary>Ends the wave at a wall. Low platforms do not stop it.</summary>
    protected override void OnTouchGround(Collider ground)
    {
        if (!ground.IsOneWay) Deactive();
    }

    protected override void PlayImpact(Vector2 point)
    {
        base.PlayImpact(point);
        CameraController.Instance?.ShakeCam(3, 0.5f);
        EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.BomberSuicideExplode).Active(point + Vector2.UnitY);
    }
}
