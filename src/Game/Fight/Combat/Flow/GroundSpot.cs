using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Core;

namespace Game.Fight.Combat.Flow;

/// <summary>A place on the ground or above it. If the ground there is a moving platform, the place moves along.</summary>
public readonly struct GroundSpot
{
    const float SearchDepth = 20;   // how far below the place ground is searched, in units
    static readonly LayerMask ground = LayerMask.Of(Layers.Platform);

    readonly GameObject? platform;
    readonly Vector2 place;   // relative to the platform, if there is one

    public GroundSpot(Vector2 position)
    {
        const float Margin = 0.1f;
        platform = Physics.Ray(position + new Vector2(0, Margin), -Vector2.UnitY, SearchDepth, ground).Collider?.Body?.Object;
        place = platform?.ToLocal(position) ?? position;
    }

    public Vector2 Position => platform?.ToWorld(place) ?? place;
}
