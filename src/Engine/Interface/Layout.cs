using System.Numerics;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Arranges the shown children of a rectangle, in their order in the tree. Hidden ones leave no gap.</summary>
public abstract class Layout : Component, IMeasured
{
    Vector4 padding;
    Vector2 spacing;
    Dock align = Dock.TopLeft;

    /// <summary>Space kept free at the edges: left, top, right, bottom.</summary>
    public Vector4 Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Space between the children.</summary>
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>The position of the children if they do not fill the rectangle.</summary>
    public Dock Align { get => align; set => Set(ref align, value); }

    /// <summary>Gives each arranged child its place in a rectangle of this size, measured from the lower left corner.</summary>
    internal abstract void Arrange(Vector2 size);

    /// <summary>The size that the children need, without the padding.</summary>
    private protected abstract Vector2 MeasureChildren(Vector2 room);

    Vector2 IMeasured.Measure(Vector2 room) => MeasureChildren(room - PaddingSize) + PaddingSize;

    /// <summary>The padding of opposite edges, added up.</summary>
    private protected Vector2 PaddingSize => new(padding.X + padding.Z, padding.Y + padding.W);

    /// <summary>The upper left corner of all children together, from the rectangle's upper left corner, y down.</summary>
    /// <param name="inner">The size of the rectangle without the padding.</param>
    /// <param name="block">The size of all children together.</param>
    private protected Vector2 BlockCorner(Vector2 inner, Vector2 block)
    {
        var part = Docks.Anchors(align).Pivot;
        return new Vector2(padding.X + (inner.X - block.X) * part.X, padding.Y + (inner.Y - block.Y) * (1 - part.Y));
    }

    /// <summary>Changes a field that the arrangement depends on.</summary>
    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        (Object?.Placement as Rect)?.ContentChanged();
    }

    internal override void OnAdded() => (Object.Placement as Rect)?.ContentChanged();

    /// <summary>
    /// Returns the next child that is arranged, and its index. Begin with index -1. Returns false after the last child. For
    /// loops that do not allocate.
    /// </summary>
    private protected bool Next(ref int index, out Rect child)
    {
        var children = Object.ChildList;
        while (++index < children.Count)
            if (children[index].Placement is Rect { IsArranged: true } found)
            {
                child = found;
                return true;
            }
        child = null!;
        return false;
    }
}
