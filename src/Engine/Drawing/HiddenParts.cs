using System.Numerics;

namespace Engine.Drawing;

/// <summary>
/// Removes the hidden and the fully transparent parts of a picture, so that fewer pixels are drawn. Divides the window
/// into cells and goes from front to back; large quads are reduced to the cells in which they are visible. The result
/// looks the same, pixel for pixel.
/// </summary>
public sealed class HiddenParts
{
    const int Cell = 20;   // pixels
    const int SmallestCut = 6;   // cells; smaller quads are drawn whole or not at all

    /// <summary>In pixels or cells, without the right and lower edge.</summary>
    readonly record struct Area(int Left, int Top, int Right, int Bottom)
    {
        public bool IsEmpty => Left >= Right || Top >= Bottom;

        public Area Within(int left, int top, int right, int bottom) =>
            new(Math.Max(Left, left), Math.Max(Top, top), Math.Min(Right, right), Math.Min(Bottom, bottom));
    }

    /// <summary>What is drawn of a quad: all of it, or a range of <see cref="pieces"/>.</summary>
    readonly record struct Part(int First, int Count, bool IsWhole = false);

    static readonly Part whole = new(0, 0, IsWhole: true), nothing = new(0, 0);

    readonly List<Area> pieces = [];
    readonly DrawList seen = new();
    Part[] parts = [];
    bool[] covered = [], kept = [];
    int width, height, columns;

    public HiddenParts() => PaintMap.AreNeeded = true;

    /// <summary>Returns the same picture without its hidden parts. The next call reuses the list.</summary>
    public DrawList RemoveFrom(DrawList picture)
    {
        Begin(picture);
        var commands = picture.Commands;
        for (var i = commands.Length - 1; i >= 0; i--)
            for (var quad = commands[i].FirstQuad + commands[i].QuadCount - 1; quad >= commands[i].FirstQuad; quad--)
                parts[quad] = commands[i].Mask == MaskMode.Write ? whole : Look(commands[i], picture.Vertices.Slice(quad * 4, 4));

        seen.Begin(width, height);
        seen.Background = picture.Background;
        foreach (ref readonly var command in commands)
        {
            (seen.Mask, seen.Clip) = (command.Mask, command.Clip);
            for (var quad = command.FirstQuad; quad < command.FirstQuad + command.QuadCount; quad++)
            {
                var corners = picture.Vertices.Slice(quad * 4, 4);
                if (parts[quad].IsWhole) corners.CopyTo(seen.AddQuad(command.Texture, command.HasLook));
                for (var n = 0; n < parts[quad].Count; n++) Cut(corners, pieces[parts[quad].First + n], seen.AddQuad(command.Texture, command.HasLook));
            }
        }
        return seen;
    }

    void Begin(DrawList picture)
    {
        (width, height, columns) = (picture.Width, picture.Height, (picture.Width + Cell - 1) / Cell);
        var (cells, quads) = (columns * ((height + Cell - 1) / Cell), picture.Vertices.Length / 4);
        if (covered.Length < cells) (covered, kept) = (new bool[cells], new bool[cells]);
        if (parts.Length < quads) parts = new Part[quads * 2];
        Array.Clear(covered);
        pieces.Clear();
    }

