using System.Numerics;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>
/// Common anchors and pivots by name. Fill follows the parent's size; FillLeft and the like lie along that edge of the parent
/// and follow only its length.
/// </summary>
public enum Dock
{
    Centre, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight,
    Fill, FillLeft, FillRight, FillTop, FillBottom,
}

/// <summary>The axes on which a rectangle takes the size of its content.</summary>
[Flags]
public enum Fit { None, Width, Height, Both }

/// <summary>
/// An object's rectangle in the interface, in canvas units, y up. Its anchors are two points given as parts of the parent's
/// size; its position is measured from there to its pivot. All values can be read at any time, also while hidden: reading
/// updates them if necessary. An object without a rectangle counts as one that fills its parent.
/// </summary>
public sealed class Rect : Placement
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    Vector2 at;   // from the anchors to the pivot
    Vector2 sizeDelta;   // the size without the distance between the anchors
    Vector2 size;   // the whole size, computed by Place
    Vector2 anchorPosition;   // from the parent's pivot to the point from which "at" is measured, computed by Place
    Vector2 slotMin, slotSize;   // assigned by the parent's row, column or grid
    bool isUpToDate, hasArrangedChildren;   // false after any change that may matter
    bool hasSlot;   // whether the parent's row, column or grid determines size and position
    bool isFree;
    Dock dock;   // the last preset; anchors and pivot may have been changed since
    Fit fit;
    float grow;

    // Properties derived from others come first: copying an object sets members in this order, so the plain ones win.

    /// <summary>Sets anchors and pivot. On an axis that follows the parent's size it fills the parent, until it gets a margin.</summary>
    public Dock Dock
    {
        get => dock;
        set
        {
            dock = value;
            (anchorMin, anchorMax, pivot) = Docks.Anchors(value);
            if (anchorMin.X != anchorMax.X) at.X = sizeDelta.X = 0;
            if (anchorMin.Y != anchorMax.Y) at.Y = sizeDelta.Y = 0;
            Changed();
        }
    }

    /// <summary>The resulting size. Setting it keeps anchors and pivot.</summary>
    public Vector2 Size
    {
        get
        {
            Place();
            return size;
        }
        set => SizeDelta = value - AnchorSpan;
    }

    public float Width
    {
        get => Size.X;
        set => SizeDelta = sizeDelta with { X = value - AnchorSpan.X };
    }

    public float Height
    {
        get => Size.Y;
        set => SizeDelta = sizeDelta with { Y = value - AnchorSpan.Y };
    }

    /// <summary>
    /// Distance from the anchors inwards to its edges: left, top, right, bottom. On an axis where it has its own size it keeps
    /// that size, and the margin is the distance from the side to which it is docked.
    /// </summary>
    public Vector4 Margin
    {
        get => new(OffsetMin.X, -OffsetMax.Y, -OffsetMax.X, OffsetMin.Y);
        set
        {
            (at.X, sizeDelta.X) = WithMargin(anchorMin.X, anchorMax.X, pivot.X, sizeDelta.X, value.X, value.Z);
            (at.Y, sizeDelta.Y) = WithMargin(anchorMin.Y, anchorMax.Y, pivot.Y, sizeDelta.Y, value.W, value.Y);
            Changed();
        }
    }

    /// <summary>Returns position and own size on one axis with these margins.</summary>
    static (float At, float Delta) WithMargin(float anchorMin, float anchorMax, float pivot, float ownSize, float nearMargin, float farMargin) =>
        anchorMin == anchorMax ? (nearMargin * (1 - pivot) - farMargin * pivot, ownSize)
            : (nearMargin - (nearMargin + farMargin) * pivot, -nearMargin - farMargin);

    /// <summary>The lower left anchor, from 0,0 to 1,1 in the parent.</summary>
    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }

    /// <summary>The upper right anchor, from 0,0 to 1,1 in the parent.</summary>
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>The point that is positioned, and about which the object turns and scales, as a part of its size.</summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>The own size, to which the distance between the anchors is added.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>From the anchors to the pivot. Has no effect while a row, column or grid arranges this rectangle.</summary>
    public override Vector2 At
    {
        get => at;
        set
        {
            if (at == value) return;
            at = value;
            if (isUpToDate && !hasSlot) Object.Put(anchorPosition + at);
        }
    }

    /// <summary>Takes the size of its content: a text, a picture, a row of children.</summary>
    public Fit Fit { get => fit; set => Set(ref fit, value); }

    /// <summary>Weight with which this rectangle shares the space left over in a row or column; 0 keeps its own size.</summary>
    public float Grow { get => grow; set => Set(ref grow, value); }

    /// <summary>Rows, columns and grids do not arrange this rectangle.</summary>
    public bool Free { get => isFree; set => Set(ref isFree, value); }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    [NotAuthored]
    public Vector2 OffsetMin
    {
        get => at - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    [NotAuthored]
    public Vector2 OffsetMax
    {
        get => at + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    // Corners and points in its own space, whose origin is the pivot

    /// <summary>The lower left corner, measured from the pivot.</summary>
    public Vector2 Min => -pivot * Size;

    /// <summary>The upper right corner, measured from the pivot.</summary>
    public Vector2 Max => (Vector2.One - pivot) * Size;

    /// <summary>The middle, measured from the pivot.</summary>
    public Vector2 Centre => (new Vector2(0.5f) - pivot) * Size;

    /// <summary>Whether a point, measured from the pivot, is inside. The edges count.</summary>
    public bool Contains(Vector2 local)
    {
        var (min, max) = (Min, Max);
        return local.X >= min.X && local.Y >= min.Y && local.X <= max.X && local.Y <= max.Y;
    }

    /// <summary>The point in its own space that is seen at a window pixel.</summary>
    public Vector2 FromWindow(Vector2 pixel) =>
        Owner<Canvas>() is { } canvas ? Object.ToLocal(canvas.FromWindow(pixel)) : Vector2.Zero;

    /// <summary>Window pixel of a point in its own space.</summary>
    public Vector2 ToWindow(Vector2 local) =>
        Owner<Canvas>() is { } canvas ? Vector2.Transform(Object.ToWorld(local), canvas.ToWindow) : Vector2.Zero;

    // Computing size and position

    internal override void Place()
    {
        if (isUpToDate) return;
        var (parentSize, parentPivot) = ParentArea(Object);
        if (IsArranged && Object.Parent?.Placement is Rect parent && parent.Layout is { } layout) parent.ArrangeChildren(layout);
        else hasSlot = false;

        if (hasSlot)
        {
            size = slotSize;
            anchorPosition = slotMin + size * pivot - parentSize * parentPivot;
        }
        else
        {
            size = Object.Get<Canvas>() is null ? parentSize * (anchorMax - anchorMin) + sizeDelta : parentSize;
            if (fit != Fit.None) size = FitContent(size, size);
            anchorPosition = parentSize * (anchorMin + (anchorMax - anchorMin) * pivot - parentPivot);
        }
        isUpToDate = true;
        Object.Put(hasSlot ? anchorPosition : anchorPosition + at);
    }

    /// <summary>Arranges the children, unless nothing has changed since the last time.</summary>
    void ArrangeChildren(Layout layout)
    {
        if (hasArrangedChildren) return;
        hasArrangedChildren = true;
        layout.Arrange(size);
    }

    /// <summary>The size that this rectangle needs in a row, column or grid with that much room.</summary>
    internal Vector2 PreferredSize(Vector2 room) => fit == Fit.None ? sizeDelta : FitContent(sizeDelta, room);

    /// <summary>Whether the parent's row, column or grid places this rectangle.</summary>
    internal bool IsArranged => Object.Shown && !isFree;

    /// <summary>Called by the parent's row, column or grid with the place that it has computed for this rectangle.</summary>
    internal void SetSlot(Vector2 min, Vector2 slot) => (slotMin, slotSize, hasSlot) = (min, slot, true);

    /// <summary>Whether the height (in a column) or the width (in a row) follows from the content.</summary>
    internal bool FitsAlong(bool column) => fit.HasFlag(column ? Fit.Height : Fit.Width);

    /// <summary>Called when a text, picture or row on the same object may need another size.</summary>
    internal void ContentChanged()
    {
        if (fit != Fit.None || Layout is not null) Changed();
    }

    /// <summary>The row, column or grid that arranges the children; null if there is none or it is off.</summary>
    Layout? Layout => Object.Get<Layout>() is { IsOn: true } layout ? layout : null;

    /// <summary>The distance between the two anchors, in canvas units.</summary>
    Vector2 AnchorSpan => anchorMin == anchorMax ? Vector2.Zero : ParentArea(Object).Size * (anchorMax - anchorMin);

    /// <summary>The own size, with the size of the content on each axis that fits it.</summary>
    Vector2 FitContent(Vector2 ownSize, Vector2 room)
    {
        if (fit.HasFlag(Fit.Width)) room.X = float.PositiveInfinity;
        if (fit.HasFlag(Fit.Height)) room.Y = float.PositiveInfinity;
        var content = Vector2.Zero;
        foreach (var component in Object.ComponentList)
            if (component is IMeasured { } measured && component.IsOn) content = Vector2.Max(content, measured.Measure(room));
        return new Vector2(fit.HasFlag(Fit.Width) ? content.X : ownSize.X, fit.HasFlag(Fit.Height) ? content.Y : ownSize.Y);
    }

    /// <summary>Size and pivot of the nearest rectangle or canvas above an object, or of the object's own canvas.</summary>
    static (Vector2 Size, Vector2 Pivot) ParentArea(GameObject from)
    {
        if (from.Get<Canvas>() is not null) return (Canvas.Size, new Vector2(0.5f));
        for (var parent = from.Parent; parent is not null; parent = parent.Parent)
            if (parent.Placement is Rect rect) return (rect.Size, rect.pivot);
            else if (parent.Get<Canvas>() is not null) return (Canvas.Size, new Vector2(0.5f));
        return default;
    }

    // Noticing changes

    internal override void OnAdded()
    {
        Object.PlaceChanged();
        InvalidateChildren();
        Changed();
    }

    internal override void MoveTo(Vector2 localPosition)
    {
        Place();
        if (hasSlot) Object.Put(localPosition);
        else At = localPosition - anchorPosition;
    }

    internal override void OuterChanged() => Invalidate();

    internal override void ChildrenChanged()
    {
        if (Layout is not null) Changed();
    }

    /// <summary>Changes a field that the size or position depends on.</summary>
    void Set<T>(ref T field, T value) where T : struct
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Changed();
    }

    void SetOffsets(Vector2 min, Vector2 max)
    {
        sizeDelta = max - min;
        at = min + sizeDelta * pivot;
        Changed();
    }

    /// <summary>Invalidates this rectangle, and its parent if that depends on it.</summary>
    void Changed()
    {
        Invalidate();
        if (Object.Parent?.Placement is Rect parent && (parent.fit != Fit.None || parent.Layout is not null)) parent.Changed();
    }

    // Computing a rectangle computes all its ancestors first, so below an outdated one all are outdated already.
    void Invalidate()
    {
        if (!isUpToDate) return;
        isUpToDate = hasArrangedChildren = false;
        Object.PlaceChanged();
        InvalidateChildren();
    }

    void InvalidateChildren()
    {
        foreach (var child in Object.ChildList) child.OuterChanged();
    }
}
