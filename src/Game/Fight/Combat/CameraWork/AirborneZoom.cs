using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.CameraWork;

/// <summary>Zooms out while a hunter is in the air, until both the hunter and the ground below are in view.</summary>
sealed class AirborneZoom
{
    // Units in view above the hunter's feet, and below the ground
    const float Headroom = 4.6f, BelowGround = 2;   // so that the row of controls covers ground, not enemies
    // How far below the hunter to look for ground, in units: during attacks, and otherwise
    const float DeepestGround = 16, DeepestBelowJumps = 13;   // a double jump rises by almost 13; deeper ground comes into view during the fall
    const float Widest = 1.5f, SharePerFrame = 0.1f;   // largest zoom; share of the remaining change per frame
    const float SecondsAhead = 0.2f;   // seconds by which the zoom anticipates a rise

    float? ground;   // height of the ground below a fighter in the air, or null

    /// <summary>1 is the normal view, larger values show more.</summary>
    public float Zoom { get; private set; } = 1;

    /// <summary>Updates the zoom. Must be called once per frame, with half the height of the normal view.</summary>
    public void Update(Character? fighter, float halfHeight)
    {
        ground = fighter is { isAirborne: true } ? GroundBelow(fighter, fighter.attackHolder is { isActivating: true } ? DeepestGround : DeepestBelowJumps) : null;
        var needed = ground is { } floor ? (fighter!.Position.Y + Math.Max(0, fighter.rb.Velocity.Y) * SecondsAhead + Headroom - floor + BelowGround) / 2 / halfHeight : 1;
        Zoom += (Math.Clamp(needed, 1, Widest) - Zoom) * SharePerFrame;
    }

    /// <summary>Returns the height of the camera, lowered if that is needed to keep the ground in view.</summary>
    public float KeepGroundInView(float middle, float halfHeight) =>
        ground is { } floor ? Math.Min(middle, floor - BelowGround + halfHeight) : middle;

    static float? GroundBelow(Character fighter, float deepest)
    {
        var hit = Physics.Ray(fighter.Position, -Vector2.UnitY, deepest, fighter.groundLayer);
        return hit.IsHit ? fighter.Position.Y - hit.Distance : null;
    }
}
