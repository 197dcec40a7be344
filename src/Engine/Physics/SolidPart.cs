using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Dynamics;
using Rigid = nkast.Aether.Physics2D.Dynamics.Body;
using Vertices = nkast.Aether.Physics2D.Common.Vertices;

namespace Engine.Physics;

/// <summary>
/// A solid collider's counterpart in the solver. It is created when first needed, and rebuilt only if the outline has
/// changed relative to the body that carries it. Hiding the collider only disables it.
/// </summary>
sealed class SolidPart(Collider owner)
{
    const float SameWithin = 0.002f;

    /// <summary>Bodies are made smaller by this much, because the solver keeps that distance around corners and feet would hover.</summary>
    const float Skin = 0.02f;

    const float LeastArea = 1e-3f;

    readonly List<Fixture> fixtures = [];
    Vector2[] corners = [];   // of the outline when the fixtures were made, in the carrier's space
    Form? form;   // from which the fixtures were made
    Rigid? carrier;   // the solver body that holds the fixtures: the body's, common ground, or an own one
    Body? body;   // the collider's body at that time; null for ground
    bool isAlone;   // the carrier is an own one, since this ground moves

    /// <summary>Updates it after the collider was moved or changed.</summary>
    public void Update(Solver solver)
    {
        if (owner.IsTrigger)
        {
            Remove();
            return;
        }
        if (carrier != null && !ReferenceEquals(body, owner.Body)) Remove();
        if (carrier == null)
        {
            body = owner.Body;
            carrier = body?.Rigid ?? solver.Ground(owner.Shape.Bounds.Centre);
        }
        if (isAlone) PlaceCarrier();
        if (!IsSame())
        {
            if (body is null && !isAlone && fixtures.Count > 0) StandAlone(solver);
            Make();
        }
        SetLayers(owner.Object.Layer);
    }

    public void Disable() => SetLayers(-1);

    public void Remove()
    {
        Clear();
        if (isAlone) World.Current.Physics.Solver.Remove(carrier!);
        (carrier, body, isAlone) = (null, null, false);
    }

    public void UpdateSurface()
    {
        foreach (var fixture in fixtures)
        {
            fixture.Friction = body?.Material?.Friction ?? owner.Friction;
            fixture.Restitution = body?.Material?.Bounce ?? owner.Bounce;
        }
        for (var edge = carrier?.ContactList; edge != null; edge = edge.Next) edge.Contact.ResetRestitution();
    }

    /// <summary>Gives ground that moves after all a solver body of its own, which can move without a rebuild.</summary>
    void StandAlone(Solver solver)
    {
        Clear();
        carrier = solver.Add(BodyType.Static);
        isAlone = true;
        PlaceCarrier();
    }

    void PlaceCarrier()
    {
        var place = Solver.ToSolver(owner.Object.Position);
        if (carrier!.Position != place) carrier.SetTransform(place, 0);
    }

    void SetLayers(int layer)
    {
        var own = layer < 0 ? Category.None : (Category)(1 << layer);
        var others = layer < 0 ? Category.None : (Category)LayerTable.BlockedBy(layer).Bits;
        foreach (var fixture in fixtures)
        {
            if (fixture.CollisionCategories != own) fixture.CollisionCategories = own;
            if (fixture.CollidesWith != others) fixture.CollidesWith = others;
        }
    }

    Matrix3x2 ToCarrier()
    {
        if (body is null) return isAlone ? Matrix3x2.CreateTranslation(-owner.Object.Position) : Matrix3x2.Identity;
        var away = Matrix3x2.CreateTranslation(-body.Object.Position);
        return body.Angle == 0 ? away : away * Matrix3x2.CreateRotation(-body.Angle);
    }

    /// <summary>
    /// True if the outline is unchanged relative to its carrier. A mirrored symmetrical one is: its corners have only
    /// changed places.
    /// </summary>
    bool IsSame()
    {
        var points = owner.Shape.Points;
        if (!ReferenceEquals(form, owner.Form) || corners.Length != points.Length) return false;
        var toCarrier = ToCarrier();
        for (var i = 0; i < points.Length; i++)
        {
            var there = Vector2.Transform(points[i], toCarrier);
            if (!IsClose(there, corners[i]) && !IsCorner(there)) return false;
        }
        return true;
    }

    bool IsCorner(Vector2 point)
    {
        foreach (var corner in corners)
            if (IsClose(point, corner)) return true;
        return false;
    }

    static bool IsClose(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < SameWithin * SameWithin;

    void Clear()
    {
        foreach (var fixture in fixtures)
        {
            carrier!.Remove(fixture);
            fixture.Tag = null;   // the library keeps the fixture until another replaces it
        }
        fixtures.Clear();
    }

    void Make()
    {
        Clear();
        form = owner.Form;
        var points = owner.Shape.Points;
        if (corners.Length != points.Length) corners = new Vector2[points.Length];
        var toCarrier = ToCarrier();
        for (var i = 0; i < corners.Length; i++) corners[i] = Vector2.Transform(points[i], toCarrier);

        for (var (i, start) = (0, 0); i < form.Ends.Length; start = form.Ends[i++])
            AddPiece(corners.AsSpan(start, form.Ends[i] - start), owner.Shape.Radius);
        UpdateSurface();
    }

    void AddPiece(ReadOnlySpan<Vector2> piece, float radius)
    {
        if (piece.Length == 1)
        {
            if (radius > 0) Add(new CircleShape(radius * Solver.Scale, 1) { Position = Solver.ToSolver(piece[0]) });
            return;
        }
        var outline = new Vertices();
        var skin = body is null ? 0 : Skin;
        var centre = Bounds.Around(piece).Centre;
        foreach (var corner in piece) outline.Add(Solver.ToSolver(Shape.Shrink(corner, centre, skin)));
        if (outline.GetArea() > LeastArea) Add(new PolygonShape(outline, 1));
    }

    void Add(nkast.Aether.Physics2D.Collision.Shapes.Shape shape)
    {
        var fixture = new Fixture(shape) { Tag = owner };
        carrier!.Add(fixture);
        fixtures.Add(fixture);
    }
}
