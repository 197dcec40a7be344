using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// Keeps fast bodies from leaping over thin things: it finds how much of a step's way is free. The body then stops
/// short, touching, and the solver deals with the blow in the next step at full speed.
/// </summary>
sealed class Brake(ColliderTree tree)
{
    /// <summary>A shorter way needs no brake: what it sinks in, the solver puts right. Falling counts more, for one-way platforms.</summary>
    const float ShortRun = 0.25f, ShortFall = 0.08f;

    /// <summary>The solver sees what is at most this near, and pushes apart what has sunk in this little.</summary>
    const float Near = 0.035f, Touching = 0.02f, Shallow = 0.06f;

    const int MostRounds = 16;
    const int MostPoints = 16;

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
        Span<Vector2> moved = stackalloc Vector2[MostPoints];
        moved = moved[..piece.Length];
        var reach = radius + (other.Form.IsLine ? 0 : other.Shape.Radius);
        var part = 0f;
        for (var round = 0; round < MostRounds; round++)
        {
            for (var i = 0; i < moved.Length; i++) moved[i] = piece[i] + way * part;
            var distance = Gap.Between(moved, other.Shape.Piece(otherPiece), out var from, out var to);
            var gap = distance - reach;
            if (round == 0 && gap < Near) return 1;
            if (distance <= 0) return part;

            var direction = (to - from) / distance;
            var closing = Vector2.Dot(way, direction);
            if (closing * (1 - part) < gap + Shallow) return 1;
            if (gap <= Touching * 1.25f) return other.IsOneWay && direction.Y > -Solver.LeastSlope ? 1 : part;
            part += (gap - Touching) / closing;
        }
        return part;
    }
}