    /// <summary>Decides what is drawn of a quad. Everything in front of it has been looked at before.</summary>
    Part Look(in DrawCommand command, ReadOnlySpan<Vertex> quad)
    {
        var (min, max) = (quad[0].Position, quad[0].Position);
        foreach (ref readonly var corner in quad) (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
        var area = new Area((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y), (int)MathF.Ceiling(max.X), (int)MathF.Ceiling(max.Y)).Within(0, 0, width, height);
        if (command.Clip is { Width: > 0 } clip) area = area.Within(clip.X, clip.Y, clip.X + clip.Width, clip.Y + clip.Height);
        if (area.IsEmpty) return nothing;

        var cells = new Area(area.Left / Cell, area.Top / Cell, (area.Right - 1) / Cell + 1, (area.Bottom - 1) / Cell + 1);
        var canCut = (cells.Right - cells.Left) * (cells.Bottom - cells.Top) >= SmallestCut && IsUpright(quad) && IsEven(quad);
        if (!canCut) return IsSeen(cells) ? whole : nothing;

        var isThere = command.Texture.IsHeld;   // otherwise it is drawn later
        var hides = isThere && quad[0].Color >> 24 == 255 && quad[0].Look == 0 && command.Mask == MaskMode.None;
        return Keep(cells, area, quad, command.Texture.Paint, hides) ? whole : Collect(cells);
    }

    internal static bool IsUpright(ReadOnlySpan<Vertex> quad) =>
        quad[0].Position.Y == quad[1].Position.Y && quad[0].Position.X == quad[3].Position.X
        && quad[2].Position == new Vector2(quad[1].Position.X, quad[3].Position.Y)
        && quad[0].Position.X < quad[2].Position.X && quad[0].Position.Y < quad[2].Position.Y;

    static bool IsEven(ReadOnlySpan<Vertex> quad) =>
        quad[0].Color == quad[1].Color && quad[0].Color == quad[2].Color && quad[0].Color == quad[3].Color;

    bool IsSeen(Area cells)
    {
        for (var row = cells.Top; row < cells.Bottom; row++)
            if (covered.AsSpan(row * columns + cells.Left, cells.Right - cells.Left).Contains(false)) return true;
        return false;
    }

    /// <summary>
    /// Marks the cells in which the quad is visible, and those that it covers. Returns true if it is visible in all its
    /// cells.
    /// </summary>
    bool Keep(Area cells, Area area, ReadOnlySpan<Vertex> quad, PaintMap? paint, bool hides)
    {
        var (min, max) = (quad[0].Position, quad[2].Position);
        var perPixel = (quad[2].Uv - quad[0].Uv) / (max - min);
        var isWhole = true;
        for (var row = cells.Top; row < cells.Bottom; row++)
            for (var column = cells.Left; column < cells.Right; column++)
            {
                ref var isCovered = ref covered[row * columns + column];
                var looks = Paint.Mixed;
                if (!isCovered && paint != null)
                {
                    var from = Vector2.Max(min, new Vector2(column, row) * Cell);
                    var to = Vector2.Min(max, new Vector2(column + 1, row + 1) * Cell);
                    looks = paint.At(quad[0].Uv + (from - min) * perPixel, quad[0].Uv + (to - min) * perPixel);
                }
                kept[row * columns + column] = !isCovered && looks != Paint.Clear;
                isWhole &= kept[row * columns + column];
                isCovered |= hides && looks == Paint.Solid && Fills(column, row, area, min, max);
            }
        return isWhole;
    }

    /// <summary>Returns true if the quad and its clipped area reach over the whole cell.</summary>
    bool Fills(int column, int row, Area area, Vector2 min, Vector2 max)
    {
        var (left, top) = (column * Cell, row * Cell);
        var (right, bottom) = (Math.Min(left + Cell, width), Math.Min(top + Cell, height));
        var fillsWidth = Math.Max(area.Left, min.X) <= left && Math.Min(area.Right, max.X) >= right;
        var fillsHeight = Math.Max(area.Top, min.Y) <= top && Math.Min(area.Bottom, max.Y) >= bottom;
        return fillsWidth && fillsHeight;
    }

    /// <summary>Joins the marked cells into few rectangles: neighbours in a row first, then equal rows below.</summary>
    Part Collect(Area cells)
    {
        var first = pieces.Count;
        for (var row = cells.Top; row < cells.Bottom; row++)
            for (var column = cells.Left; column < cells.Right; column++)
            {
                if (!kept[row * columns + column]) continue;
                var (right, bottom) = (column + 1, row + 1);
                while (right < cells.Right && kept[row * columns + right]) right++;
                while (bottom < cells.Bottom && IsSameRow(bottom, column, right, cells)) bottom++;
                for (var taken = row; taken < bottom; taken++) kept.AsSpan(taken * columns + column, right - column).Clear();
                pieces.Add(new Area(column * Cell, row * Cell, right * Cell, bottom * Cell));
                column = right;
            }
        return new Part(first, pieces.Count - first);
    }

    bool IsSameRow(int row, int left, int right, Area cells) =>
        !kept.AsSpan(row * columns + left, right - left).Contains(false)
        && (left == cells.Left || !kept[row * columns + left - 1]) && (right == cells.Right || !kept[row * columns + right]);

    static void Cut(ReadOnlySpan<Vertex> quad, Area piece, Span<Vertex> to)
    {
        var (min, max) = (quad[0].Position, quad[2].Position);
        var perPixel = (quad[2].Uv - quad[0].Uv) / (max - min);
        var from = Vector2.Max(min, new Vector2(piece.Left, piece.Top));
        var end = Vector2.Min(max, new Vector2(piece.Right, piece.Bottom));
        quad.CopyTo(to);
        (to[0].Position, to[1].Position, to[2].Position, to[3].Position) = (from, new Vector2(end.X, from.Y), end, new Vector2(from.X, end.Y));
        foreach (ref var corner in to) corner.Uv = quad[0].Uv + (corner.Position - min) * perPixel;
    }
}
