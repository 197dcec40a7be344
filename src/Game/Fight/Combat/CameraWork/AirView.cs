using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.CameraWork;

/// <summary>Who fights in the air sees where it will come down: the picture widens until fighter and ground are both in it.</summary>
sealed class AirView
{
    // World units that must be seen above the soles and below the ground
    const float Headroom = 4.6f, Earth = 1.7f;
    const float DeepestGround = 16;
    const float Widest = 1.5f, ShareOfWay = 0.1f;

    float? ground;

    /// <summary>1 is the usual view.</summary>
    public float Zoom { get; private set; } = 1;

    /// <summary>Once per frame, with half the height of the usual view.</summary>
    public void Watch(Character? fighter, float halfHeight)
    {
        ground = fighter is { isAirborne: true, attackHolder.isActivating: true } ? GroundBelow(fighter) : null;
        var needed = ground is { } floor ? (fighter!.Position.Y + Headroom - floor + Earth) / 2 / halfHeight : 1;
        Zoom += (Math.Clamp(needed, 1, Widest) - Zoom) * ShareOfWay;
    }

    /// <summary>The height for the picture's middle, no higher than the ground allows.</summary>
    public float Lower(float middle, float halfHeight) =>
        ground is { } floor ? Math.Min(middle, floor - Earth + halfHeight) : middle;

    static float? GroundBelow(Character fighter)
    {
        var hit = Physics.Ray(fighter.Position, -Vector2.UnitY, DeepestGround, fighter.groundLayer);
        return hit.IsHit ? fighter.Position.Y - hit.Distance : null;
    }
}
