/*
 * Turns each collider's size, radius or points into a Form: corners, the index after each piece's
 * last corner, and for circles a radius. The setters go through Change, which drops the cached
 * form, so Build runs again when Form is next read. Offset is added here, and the object's matrix
 * is applied later.
 */
using System.Numerics;
using nkast.Aether.Physics2D.Common.Decomposition;
using Vertices = nkast.Aether.Physics2D.Common.Vertices;

namespace Engine.Physics;

public sealed class BoxCollider : Collider
{
    Vector2 size = Vector2.One;

    public Vector2 Size { get => size; set => Change(ref size, value); }

    private protected override Form Build()
    {
        var half = size / 2;
        // Counter-clockwise from the lower left for a positive size, as one piece that ends at
        // index 4.
        return new Form([Offset - half, Offset + half with { Y = -half.Y }, Offset + half, Offset + half with { X = -half.X }], [4]);
    }
}

public sealed class CircleCollider : Collider
{
    float radius = 0.5f;

    public float Radius { get => radius; set => Change(ref radius, value); }

    private protected override Form Build() => new([Offset], [1], radius);
}

/// <summary>
/// A box with bevelled corners, used upright for fighters. Its flat bottom is nearly as wide as the box, so they can
/// stand at the very edge of a platform, and the bevels slip over joints in the ground.
/// </summary>
public sealed class CapsuleCollider : Collider
{
    const float FlatPart = 0.8f;

    Vector2 size = new(1, 2);

    public Vector2 Size { get => size; set => Change(ref size, value); }

    private protected override Form Build()
    {
        var (x, y) = (size.X / 2, size.Y / 2);
        var rim = Math.Min(x, y) / 2;
        // The shorter side's ends keep 80% of their width. Size (1, 2) gives rim 0.25, flatX 0.4
        // and flatY 0.75, so each bevel is 0.1 wide and 0.25 high.
        var (flatX, flatY) = x <= y ? (x * FlatPart, y - rim) : (x - rim, y * FlatPart);
        Vector2[] corners =
        [
            new(-flatX, -y), new(flatX, -y), new(x, -flatY), new(x, flatY),
            new(flatX, y), new(-flatX, y), new(-x, flatY), new(-x, -flatY),
        ];
        return new Form([.. corners.Select(corner => corner + Offset)], [corners.Length]);
    }
}

/// <summary>A filled outline of any shape that does not cross itself.</summary>
public sealed class PolygonCollider : Collider
{
    const int MostCorners = 8;

    Vector2[] points = [new(-0.5f, -0.5f), new(0.5f, -0.5f), new(0, 0.5f)];

    /// <summary>
    /// Arrays compare by reference: editing the current one in place and assigning it again
    /// rebuilds nothing, so assign a new array.
    /// </summary>
    public Vector2[] Points { get => points; set => Change(ref points, value); }

    private protected override Form Build()
    {
        var outline = new Vertices(points.Select(point => Solver.Convert(point + Offset)));
        if (outline.Count < 3) return Unusable("has less than three corners");
        outline.ForceCounterClockWise();
        // Brake copies a piece into a buffer of 8 corners, so a convex outline with more is
        // partitioned too.
        if (outline.IsConvex() && outline.Count <= MostCorners) return FromPieces([outline]);

        var pieces = Triangulate.ConvexPartition(outline, TriangulationAlgorithm.Bayazit);
        return pieces.Count > 0 ? FromPieces(pieces) : Unusable("crosses itself");
    }

    static Form FromPieces(List<Vertices> pieces)
    {
        var ends = new int[pieces.Count];
        var corners = new List<Vector2>();
        for (var i = 0; i < ends.Length; i++)
        {
            corners.AddRange(pieces[i].Select(Solver.Convert));
            // Ends are running totals: pieces of 4 and 3 corners give 4 and 7.
            ends[i] = corners.Count;
        }
        return new Form([.. corners], ends);
    }
}
