using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// Queries for colliders. They are always up to date, also between steps, include triggers, and return each collider
/// once, in a stable order.
/// </summary>
public static class Physics
{
    /// <summary>In units per second squared; a body multiplies it by its gravity scale.</summary>
    public static readonly Vector2 Gravity = new(0, -9.81f);

    static readonly Shape circle = new(), box = new();   // reused, so that queries allocate nothing
    static readonly Comparison<RayHit> byDistance = static (a, b) => a.Distance.CompareTo(b.Distance);

    // Rays

    /// <summary>Returns the nearest hit. A ray that starts inside a collider hits it at the ray's origin.</summary>
    public static RayHit Ray(Vector2 origin, Vector2 direction, float length, LayerMask layers)
    {
        var nearest = default(RayHit);
        if (!IsRay(ref direction, ref length)) return nearest;
        foreach (var collider in Near(Bounds.Between(origin, origin + direction * length), layers))
        {
            var distance = collider.Shape.Ray(origin, direction, nearest.IsHit ? nearest.Distance : length);
            if (distance <= length && (!nearest.IsHit || distance < nearest.Distance))
                nearest = new RayHit(collider, origin + direction * distance, distance);
        }
        return nearest;
    }

    /// <summary>Returns all hits, nearest first.</summary>
    public static Found<RayHit> RayAll(Vector2 origin, Vector2 direction, float length, LayerMask layers)
    {
        var hits = Found<RayHit>.Nothing();
        if (!IsRay(ref direction, ref length)) return hits;
        foreach (var collider in Near(Bounds.Between(origin, origin + direction * length), layers))
            if (collider.Shape.Ray(origin, direction, length) is var distance && distance <= length)
                hits.Add(new RayHit(collider, origin + direction * distance, distance));
        hits.Items.Sort(byDistance);
        return hits;
    }

    static bool IsRay(ref Vector2 direction, ref float length)
    {
        if (!(direction.LengthSquared() > 0)) return false;
        direction = Vector2.Normalize(direction);
        if (!float.IsFinite(length)) length = 1e4f;
        return true;
    }

    // Areas

    public static Found<Collider> OverlapCircle(Vector2 centre, float radius, LayerMask layers)
    {
        circle.SetCircle(centre, radius);
        return Overlap(circle, layers);
    }

    /// <summary>Fills the buffer and returns how many colliders it holds. Those that do not fit are dropped.</summary>
    public static int OverlapCircle(Vector2 centre, float radius, LayerMask layers, Span<Collider> buffer)
    {
        circle.SetCircle(centre, radius);
        return Overlap(circle, layers, buffer);
    }

    /// <summary>Returns any collider in the circle, or null.</summary>
    public static Collider? FirstInCircle(Vector2 centre, float radius, LayerMask layers)
    {
        Collider found = null!;
        return OverlapCircle(centre, radius, layers, new Span<Collider>(ref found)) > 0 ? found : null;
    }

    /// <summary>Finds colliders in a box, given by two opposite corners in any order.</summary>
    public static Found<Collider> OverlapBox(Vector2 corner, Vector2 opposite, LayerMask layers)
    {
        box.SetBox(Bounds.Between(corner, opposite));
        return Overlap(box, layers);
    }

    /// <summary>Fills the buffer and returns how many colliders it holds. Those that do not fit are dropped.</summary>
    public static int OverlapBox(Vector2 corner, Vector2 opposite, LayerMask layers, Span<Collider> buffer)
    {
        box.SetBox(Bounds.Between(corner, opposite));
        return Overlap(box, layers, buffer);
    }

    // Colliders

    /// <summary>Returns all other colliders that touch this one now.</summary>
    public static Found<Collider> Touching(Collider collider, LayerMask layers)
    {
        var found = Found<Collider>.Nothing();
        World.Current.Physics.Settle();
        if (!collider.IsShown) return found;
        foreach (var other in Near(collider.Shape.Bounds, layers))
            if (!ReferenceEquals(other, collider) && collider.Shape.Touches(other.Shape)) found.Add(other);
        return found;
    }

    /// <summary>Returns true if the two touch now. Hidden or disabled colliders touch nothing.</summary>
    public static bool Touch(Collider a, Collider b)
    {
        World.Current.Physics.Settle();
        return a.IsShown && b.IsShown && a.Shape.Touches(b.Shape);
    }

    static Found<Collider> Overlap(Shape probe, LayerMask layers)
    {
        var found = Found<Collider>.Nothing();
        foreach (var collider in Near(probe.Bounds, layers))
            if (probe.Touches(collider.Shape)) found.Add(collider);
        return found;
    }

    static int Overlap(Shape probe, LayerMask layers, Span<Collider> buffer)
    {
        var count = 0;
        foreach (var collider in Near(probe.Bounds, layers))
        {
            if (count == buffer.Length) break;
            if (probe.Touches(collider.Shape)) buffer[count++] = collider;
        }
        return count;
    }

    static List<Collider> Near(in Bounds box, LayerMask layers)
    {
        var physics = World.Current.Physics;
        physics.Settle();
        return physics.Tree.Near(box, layers);
    }
}
