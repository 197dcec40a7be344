using System.Numerics;

namespace Engine.Interface;

/// <summary>Arranges children from left to right.</summary>
public sealed class Row : Line
{
    private protected override bool IsColumn => false;
}

/// <summary>Arranges children from top to bottom.</summary>
public sealed class Column : Line
{
    private protected override bool IsColumn => true;
}

/// <summary>
/// Base of rows and columns: arranges children one after the other. Those that grow share the space left over. If there is
/// too little, those that fit their content shrink, so that a long translation does not stick out.
/// </summary>
public abstract class Line : Layout
{
    bool stretches;

    /// <summary>Children take the full height of a row, or the full width of a column.</summary>
    public bool Stretches { get => stretches; set => Set(ref stretches, value); }

    private protected abstract bool IsColumn { get; }

    internal override void Arrange(Vector2 outer)
    {
        var inner = outer - PaddingSize;
        var block = MeasureChildren(inner);
        var (shares, flexible) = (0f, 0f);   // the sum of all Grow, and the length of the children that can shrink
        for (var i = -1; Next(ref i, out var child);)
        {
            shares += child.Grow;
            if (child.FitsAlong(IsColumn)) flexible += Along(PreferredSize(child, inner));
        }
        var left = Along(inner) - Along(block);
        var grows = left > 0 && shares > 0;
        var shrinks = left < 0 && flexible > 0;
        if (grows || shrinks) block = IsColumn ? block with { Y = inner.Y } : block with { X = inner.X };

        var align = Docks.Anchors(Align).Pivot;
        var pen = BlockCorner(inner, block);
        for (var i = -1; Next(ref i, out var child);)
        {
            var size = PreferredSize(child, inner);
            var more = 0f;
            if (grows) more = left * child.Grow / shares;
            else if (shrinks && child.FitsAlong(IsColumn)) more = Math.Max(left * Along(size) / flexible, -Along(size));
            if (IsColumn) size.Y += more;
            else size.X += more;
            if (stretches && IsColumn) size.X = inner.X;
            else if (stretches) size.Y = inner.Y;

            var corner = IsColumn
                ? new Vector2(Padding.X + (inner.X - size.X) * align.X, pen.Y)
                : new Vector2(pen.X, Padding.Y + (inner.Y - size.Y) * (1 - align.Y));
            child.SetSlot(new Vector2(corner.X, outer.Y - corner.Y - size.Y), size);
            pen += size + Spacing;
        }
    }

    private protected override Vector2 MeasureChildren(Vector2 room)
    {
        var (along, across) = (0f, 0f);
        var isFirst = true;
        for (var i = -1; Next(ref i, out var child);)
        {
            var size = PreferredSize(child, room);
            along += Along(size) + (isFirst ? 0 : Along(Spacing));
            across = Math.Max(across, IsColumn ? size.X : size.Y);
            isFirst = false;
        }
        return IsColumn ? new Vector2(across, along) : new Vector2(along, across);
    }

    Vector2 PreferredSize(Rect child, Vector2 room) => child.PreferredSize(stretches ? room : child.SizeDelta);

    /// <summary>The width in a row, the height in a column.</summary>
    float Along(Vector2 size) => IsColumn ? size.Y : size.X;
}
