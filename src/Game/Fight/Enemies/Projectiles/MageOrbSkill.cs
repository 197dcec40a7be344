using System.Numerics;
using Engine.Objects;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Moves;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>
/// A ball of fire. Mages shoot it straight, others lob it, and meteors are made of it. One that flies straight at its
/// own speed burns out after three seconds.
/// </summary>
public sealed class MageOrbSkill : TouchShot
{
    const float BurnsFor = 3;

    bool burnsOut;

    /// <summary>Straight at a point.</summary>
    public void SetUp(Character own, ComboHit? hit, Vector2 toPos, GameObject from)
    {
        Prepare(own, hit, from.Position);
        Ignite();
        Send(toPos - from.Position, speed);
    }

    /// <summary>Down from the sky.</summary>
    public void SetUpFrom(Character own, ComboHit? hit, Vector2 from)
    {
        Prepare(own, hit, from);
        Send(-Vector2.UnitY, speed);
    }

    /// <summary>In an arc that comes down at a point.</summary>
    public void SetUpLaunch(Character own, ComboHit? hit, Vector2 toPos, float speed, bool useLowAngle, GameObject from, float gravityScale)
    {
        Prepare(own, hit, from.Position);
        Ignite();
        rb.GravityScale = gravityScale;
        var angle = Math3d.GetAngleWithSpeed(speed, from.Position, toPos, gravityScale, steep: !useLowAngle);
        Send(Math3d.Direction(angle, toPos.X < from.Position.X ? -1 : 1), speed, burnsOut: false);
    }

    /// <summary>Level, at the speed of its hit.</summary>
    public void SetUpFireHorizontal(Character own, ComboHit hit, GameObject from, int dir)
    {
        Prepare(own, hit, from.Position);
        Ignite();
        Send(new Vector2(dir, 0), hit.speed, burnsOut: false);
    }

    void Prepare(Character own, ComboHit? hit, Vector2 from)
    {
        (owner, this.hit) = (own, hit);
        Object.Position = from;
        rb.GravityScale = 0;
    }

    /// <summary>Its owner gives the sound: the orb itself may burst at once.</summary>
    void Ignite() => owner.soundHandler?.Play("MageOrbSkill.startFireSFXs");

    void Send(Vector2 direction, float speed, bool burnsOut = true)
    {
        this.burnsOut = burnsOut;
        Launch(direction, speed);
        Turn();
    }

    /// <summary>Its tail stays behind it.</summary>
    void Turn() => Object.Rotation = float.RadiansToDegrees(MathF.Atan2(rb.Velocity.Y, rb.Velocity.X));

    protected override void Fly(float seconds)
    {
        Turn();
        if (burnsOut && timeMoving > BurnsFor) Deactive();
    }

    protected override void PlayImpact(Vector2 point) => EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.MageFireBallImpact).Active(point);
}
