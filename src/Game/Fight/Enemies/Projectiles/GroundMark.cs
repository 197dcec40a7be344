using System.Numerics;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Effects;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A ring on the ground where something will come down: the hunters' chance to step aside.</summary>
sealed class GroundMark
{
    const float DrawnRadius = 2, Deepest = 30;
    static readonly LayerMask ground = LayerMask.Of(Layers.Platform);

    Effecter? ring;

    /// <summary>Lies on the first ground below that point.</summary>
    public void Show(Vector2 above, float radius)
    {
        var below = Physics.Ray(above, -Vector2.UnitY, Deepest, ground);
        if (!below.IsHit) return;
        ring ??= Effecter.Make("mark-ground");
        (ring.par.size, ring.par.loops) = (radius / DrawnRadius, true);
        ring.Active(below.Point);
    }

    public void Hide() => ring?.ImediatelyStop();
}
