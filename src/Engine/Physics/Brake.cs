using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// Keeps fast bodies from passing through thin colliders, and moving platforms from passing bodies: finds how much of a step's
/// movement was free. The body stops there with its full speed, and the solver handles the collision in the next step.
/// </summary>
sealed class Brake(ColliderTree tree)
{
    /// <summary>
    /// Shorter movements are not checked, because the solver corrects small overlaps. Falling has a lower limit, for
    /// one-way platforms.
    /// </summary>
    const float ShortRun = 0.25f, ShortFall = 0.08f;

    /// <summary>How much smaller than the body the checked shape is. Grazing contacts are left to the solver.</summary>
    const float CoreDepth = 0.06f;

    const float Touching = 0.002f;

    /// <summary>A body that starts in contact but moves mostly along the surface is let through, or it would stay caught at corners.</summary>
    const float Grazing = 0.5f;

    const int MostRounds = 16;
    const int MostCorners = 8;

    /// <summary>Length of the longest <see cref="Body.KinematicMove"/> in this step, in units.</summary>
    public float LongestKinematicMove { private get; set; }

    /// <summary>
    /// Returns how far the body really moves. A moving platform that stops it takes it along for the rest of the step.
    /// </summary>
    public Vector2 FreeMovement(Body body, Vector2 movement)
    {
        if (IsShort(movement) && LongestKinematicMove == 0) return movement;
        var (part, takenAlong) = (1f, Vector2.Zero);
        var margin = new Vector2(LongestKinematicMove);
        foreach (var collider in body.Colliders)
        {
            if (collider.IsTrigger || !collider.IsShown) continue;
            var path = collider.Shape.Bounds.From(-movement);
            foreach (var other in tree.Near(new Bounds(path.Min - margin, path.Max + margin), LayerTable.BlockedBy(collider.KnownLayer)))
            {
                if (!CanStop(body, other)) continue;
                var otherMove = other.Body?.KinematicMove ?? Vector2.Zero;
                if (IsShort(movement - otherMove)) continue;
                var free = FreePart(collider.Shape, other, movement - otherMove);
                if (free < part) (part, takenAlong) = (free, otherMove);
            }
        }
        return movement * part + takenAlong * (1 - part);
    }

    /// <summary>Whether a collider is solid ground or a moving platform for the body. Other bodies are left to the solver.</summary>
    static bool CanStop(Body body, Collider other)
    {
        if (other.IsTrigger || other.Body is { IsKinematic: false }) return false;
        return !other.IsOneWay || !body.DropsThrough;
    }

    static bool IsShort(Vector2 movement) => MathF.Abs(movement.X) < ShortRun && MathF.Abs(movement.Y) < ShortFall;

    static float FreePart(Shape shape, Collider other, Vector2 movement)
    {
        Span<Vector2> core = stackalloc Vector2[MostCorners];
        var part = 1f;
        var path = shape.Bounds.From(-movement);
        for (var own = 0; own < shape.PieceCount; own++)
        {
            var piece = shape.Piece(own);
            var centre = Bounds.Around(piece).Centre;
            for (var i = 0; i < piece.Length; i++) core[i] = Shape.Shrink(piece[i], centre, CoreDepth);
            for (var i = 0; i < other.Shape.PieceCount; i++)
            {
                if (!path.Meets(other.Shape.BoundsOf(i))) continue;
                var free = FreePart(core[..piece.Length], Math.Max(0, shape.Radius - CoreDepth), other, i, movement);
                // A body that overlaps already, after turning for example, must at least not pass with its centre.
                if (free < 0) free = other.IsOneWay ? 1 : Math.Abs(FreePart([centre], 0, other, i, movement));
                part = Math.Min(part, free);
            }
        }
        return part;
    }

    /// <summary>Advances the shape by the remaining gap until that is closed. Returns -1 if there was none from the start.</summary>
    static float FreePart(ReadOnlySpan<Vector2> core, float radius, Collider other, int otherPiece, Vector2 movement)
    {
        Span<Vector2> moved = stackalloc Vector2[MostCorners];
        moved = moved[..core.Length];
        var reach = radius + other.Shape.Radius;
        var part = 0f;
        for (var round = 0; round < MostRounds; round++)
        {
            for (var i = 0; i < core.Length; i++) moved[i] = core[i] + movement * part;
            var distance = Gap.Between(moved, other.Shape.Piece(otherPiece), out var from, out var to);
            var gap = distance - reach;
            if (gap <= 0) return round == 0 ? -1 : part;

            var direction = (to - from) / distance;
            var closing = Vector2.Dot(movement, direction);
            if (closing * (1 - part) <= gap) return 1;
            if (round == 0 && gap <= Touching && closing < Grazing * movement.Length()) return 1;
            if (gap <= Touching) return other.IsOneWay && direction.Y > -Solver.LeastSlope ? 1 : part;
            part += (gap - Touching / 2) / closing;
        }
        return part;
    }
}
