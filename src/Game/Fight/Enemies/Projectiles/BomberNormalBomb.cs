using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A bomb thrown in an arc, which explodes at its first contact. Once its thrower is dead, it does no damage.</summary>
public class BomberNormalBomb : TouchShot
{
    const float LargestSpeedFactor = 1.7f;   // on the usual speed, for distant targets
    const float SlowerThrowDepth = 1.5f;   // at a target this far below the thrower, the bomb may be thrown slower, in units
    const float Margin = 0.3f;   // height above the target's feet from which its floor is searched, in units
    const float SearchDepth = 30;   // how far below the target its floor is searched, in units

    const float SteepestAngle = 80;   // of a throw, in degrees

    /// <summary>
    /// Throws the bomb out of a hand to the side that the thrower faces: at the usual speed, faster if the target is far away, or
    /// slower if it is far below. The angle is added to that of the way up to the target's floor, in degrees.
    /// </summary>
    public void SetUp(Character own, GameObject from, ComboHit? hit, float angle)
    {
        (owner, this.hit) = (own, hit);
        Object.Position = from.Position;
        var goal = Controller.Target?.GetTransfrom().Position ?? own.Position;
        var floor = Physics.Ray(goal + new Vector2(0, Margin), -Vector2.UnitY, SearchDepth, own.groundLayer);   // the target may be in the air
        var (ahead, up) = (Math.Abs(goal.X - own.Position.X), (floor.IsHit ? floor.Point.Y : goal.Y) - own.Position.Y);
        angle = Math.Min(angle + float.RadiansToDegrees(MathF.Atan2(Math.Max(0, up), ahead)), SteepestAngle);
        var wanted = Math3d.GetSpeedWithAngleNew(from.Position, goal + Vector2.UnitY, angle, rb.GravityScale);
        // slower at a target far below, or the bomb would fly over it
        var least = up < -SlowerThrowDepth && wanted > 0 ? Math.Min(wanted, LaunchSpeed) : LaunchSpeed;
        Launch(Math3d.Direction(float.DegreesToRadians(angle), own.GetFacing()), Math.Clamp(wanted, least, LaunchSpeed * LargestSpeedFactor));
        rb.AngularVelocity = -360 * own.GetFacing();
    }

    protected override void OnHitObject(Character target) => DamageAndPushAway(target);

    protected override void PlayImpact(Vector2 point)
    {
        CameraController.Instance?.ShakeCam(1, 0.5f);
        EffectManager.Instance?.GetEnemyEffects(ExplosionEffect).Active(point);
    }

    protected virtual EffectEnemyName ExplosionEffect => EffectEnemyName.BomberNormalBombExplode;
}
