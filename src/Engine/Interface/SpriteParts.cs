using System.Numerics;
using Engine.Drawing;

namespace Engine.Interface;

/// <summary>Draws sliced sprites and parts of sprites.</summary>
static class SpriteParts
{
    /// <summary>
    /// Fills a rectangle with a sliced sprite: the edges keep their size, the middle is stretched. With a fill below 1 the
    /// result is shorter, but still has both ends.
    /// </summary>
    public static void DrawSliced(DrawList list, Sprite sprite, Vector2 size, float scale, float fill, FillWay way, in Matrix3x2 corner, Color tint, Look look)
    {
        var from = Vector2.Zero;
        if (way is FillWay.Left or FillWay.Right) (from.X, size.X) = (way == FillWay.Left ? size.X * (1 - fill) : 0, size.X * fill);
        else if (way is FillWay.Up or FillWay.Down) (from.Y, size.Y) = (way == FillWay.Up ? size.Y * (1 - fill) : 0, size.Y * fill);

        var (slice, room) = (sprite.Slice, sprite.Room);
        Span<Slice> columns = stackalloc Slice[3], rows = stackalloc Slice[3];
        FindSlices(columns, scale, sprite.Size.X, slice.X, slice.Z, room.X, room.Z, size.X, sprite.TrimOffset.X, sprite.TrimSize.X);
        FindSlices(rows, scale, sprite.Size.Y, slice.Y, slice.W, room.Y, room.W, size.Y, sprite.TrimOffset.Y, sprite.TrimSize.Y);

        var uvSize = sprite.UvMax - sprite.UvMin;
        foreach (var row in rows)
            foreach (var column in columns)
                if (column.To > column.From && row.To > row.From)
                    list.AddQuad(sprite.Texture, from + new Vector2(column.From, row.From), from + new Vector2(column.To, row.To),
                        sprite.UvMin + uvSize * new Vector2(column.UvFrom, row.UvFrom), sprite.UvMin + uvSize * new Vector2(column.UvTo, row.UvTo),
                        corner, tint, look);
    }

    /// <summary>One of the three slices along an axis: where it is in the rectangle and in the texture.</summary>
    readonly record struct Slice(float From, float To, float UvFrom, float UvTo);

    /// <summary>
    /// Finds the first edge, the middle and the last edge along one axis. The edges shrink only if both no longer fit. A
    /// middle that is too long is cut: squeezing would blur it.
    /// </summary>
    /// <param name="parts">Receives the three slices.</param>
    /// <param name="scale">Canvas units in one drawing unit. The other lengths are in drawing units, except the target's.</param>
    /// <param name="first">Length of the first edge, which is not stretched; so is the last one.</param>
    /// <param name="firstRoom">How far the sprite extends beyond the target there, such as a shadow.</param>
    /// <param name="trimStart">Where the texture begins in the sprite, whose empty borders it lacks.</param>
    static void FindSlices(Span<Slice> parts, float scale, float spriteLength, float first, float last, float firstRoom, float lastRoom,
        float targetLength, float trimStart, float trimLength)
    {
        var edges = (first - firstRoom + last - lastRoom) * scale;
        if (edges > targetLength) scale *= Math.Max(0, targetLength) / edges;

        var (start, end) = (-firstRoom * scale, targetLength + lastRoom * scale);
        var (middle, middleEnd) = (start + first * scale, end - last * scale);
        var middleLength = Math.Min(spriteLength - last - first, Math.Max(0, middleEnd - middle) / scale);
        var trimEnd = trimStart + trimLength;

        parts[0] = new Slice(start + trimStart * scale, middle, 0, Uv(first));
        parts[1] = new Slice(middle, middleEnd, Uv(first), Uv(first + middleLength));
        parts[2] = new Slice(middleEnd, end - (spriteLength - trimEnd) * scale, Uv(spriteLength - last), 1);

        float Uv(float place) => Math.Clamp((place - trimStart) / trimLength, 0, 1);
    }

    /// <summary>Draws the first part of a sprite, up to a straight cut. The fill is a share from 0 to 1.</summary>
    public static void DrawPart(DrawList list, Sprite sprite, float fill, FillWay way, in Matrix3x2 placed, Color tint, Look look)
    {
        foreach (var part in sprite.Parts) DrawPart(list, part, fill, way, placed, tint, look);
        if (sprite.Parts.Length > 0) return;

        var room = sprite.Room;
        var min = new Vector2(room.X, room.Y);
        var max = sprite.Size - new Vector2(room.Z, room.W);
        var cut = Vector2.Lerp(min, max, way is FillWay.Left or FillWay.Up ? 1 - fill : fill);
        var (from, to) = way switch
        {
            FillWay.Right => (Vector2.Zero, sprite.Size with { X = cut.X }),
            FillWay.Left => (new Vector2(cut.X, 0), sprite.Size),
            FillWay.Down => (Vector2.Zero, sprite.Size with { Y = cut.Y }),
            _ => (new Vector2(0, cut.Y), sprite.Size),
        };
        from = Vector2.Max(from, sprite.TrimOffset);
        to = Vector2.Min(to, sprite.TrimOffset + sprite.TrimSize);
        if (to.X > from.X && to.Y > from.Y) list.AddQuad(sprite.Texture, from, to, Uv(sprite, from), Uv(sprite, to), placed, tint, look);
    }

    /// <summary>Draws the sector of a sprite that a clock hand has passed, starting at the top.</summary>
    public static void DrawSector(DrawList list, Sprite sprite, float fill, in Matrix3x2 placed, Color tint, Look look)
    {
        var half = sprite.TrimSize / 2;
        var middle = sprite.TrimOffset + half;
        var (rgba, effects) = (tint.Premultiplied(), look.Packed());

        var end = fill * 8;   // eighths of a turn: a corner of the square lies at each odd one
        for (var at = 0f; at < end;)
        {
            var next = Math.Min(end, MathF.Floor(at) + 1);
            var (a, b) = (middle + half * PointOnSquare(at), middle + half * PointOnSquare(next));
            var corners = list.AddQuad(sprite.Texture, !look.IsPlain);
            corners[0] = VertexAt(sprite, middle, placed, rgba, effects);
            corners[1] = VertexAt(sprite, a, placed, rgba, effects);
            corners[2] = corners[3] = VertexAt(sprite, b, placed, rgba, effects);
            at = next;
        }
    }

    /// <summary>The point on the edge of a square from -1 to 1, so many eighths of a turn clockwise from the top.</summary>
    static Vector2 PointOnSquare(float eighths)
    {
        var (sin, cos) = MathF.SinCos(eighths * MathF.PI / 4);
        return new Vector2(sin, -cos) / Math.Max(MathF.Abs(sin), MathF.Abs(cos));
    }

    static Vertex VertexAt(Sprite sprite, Vector2 point, in Matrix3x2 placed, uint color, uint look) =>
        new() { Position = Vector2.Transform(point, placed), Uv = Uv(sprite, point), Color = color, Look = look };

    /// <summary>The texture coordinates of a point of the sprite.</summary>
    static Vector2 Uv(Sprite sprite, Vector2 point) =>
        sprite.UvMin + (sprite.UvMax - sprite.UvMin) * (point - sprite.TrimOffset) / sprite.TrimSize;
}
