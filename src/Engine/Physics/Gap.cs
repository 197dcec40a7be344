using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Physics;

/// <summary>Measures the distance between two convex sets of points, in any order, with the GJK algorithm.</summary>
static class Gap
{
    const int MostRounds = 24;

    /// <summary>A point of the Minkowski difference a - b, and the two points that it comes from.</summary>
    struct Corner { public Vector2 Difference, OnA, OnB; }

    /// <summary>Returns true if the distance is at most <paramref name="reach"/>. Quicker than measuring it.</summary>
    public static bool IsWithin(float reach, ReadOnlySpan<Vector2> a, ReadOnlySpan<Vector2> b) =>
        Measure(a, b, reach, out _, out _) <= reach;

    /// <summary>Returns the distance, 0 if they overlap. The nearest points are valid only if they don't.</summary>
    public static float Between(ReadOnlySpan<Vector2> a, ReadOnlySpan<Vector2> b, out Vector2 onA, out Vector2 onB) =>
        Measure(a, b, float.PositiveInfinity, out onA, out onB);

    /// <summary>Stops early once the distance is certainly greater than <paramref name="reach"/>.</summary>
    [SkipLocalsInit]
    static float Measure(ReadOnlySpan<Vector2> a, ReadOnlySpan<Vector2> b, float reach, out Vector2 onA, out Vector2 onB)
    {
        Span<Corner> corners = stackalloc Corner[3];
        corners[0] = new Corner { Difference = a[0] - b[0], OnA = a[0], OnB = b[0] };
        var count = 1;
        var part = 0f;
        var nearest = corners[0].Difference;

        for (var round = 0; round < MostRounds; round++)
        {
            var squared = nearest.LengthSquared();
            if (squared < 1e-12f) break;

            var next = Furthest(a, b, -nearest);
            var ahead = Vector2.Dot(next.Difference, nearest);
            var isNearest = squared - ahead <= squared * 1e-5f;   // no corner is nearer to zero
            var isOutOfReach = ahead > 0 && ahead * ahead > reach * reach * squared;
            if (isNearest || isOutOfReach) break;

            corners[count++] = next;
            if (count == 3 && HoldsZero(corners))
            {
                (onA, onB) = (next.OnA, next.OnA);
                return 0;
            }
            nearest = KeepNearest(corners, ref count, out part);
        }

        onA = count == 1 ? corners[0].OnA : Vector2.Lerp(corners[0].OnA, corners[1].OnA, part);
        onB = count == 1 ? corners[0].OnB : Vector2.Lerp(corners[0].OnB, corners[1].OnB, part);
        return nearest.Length();
    }

    static Corner Furthest(ReadOnlySpan<Vector2> a, ReadOnlySpan<Vector2> b, Vector2 direction)
    {
        var onA = Furthest(a, direction);
        var onB = Furthest(b, -direction);
        return new Corner { Difference = onA - onB, OnA = onA, OnB = onB };
    }

    static Vector2 Furthest(ReadOnlySpan<Vector2> points, Vector2 direction)
    {
        var best = points[0];
        var far = Vector2.Dot(best, direction);
        for (var i = 1; i < points.Length; i++)
        {
            var distance = Vector2.Dot(points[i], direction);
            if (distance > far) (far, best) = (distance, points[i]);
        }
        return best;
    }

    static bool HoldsZero(ReadOnlySpan<Corner> corners)
    {
        var (a, b, c) = (corners[0].Difference, corners[1].Difference, corners[2].Difference);
        var (ab, bc, ca) = (Cross(a, b), Cross(b, c), Cross(c, a));
        if (MathF.Abs(ab + bc + ca) < 1e-12f) return false;
        return ab >= 0 && bc >= 0 && ca >= 0 || ab <= 0 && bc <= 0 && ca <= 0;
    }

    /// <summary>Keeps the corner or side that is nearest to zero, and returns the nearest point on it.</summary>
    static Vector2 KeepNearest(Span<Corner> corners, ref int count, out float part)
    {
        var (from, to) = (0, 1);
        var nearest = OnSide(corners[0], corners[1], out part);
        if (count == 3)
            for (var i = 0; i < 2; i++)
            {
                var other = OnSide(corners[i], corners[2], out var otherPart);
                if (other.LengthSquared() >= nearest.LengthSquared()) continue;
                (nearest, part, from, to) = (other, otherPart, i, 2);
            }

        var (first, second) = (corners[from], corners[to]);
        count = part is > 0 and < 1 ? 2 : 1;
        corners[0] = part >= 1 ? second : first;
        corners[1] = second;
        return nearest;
    }

    static Vector2 OnSide(in Corner from, in Corner to, out float part)
    {
        var side = to.Difference - from.Difference;
        var length = side.LengthSquared();
        part = length > 0 ? Math.Clamp(-Vector2.Dot(from.Difference, side) / length, 0, 1) : 0;
        return from.Difference + side * part;
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
