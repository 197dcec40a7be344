using System.Numerics;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Effects;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A ring on the ground that warns hunters where something will come down.</summary>
sealed class GroundMark
{
    const float DrawnRadius = 2;   // of the ring at size 1, in units
    const float SearchDepth = 30;   // how far below a point ground is searched, in units
    static readonly LayerMask ground = LayerMask.Of(Layers.Platform);

    Effecter? ring;

    /// <summary>Shows the ring on the first ground below a point. Does nothing without ground.</summary>
    public void ShowBelow(Vector2 point, float radius)
    {
        var below = Physics.Ray(point, -Vector2.UnitY, SearchDepth, ground);
        if (below.IsHit) Show(below.Point, radius);
    }

    /// <summary>Shows the ring until <see cref="Hide"/> is called. Moves it if it is already shown.</summary>
    public void Show(Vector2 at, float radius)
    {
        ring ??= Effecter.Make("mark-ground");
        ring.Position = at;
        if (ring.IsUsing()) return;
        (ring.par.size, ring.par.loops) = (radius / DrawnRadius, true);
        ring.Active();
    }

    public void Hide() => ring?.ImediatelyStop();
}
