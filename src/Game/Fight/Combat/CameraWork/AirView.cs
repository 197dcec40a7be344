using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.CameraWork;

/// <summary>Who jumps or fights in the air sees where it will come down: the picture widens until fighter and ground are both in it.</summary>
sealed class AirView
{
    // World units that must be seen above the soles and below the ground
    const float Headroom = 4.6f, Earth = 2;   // the row of keys lies on the earth, not on enemies
    const float DeepestGround = 16, DeepestOfJumps = 13;   // two jumps lead a little less high; a fall from further up shows its end late enough
    const float Widest = 1.5f, ShareOfWay = 0.1f;
    const float Ahead = 0.2f;   // seconds: the picture is wide before a jump has reached its height

    float? ground;

    /// <summary>1 is the usual view.</summary>
    public float Zoom { get; private set; } = 1;

    /// <summary>Once per frame, with half the height of the usual view.</summary>
    public void Watch(Character? fighter, float halfHeight)
    {
        ground = fighter is { isAirborne: true } ? GroundBelow(fighter, fighter.attackHolder is { isActivating: true } ? DeepestGround : DeepestOfJumps) : null;
        var needed = ground is { } floor ? (fighter!.Position.Y + Math.Max(0, fighter.rb.Velocity.Y) * Ahead + Headroom - floor + Earth) / 2 / halfHeight : 1;
        Zoom += (Math.Clamp(needed, 1, Widest) - Zoom) * ShareOfWay;
    }

    /// <summary>The height for the picture's middle, no higher than the ground allows.</summary>
    public float Lower(float middle, float halfHeight) =>
        ground is { } floor ? Math.Min(middle, floor - Earth + halfHeight) : middle;

    static float? GroundBelow(Character fighter, float deepest)
    {
        var hit = Physics.Ray(fighter.Position, -Vector2.UnitY, deepest, fighter.groundLayer);
        return hit.IsHit ? fighter.Position.Y - hit.Distance : null;
    }
}
