using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// Keeps fast bodies from leaping over thin things: it finds how much of a step's way was free. The body then stops
/// short, touching, with its full speed, and the solver deals with the blow in the next step.
/// </summary>
sealed class Brake(ColliderTree tree)
{
    /// <summary>A shorter way needs no brake: what it sinks in, the solver puts right. Falling counts more, for one-way platforms.</summary>
    const float ShortRun = 0.25f, ShortFall = 0.08f;

    /// <summary>Where a stopped body comes to lie. The solver must see what is that near.</summary>
    const float Touching = 0.005f;

    /// <summary>What has sunk in no deeper than this, the solver pushes out again.</summary>
    const float Shallow = 0.06f;

    const int MostRounds = 16;
    const int MostCorners = 8;

    /// <summary>The free part of the way, 1 = all of it.</summary>
    public float FreePart(Body body, Vector2 way)
    {
        var part = 1f;
        if (MathF.Abs(way.X) < ShortRun && MathF.Abs(way.Y) < ShortFall) return part;
        foreach (var collider in body.Colliders)
        {
            if (collider.IsTrigger || !collider.IsShown) continue;
            foreach (var other in tree.Near(collider.Shape.Bounds.From(-way), Layers.BlockedBy(collider.KnownLayer)))
                if (!other.IsTrigger && other.Body is null or { IsKinematic: true } && !(other.IsOneWay && body.DropsThrough))
                    part = Math.Min(part, FreePart(collider.Shape, other, way));
        }
        return part;
    }

    static float FreePart(Shape shape, Collider other, Vector2 way)
    {
        var part = 1f;
        var path = shape.Bounds.From(-way);
        for (var i = 0; i < other.Shape.PieceCount; i++)
        {
            if (!path.Meets(other.Shape.BoundsOf(i))) continue;
            for (var own = 0; own < shape.PieceCount; own++)
                part = Math.Min(part, FreePart(shape.Piece(own), shape.Radius, other, i, way));
        }
        return part;
    }

    /// <summary>Goes ahead by the gap that is left, again and again, until it closes.</summary>
    static float FreePart(ReadOnlySpan<Vector2> piece, float radius, Collider other, int otherPiece, Vector2 way)
    {
        Span<Vector2> moved = stackalloc Vector2[MostCorners];
        moved = moved[..piece.Length];
        var there = other.Shape.Piece(otherPiece);
        var reach = radius + (other.Form.IsLine ? 0 : other.Shape.Radius);
        var isPoint = piece.Length == 1 && radius == 0;
        var part = 0f;
        for (var round = 0; round < MostRounds; round++)
        {
            Move(piece, way * part, moved);
            var distance = Gap.Between(moved, there, out var from, out var to);
            var gap = distance - reach;
            if (gap <= 0)
            {
                // Who has sunk in already, by turning for example, must at least not get past with its centre.
                if (round > 0) return part;
                return isPoint ? 1 : CentreFreePart(piece, other, otherPiece, way);
            }

            var direction = (to - from) / distance;
            var closing = Vector2.Dot(way, direction);
            if (closing * (1 - part) < gap + (isPoint ? 0 : Shallow)) return 1;
            if (gap > Touching * 1.5f)
            {
                part += (gap - Touching) / closing;
                continue;
            }

            if (other.IsOneWay && direction.Y > -Solver.LeastSlope) return 1;
            if (isPoint) return part;

            // Feet that run over a corner touch it, but are past it a little further on.
            var further = part + Shallow / way.Length();
            Move(piece, way * further, moved);
            if (Gap.IsWithin(reach, moved, there) || CentreFreePart(piece, other, otherPiece, way) < 1) return part;
            part = further;
        }
        return Math.Min(part, 1);
    }

    static float CentreFreePart(ReadOnlySpan<Vector2> piece, Collider other, int otherPiece, Vector2 way) =>
        other.IsOneWay ? 1 : FreePart([Bounds.Around(piece).Centre], 0, other, otherPiece, way);

    static void Move(ReadOnlySpan<Vector2> piece, Vector2 way, Span<Vector2> moved)
    {
        for (var i = 0; i < piece.Length; i++) moved[i] = piece[i] + way;
    }
}
