using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.CameraWork;

/// <summary>Zooms out while a hunter is in the air, until both the hunter and the ground below are in view.</summary>
sealed class AirView
{
    // Units in view above the hunter's feet, and below the ground
    const float Headroom = 4.6f, Earth = 2;   // so that the row of controls covers ground, not enemies
    const float DeepestGround = 16, DeepestOfJumps = 13;   // a double jump ends a little below 13; on deeper falls the ground comes into view soon enough
    const float Widest = 1.5f, ShareOfWay = 0.1f;
    const float Ahead = 0.2f;   // seconds by which the zoom anticipates a rise

    float? ground;

    /// <summary>1 is the normal view, larger values show more.</summary>
    public float Zoom { get; private set; } = 1;

    /// <summary>Updates the zoom. Must be called once per frame, with half the height of the normal view.</summary>
    public void Watch(Character? fighter, float halfHeight)
    {
        ground = fighter is { isAirborne: true } ? GroundBelow(fighter, fighter.attackHolder is { isActivating: true } ? DeepestGround : DeepestOfJumps) : null;
        var needed = ground is { } floor ? (fighter!.Position.Y + Math.Max(0, fighter.rb.Velocity.Y) * Ahead + Headroom - floor + Earth) / 2 / halfHeight : 1;
        Zoom += (Math.Clamp(needed, 1, Widest) - Zoom) * ShareOfWay;
    }

    /// <summary>Lowers the height of the camera if that is needed to keep the ground in view.</summary>
    public float Lower(float middle, float halfHeight) =>
        ground is { } floor ? Math.Min(middle, floor - Earth + halfHeight) : middle;

    static float? GroundBelow(Character fighter, float deepest)
    {
        var hit = Physics.Ray(fighter.Position, -Vector2.UnitY, deepest, fighter.groundLayer);
        return hit.IsHit ? fighter.Position.Y - hit.Distance : null;
    }
}
