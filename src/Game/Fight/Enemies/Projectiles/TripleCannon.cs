using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Bosses;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A shell from the ape's cannon. It flies through hunters and does damage only around its landing place.</summary>
public sealed class TripleCannon : TouchShot
{
    const float ShellRadius = 0.3f;   // units

    readonly GroundMark mark = new();
    float radius;   // of the explosion, in units

    /// <summary>Fires the shell at the target, and marks the place where it will explode.</summary>
    public void SetUpLaunch(KingKong own, ComboHit? hit, float radius)
    {
        (owner, this.hit, this.radius) = (own, hit, radius);
        Object.Position = own.headGunTrans.Position;
        var (direction, speed) = own.Aim(own.Goal, rb.GravityScale);
        Launch(direction, speed);
        mark.Show(FlightEnd, radius);
    }

    /// <summary>Where the shell will touch ground. A platform may be in its way, and the target may be behind the ape.</summary>
    Vector2 FlightEnd
    {
        get
        {
            var (at, velocity) = (Object.Position, rb.Velocity);
            for (var left = LongestFlight; left > 0; left -= Clock.StepSeconds)
            {
                velocity += Physics.Gravity * (rb.GravityScale * Clock.StepSeconds);
                var next = at + velocity * Clock.StepSeconds;
                if (Physics.FirstInCircle(next, ShellRadius, owner.groundLayer) is { } ground) return ground.Nearest(at);
                at = next;
            }
            return at;
        }
    }

    /// <summary>Points the shell to where it flies. Moves the ring if a platform moves, and removes it once the ape is dead.</summary>
    protected override void Fly(float seconds)
    {
        Object.Rotation = float.RadiansToDegrees(MathF.Atan2(rb.Velocity.Y, rb.Velocity.X));
        if (owner.isDead) mark.Hide();
        else mark.Show(FlightEnd, radius);
    }

    /// <summary>Does nothing: only the explosion does damage.</summary>
    protected override void OnTouchPlayer(Character target) { }

    /// <summary>Does nothing: people in side quests are safe from shells.</summary>
    protected override void OnTouchOther(IHurtable somebody) { }

    /// <summary>Explodes, and damages a hunter within the radius unless the ape is dead.</summary>
    protected override void PlayImpact(Vector2 point)
    {
        CameraController.Instance?.ShakeCam(1, 0.5f);
        EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.TripleCannonImpact).Active(point);
        DamageWithin(radius);
    }

    /// <summary>Also removes the ring on the ground.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        mark.Hide();
    }
}
