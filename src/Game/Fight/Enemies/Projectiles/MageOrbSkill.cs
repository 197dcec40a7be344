using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>
/// A fireball. Mages shoot it straight, warriors lob it, and meteor rains consist of it. Those of mages and meteor rains burn out
/// after 3 s.
/// </summary>
public sealed class MageOrbSkill : TouchShot
{
    const float BurnSeconds = 3;   // after which a fireball of a mage or meteor rain disappears

    bool burnsOut;   // whether this fireball disappears after BurnSeconds

    /// <summary>Shoots the fireball straight at a point.</summary>
    public void SetUp(Character own, ComboHit? hit, Vector2 toPos, GameObject from)
    {
        Prepare(own, hit, from.Position);
        PlayLaunchSound();
        Shoot(toPos - from.Position, LaunchSpeed);
    }

    /// <summary>Drops the fireball from a point.</summary>
    public void SetUpFrom(Character own, ComboHit? hit, Vector2 from)
    {
        Prepare(own, hit, from);
        Shoot(-Vector2.UnitY, LaunchSpeed);
    }

    /// <summary>Lobs the fireball in an arc onto a point: in the low one also if something is in the way of the high one.</summary>
    public void SetUpLaunch(Character own, ComboHit? hit, Vector2 toPos, float speed, bool useLowAngle, GameObject from, float gravityScale)
    {
        Prepare(own, hit, from.Position);
        PlayLaunchSound();
        rb.GravityScale = gravityScale;
        var direction = Direction(steep: !useLowAngle);
        if (!useLowAngle && IsBlocked(direction * speed, toPos.X)) direction = Direction(steep: false);
        Shoot(direction, speed, burnsOut: false);

        Vector2 Direction(bool steep) =>
            Math3d.Direction(Math3d.GetAngleWithSpeed(speed, from.Position, toPos, gravityScale, steep), toPos.X < from.Position.X ? -1 : 1);
    }

    /// <summary>Whether ground, such as a platform overhead, is in the way of an arc that begins here and ends at that x position.</summary>
    bool IsBlocked(Vector2 velocity, float toX)
    {
        const int Parts = 12;   // straight lines that stand for the arc; the last one ends on the ground and does not count
        var (start, at, gravity) = (Object.Position, Object.Position, Physics.Gravity * rb.GravityScale);
        for (var part = 1; part < Parts; part++)
        {
            var seconds = (toX - start.X) / velocity.X * part / Parts;
            var next = start + (velocity + gravity * seconds / 2) * seconds;
            if (Physics.Ray(at, next - at, Vector2.Distance(at, next), owner.groundLayer).IsHit) return true;
            at = next;
        }
        return false;
    }

    /// <summary>Shoots the fireball horizontally, at the speed of its hit.</summary>
    public void SetUpFireHorizontal(Character own, ComboHit hit, GameObject from, int dir)
    {
        Prepare(own, hit, from.Position);
        PlayLaunchSound();
        Shoot(new Vector2(dir, 0), hit.speed, burnsOut: false);
    }

    /// <summary>Places the fireball and switches its gravity off.</summary>
    void Prepare(Character own, ComboHit? hit, Vector2 from)
    {
        (owner, this.hit) = (own, hit);
        Object.Position = from;
        rb.GravityScale = 0;
    }

    /// <summary>Plays the sound at its owner, since the fireball itself may hit something at once.</summary>
    void PlayLaunchSound() => owner.soundHandler?.Play("MageOrbSkill.startFireSFXs");

    void Shoot(Vector2 direction, float speed, bool burnsOut = true)
    {
        this.burnsOut = burnsOut;
        Launch(direction, speed);
        PointForward();
    }

    /// <summary>Turns the fireball so that its tail is behind it.</summary>
    void PointForward() => Object.Rotation = float.RadiansToDegrees(MathF.Atan2(rb.Velocity.Y, rb.Velocity.X));

    protected override void Fly(float seconds)
    {
        PointForward();
        if (burnsOut && timeMoving > BurnSeconds) Deactive();
    }

    protected override void PlayImpact(Vector2 point) => EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.MageFireBallImpact).Active(point);
}
