using System.Numerics;

namespace Engine.Objects;

/// <summary>
/// A component that works out where its object stands, at the moment somebody asks: the rectangles of the interface.
/// </summary>
public abstract class Placement : Component
{
    /// <summary>The position as templates write it; what it is measured from is up to the component.</summary>
    [NotAuthored] public abstract Vector2 At { get; set; }

    /// <summary>
    /// Brings the object's place up to date, see <see cref="GameObject.Put"/>. Runs before every reading, so it must be
    /// quick when nothing changed.
    /// </summary>
    internal abstract void Place();

    /// <summary>Somebody wants the object elsewhere, given in its parent's space.</summary>
    internal abstract void MoveTo(Vector2 localPosition);

    /// <summary>What surrounds it has another size, or is another object.</summary>
    internal abstract void OuterChanged();

    /// <summary>A child came, went, was shown, hidden or put elsewhere in the order.</summary>
    internal abstract void ChildrenChanged();
}
