using System.Numerics;

namespace Engine.Objects;

/// <summary>A component that computes its object's position whenever it is read, as interface rectangles do.</summary>
public abstract class Placement : Component
{
    /// <summary>The position as written in templates. Each kind of placement decides what it is relative to.</summary>
    [NotAuthored] public abstract Vector2 At { get; set; }

    /// <summary>
    /// Updates the object's position with <see cref="GameObject.Put"/>. Runs before every read, so it must be quick
    /// when nothing has changed.
    /// </summary>
    internal abstract void Place();

    /// <summary>Moves the object to a position in its parent's space.</summary>
    internal abstract void MoveTo(Vector2 localPosition);

    /// <summary>Called when the surrounding area has a new size, or the object a new parent.</summary>
    internal abstract void OuterChanged();

    /// <summary>Called when a child was added, removed, shown, hidden or reordered.</summary>
    internal abstract void ChildrenChanged();
}
