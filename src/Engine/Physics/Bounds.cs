using System.Numerics;

namespace Engine.Physics;

/// <summary>An axis-aligned rectangle in the world.</summary>
public readonly record struct Bounds(Vector2 Min, Vector2 Max)
{
    public Vector2 Centre => (Min + Max) / 2;
    public Vector2 Size => Max - Min;

    /// <summary>Creates it from two opposite corners in any order.</summary>
    public static Bounds Between(Vector2 a, Vector2 b) => new(Vector2.Min(a, b), Vector2.Max(a, b));

    public static Bounds Around(ReadOnlySpan<Vector2> points, float margin = 0)
    {
        var (min, max) = (points[0], points[0]);
        foreach (var point in points) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return new Bounds(min - new Vector2(margin), max + new Vector2(margin));
    }

    public bool Meets(in Bounds other) =>
        Min.X <= other.Max.X && other.Min.X <= Max.X && Min.Y <= other.Max.Y && other.Min.Y <= Max.Y;

    /// <summary>The point of the rectangle that is nearest to another one.</summary>
    public Vector2 Nearest(Vector2 to) => Vector2.Clamp(to, Min, Max);

    public bool Contains(Vector2 point) =>
        point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;

    /// <summary>Extends the rectangle to cover its movement along <paramref name="movement"/> to here.</summary>
    public Bounds From(Vector2 movement) => new(Vector2.Min(Min, Min - movement), Vector2.Max(Max, Max - movement));
}
