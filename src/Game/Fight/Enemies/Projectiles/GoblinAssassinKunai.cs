using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>
/// A kunai that flies through hunters and stops in a wall, or in the air when its time is up. There it stays until its owner
/// fetches it, and still hits a hunter if it has not hit one before.
/// </summary>
public sealed class GoblinAssassinKunai : ThrowInf, ITriggerEnter
{
    /// <summary>Whether the kunai has hit a hunter. It does so only once per throw.</summary>
    public bool isHitPlayer { get; private set; }

    /// <summary>Whether the kunai has stopped in a wall.</summary>
    public bool hitObject { get; private set; }

    float timeActive;   // seconds left of the flight

    /// <summary>Throws the kunai toward a point and beyond it, for at most timeActive seconds.</summary>
    public void SetUp(Character own, GameObject from, Vector2 to, ComboHit? hit, float timeActive)
    {
        (owner, this.hit, this.timeActive) = (own, hit, timeActive);
        isHitPlayer = hitObject = false;
        var direction = to - from.Position;
        if (direction.LengthSquared() < 0.01f) direction = new Vector2(own.GetFacing(), 0);
        Object.Position = from.Position;
        Object.Rotation = float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));
        Launch(direction, LaunchSpeed);
    }

    protected override void Fly(float seconds)
    {
        if ((timeActive -= seconds) <= 0)
        {
            PlayImpact(Object.Position);
            Stop();
        }
        else if (!owner.isDead && Physics.Ray(Object.Position, dir, 1, contactLayer).IsHit)
        {
            hitObject = true;
            Stop();
        }
    }

    /// <summary>Ends the flight. The kunai stays where it is.</summary>
    void Stop()
    {
        isDeactive = true;
        rb.Velocity = Vector2.Zero;
        rb.IsKinematic = true;
    }

    /// <summary>Hits the first hunter that the kunai touches, also after its flight.</summary>
    public void TriggerEnter(Collider other)
    {
        if (isHitPlayer || other.Object.Tag != BattleGameUtility.PLAYER_TAG || other.Get<Character>() is not { } target) return;
        isHitPlayer = true;
        OnHitObject(target);
    }
}
