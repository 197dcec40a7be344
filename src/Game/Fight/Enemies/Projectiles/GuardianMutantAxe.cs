using System.Numerics;
using Engine.Objects;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>The mutant guardian's axe, thrown in a flat arc to where the player stood.</summary>
public sealed class GuardianMutantAxe : TouchShot
{
    /// <summary>Throws the axe at a point, at the speed of the hit.</summary>
    public void SetUpLaunch(Character own, ComboHit hit, Vector2 toPos, GameObject hand)
    {
        (owner, this.hit) = (own, hit);
        var isPastThem = (toPos.X - hand.Position.X) * own.GetFacing() < 0;   // the goal lies between body and hand
        Object.Position = isPastThem ? own.GetMidPos() : StartOfThrow(own, hand.Position, toPos);
        Object.Facing = own.GetFacing();
        own.soundHandler?.Play("GuardianMutantAxe.startFireSFXs");
        var angle = Math3d.GetAngleWithSpeed(hit.speed, Object.Position, toPos, rb.GravityScale, steep: false);
        Launch(Math3d.Direction(angle, own.GetFacing()), hit.speed);
    }

    protected override void PlayImpact(Vector2 point) => EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.MageFireBallImpact).Active(point);
}
