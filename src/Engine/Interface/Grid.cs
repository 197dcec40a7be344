using System.Numerics;

namespace Engine.Interface;

/// <summary>Arranges children in cells of one size, line by line from the upper left.</summary>
public sealed class Grid : Layout
{
    Vector2 cell = new(132);
    int columns;

    /// <summary>The size of every cell, whatever size the children have.</summary>
    public Vector2 Cell { get => cell; set => Set(ref cell, value); }

    /// <summary>Cells in a line; 0 for as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    internal override void Arrange(Vector2 size)
    {
        var inner = size - PaddingSize;
        var perLine = CellsPerLine(inner.X);
        var start = BlockCorner(inner, MeasureChildren(inner));
        var place = 0;
        for (var i = -1; Next(ref i, out var child); place++)
        {
            var corner = start + (cell + Spacing) * new Vector2(place % perLine, place / perLine);
            child.SetSlot(new Vector2(corner.X, size.Y - corner.Y - cell.Y), cell);
        }
    }

    private protected override Vector2 MeasureChildren(Vector2 room)
    {
        var count = 0;
        for (var i = -1; Next(ref i, out _);) count++;
        if (count == 0) return Vector2.Zero;

        var perLine = Math.Min(count, CellsPerLine(room.X));
        var lines = (count + perLine - 1) / perLine;
        return new Vector2(perLine, lines) * (cell + Spacing) - Spacing;
    }

    /// <summary>How many cells a line of this width has, even if there are fewer children.</summary>
    int CellsPerLine(float width)
    {
        if (columns > 0) return columns;
        if (float.IsInfinity(width)) return int.MaxValue;
        return Math.Max(1, (int)((width + Spacing.X + 0.01f) / (cell.X + Spacing.X)));
    }
}
