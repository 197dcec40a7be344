using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Physics;

/// <summary>A <see cref="Form"/> at its place in the world, with all tests for overlaps, distances and rays.</summary>
sealed class Shape
{
    const int MostPoints = 16;

    Vector2[] points = [];
    int[] ends = [];
    Bounds[] pieceBounds = [];
    bool fillsBounds;

    public Bounds Bounds { get; private set; }
    public float Radius { get; private set; }
    public int PieceCount => ends.Length;
    public ReadOnlySpan<Vector2> Points => points;

    public ReadOnlySpan<Vector2> Piece(int index)
    {
        var start = index == 0 ? 0 : ends[index - 1];
        return points.AsSpan(start, ends[index] - start);
    }

    public void Place(Form form, in Matrix3x2 to)
    {
        if (points.Length != form.Points.Length) points = new Vector2[form.Points.Length];
        for (var i = 0; i < points.Length; i++) points[i] = Vector2.Transform(form.Points[i], to);
        Radius = form.Radius * Stretch(form, to);
        SetPieces(form.Ends);
    }

    /// <summary>Moves a corner towards the centre by the same amount along both axes, but never past it.</summary>
    public static Vector2 Shrink(Vector2 corner, Vector2 centre, float by)
    {
        var arm = corner - centre;
        return centre + Vector2.CopySign(Vector2.Max(Vector2.Abs(arm) - new Vector2(by), Vector2.Zero), arm);
    }

    public void SetCircle(Vector2 centre, float radius)
    {
        if (points.Length != 1) points = new Vector2[1];
        points[0] = centre;
        Radius = Math.Max(0, radius);
        SetPieces(OnePoint);
    }

    public void SetBox(in Bounds box)
    {
        if (points.Length != 4) points = new Vector2[4];
        (points[0], points[2]) = (box.Min, box.Max);
        points[1] = new Vector2(box.Max.X, box.Min.Y);
        points[3] = new Vector2(box.Min.X, box.Max.Y);
        Radius = 0;
        SetPieces(FourPoints);
    }

    static readonly int[] OnePoint = [1];
    static readonly int[] FourPoints = [4];

    static float Stretch(Form form, in Matrix3x2 to)
    {
        if (form.Radius == 0) return 0;
        return MathF.Sqrt(Math.Max(to.M11 * to.M11 + to.M12 * to.M12, to.M21 * to.M21 + to.M22 * to.M22));
    }

    void SetPieces(int[] pieceEnds)
    {
        ends = pieceEnds;
        Bounds = Bounds.Around(points, Radius);
        fillsBounds = points.Length == 4 && ends.Length == 1 && Radius == 0 && IsUpright();
        if (ends.Length == 1) return;

        if (pieceBounds.Length != ends.Length) pieceBounds = new Bounds[ends.Length];
        for (var i = 0; i < ends.Length; i++) pieceBounds[i] = Bounds.Around(Piece(i), Radius);
    }

    /// <summary>True if all four sides are parallel to an axis.</summary>
    bool IsUpright()
    {
        for (var i = 0; i < 4; i++)
        {
            var side = points[(i + 1) % 4] - points[i];
            if (side.X != 0 && side.Y != 0) return false;
        }
        return true;
    }

    public Bounds BoundsOf(int piece) => ends.Length == 1 ? Bounds : pieceBounds[piece];

    /// <summary>Returns true if the two overlap, or did so while this one moved here along <paramref name="movement"/>.</summary>
    [SkipLocalsInit]
    public bool Touches(Shape other, Vector2 movement = default)
    {
        var swept = movement == Vector2.Zero ? Bounds : Bounds.From(movement);
        if (!swept.Meets(other.Bounds)) return false;
        if (fillsBounds && other.fillsBounds && movement == Vector2.Zero) return true;

        Span<Vector2> path = stackalloc Vector2[MostPoints * 2];
        var reach = Radius + other.Radius;
        for (var i = 0; i < ends.Length; i++)
        {
            scoped var piece = Piece(i);
            var pieceSwept = BoundsOf(i);
            if (movement != Vector2.Zero)
            {
                pieceSwept = pieceSwept.From(movement);
                piece.CopyTo(path);
                for (var p = 0; p < piece.Length; p++) path[piece.Length + p] = piece[p] - movement;
                piece = path[..(piece.Length * 2)];
            }
            for (var j = 0; j < other.ends.Length; j++)
                if (pieceSwept.Meets(other.BoundsOf(j)) && Gap.IsWithin(reach, piece, other.Piece(j))) return true;
        }
        return false;
    }

    /// <summary>Returns the shape's nearest point, or the given point if it lies inside.</summary>
    public Vector2 Nearest(Vector2 to)
    {
        var best = to;
        var least = float.MaxValue;
        for (var i = 0; i < ends.Length; i++)
        {
            var gap = Gap.Between([to], Piece(i), out _, out var on) - Radius;
            if (gap <= 0) return to;
            if (gap >= least) continue;
            least = gap;
            best = Radius > 0 ? on + Vector2.Normalize(to - on) * Radius : on;
        }
        return best;
    }

    /// <summary>Returns how far a ray gets before it enters the shape: 0 if it starts inside, infinity if it misses.</summary>
    public float Ray(Vector2 origin, Vector2 direction, float length)
    {
        var path = Bounds.Between(origin, origin + direction * length);
        var first = float.PositiveInfinity;
        for (var i = 0; i < ends.Length; i++)
            if (path.Meets(BoundsOf(i))) first = Math.Min(first, RayTo(Piece(i), origin, direction));
        return first <= length ? first : float.PositiveInfinity;
    }

    float RayTo(ReadOnlySpan<Vector2> piece, Vector2 origin, Vector2 direction)
    {
        if (Gap.IsWithin(Radius, [origin], piece)) return 0;

        var first = float.PositiveInfinity;
        var sides = piece.Length > 2 ? piece.Length : piece.Length - 1;
        for (var i = 0; i < sides; i++)
        {
            var (from, to) = (piece[i], piece[(i + 1) % piece.Length]);
            if (Radius == 0)
            {
                first = Math.Min(first, RayToSide(from, to, origin, direction));
                continue;
            }
            if (from == to) continue;
            var along = Vector2.Normalize(to - from);
            var aside = new Vector2(along.Y, -along.X) * Radius;
            first = Math.Min(first, RayToSide(from + aside, to + aside, origin, direction));
            first = Math.Min(first, RayToSide(from - aside, to - aside, origin, direction));
        }
        if (Radius > 0)
            foreach (var corner in piece) first = Math.Min(first, RayToCircle(corner, origin, direction));
        return first;
    }

    static float RayToSide(Vector2 from, Vector2 to, Vector2 origin, Vector2 direction)
    {
        var side = to - from;
        var across = direction.X * side.Y - direction.Y * side.X;
        if (across == 0) return float.PositiveInfinity;
        var start = from - origin;
        var distance = (start.X * side.Y - start.Y * side.X) / across;
        var part = (start.X * direction.Y - start.Y * direction.X) / across;
        return distance >= 0 && part is >= 0 and <= 1 ? distance : float.PositiveInfinity;
    }

    float RayToCircle(Vector2 centre, Vector2 origin, Vector2 direction)
    {
        var to = centre - origin;
        var along = Vector2.Dot(to, direction);
        var inside = Radius * Radius - (to.LengthSquared() - along * along);
        return along > 0 && inside >= 0 ? along - MathF.Sqrt(inside) : float.PositiveInfinity;
    }
}
