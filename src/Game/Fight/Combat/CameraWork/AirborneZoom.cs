using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.CameraWork;

/// <summary>Zooms out while a hunter is in the air, until both the hunter and the ground below are in view.</summary>
sealed class AirborneZoom
{
    const float Headroom = 4.6f;   // units in view above the hunter's feet
    const float BelowGround = 2;   // units in view below the ground, so that the row of controls covers ground, not enemies
    const float SearchDepthInAttacks = 16;   // how far below the hunter to look for ground during its attacks, in units

    /// <summary>
    /// How far below the hunter to look for ground without an attack, in units. A double jump rises by almost 13; deeper
    /// ground comes into view during the fall.
    /// </summary>
    const float SearchDepth = 13;
    const float MaxZoom = 1.5f;
    const float SharePerFrame = 0.1f;   // share of the remaining change of the zoom per frame
    const float SecondsAhead = 0.2f;   // seconds by which the zoom anticipates a rise

    float? ground;   // height of the ground below a hunter in the air; null on the ground or far above it

    /// <summary>1 is the normal view, larger values show more.</summary>
    public float Zoom { get; private set; } = 1;

    /// <summary>Updates the zoom. Must be called once per frame. Without a fighter, the view becomes normal again.</summary>
    /// <param name="halfHeight">Half the height of the view without this zoom, in units.</param>
    public void Update(Character? fighter, float halfHeight)
    {
        ground = fighter is { isAirborne: true }
            ? GroundBelow(fighter, fighter.attackHolder is { isActivating: true } ? SearchDepthInAttacks : SearchDepth)
            : null;
        var needed = ground is { } floor
            ? (fighter!.Position.Y + Math.Max(0, fighter.rb.Velocity.Y) * SecondsAhead + Headroom - floor + BelowGround) / 2 / halfHeight
            : 1;
        Zoom += (Math.Clamp(needed, 1, MaxZoom) - Zoom) * SharePerFrame;
    }

    /// <summary>Returns the height for the camera: the wanted one, or a lower one that keeps the ground in view.</summary>
    /// <param name="middle">The wanted height.</param>
    /// <param name="halfHeight">Half the height of the view, in units.</param>
    public float KeepGroundInView(float middle, float halfHeight) =>
        ground is { } floor ? Math.Min(middle, floor - BelowGround + halfHeight) : middle;

    /// <summary>The height of the ground below a fighter, or null if there is none within that depth.</summary>
    static float? GroundBelow(Character fighter, float deepest)
    {
        var hit = Physics.Ray(fighter.Position, -Vector2.UnitY, deepest, fighter.groundLayer);
        return hit.IsHit ? fighter.Position.Y - hit.Distance : null;
    }
}
