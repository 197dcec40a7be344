using System.Numerics;
using Engine.Drawing;

namespace Engine.Interface;

/// <summary>Adds parts of a drawing: stretched between its edges, cut along a line or round its middle.</summary>
static class ImagePatches
{
    /// <summary>
    /// Fills a rectangle while the drawing's edges keep their size. A part of it is a shorter piece with both its ends,
    /// as if cut from paper.
    /// </summary>
    public static void Put(DrawList list, Sprite sprite, Vector2 size, float fill, FillWay way, in Matrix3x2 corner, Color tint, Look look)
    {
        var from = Vector2.Zero;
        if (way is FillWay.Left or FillWay.Right) (from.X, size.X) = (way == FillWay.Left ? size.X * (1 - fill) : 0, size.X * fill);
        else if (way is FillWay.Up or FillWay.Down) (from.Y, size.Y) = (way == FillWay.Up ? size.Y * (1 - fill) : 0, size.Y * fill);

        var (slice, room) = (sprite.Slice, sprite.Room);
        Span<float> x = stackalloc float[4], y = stackalloc float[4], u = stackalloc float[4], v = stackalloc float[4];
        Stretch(x, u, sprite.Size.X, slice.X, slice.Z, room.X, room.Z, size.X, sprite.TrimOffset.X, sprite.TrimSize.X);
        Stretch(y, v, sprite.Size.Y, slice.Y, slice.W, room.Y, room.W, size.Y, sprite.TrimOffset.Y, sprite.TrimSize.Y);

        var uvSize = sprite.UvMax - sprite.UvMin;
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                if (x[column + 1] > x[column] && y[row + 1] > y[row])
                    list.AddQuad(sprite.Texture,
                        from + new Vector2(x[column], y[row]), from + new Vector2(x[column + 1], y[row + 1]),
                        sprite.UvMin + uvSize * new Vector2(u[column], v[row]), sprite.UvMin + uvSize * new Vector2(u[column + 1], v[row + 1]),
                        corner, tint, look);
    }

    /// <summary>
    /// The four cuts along one axis: where they lie in the rectangle and in the packed picture. Edges become narrower
    /// only where both no longer fit.
    /// </summary>
    static void Stretch(Span<float> places, Span<float> parts, float whole, float first, float last, float roomFirst, float roomLast,
        float length, float trimStart, float trimLength)
    {
        var scale = Image.Scale;
        var edges = (first - roomFirst + last - roomLast) * scale;
        if (edges > length) scale *= Math.Max(0, length) / edges;

        var (start, end) = (-roomFirst * scale, length + roomLast * scale);
        var (trimEnd, lastCut) = (trimStart + trimLength, whole - last);
        Span<float> cuts = [trimStart, Math.Clamp(first, trimStart, trimEnd), Math.Clamp(lastCut, trimStart, trimEnd), trimEnd];
        for (var i = 0; i < 4; i++)
        {
            places[i] = cuts[i] <= first ? start + cuts[i] * scale
                : cuts[i] >= lastCut ? end - (whole - cuts[i]) * scale
                : start + first * scale + (cuts[i] - first) / (lastCut - first) * (end - start - (first + last) * scale);
            parts[i] = (cuts[i] - trimStart) / trimLength;
        }
    }

    /// <summary>The part of a drawing on one side of a straight cut.</summary>
    public static void PutPart(DrawList list, Sprite sprite, float fill, FillWay way, in Matrix3x2 placed, Color tint, Look look)
    {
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

    /// <summary>The part of a drawing that a clock's hand has passed, starting at the top.</summary>
    public static void PutSector(DrawList list, Sprite sprite, float fill, in Matrix3x2 placed, Color tint, Look look)
    {
        var half = sprite.TrimSize / 2;
        var middle = sprite.TrimOffset + half;
        var (rgba, effects) = (tint.Premultiplied(), look.Packed());

        var end = fill * 8;   // eighths of a turn: a corner of the square lies at each odd one
        for (var at = 0f; at < end;)
        {
            var next = Math.Min(end, MathF.Floor(at) + 1);
            var (a, b) = (middle + half * OnSquare(at), middle + half * OnSquare(next));
            var corners = list.AddQuad(sprite.Texture, !look.IsPlain);
            corners[0] = Corner(sprite, middle, placed, rgba, effects);
            corners[1] = Corner(sprite, a, placed, rgba, effects);
            corners[2] = corners[3] = Corner(sprite, b, placed, rgba, effects);
            at = next;
        }
    }

    static Vector2 OnSquare(float eighths)
    {
        var (sin, cos) = MathF.SinCos(eighths * MathF.PI / 4);
        return new Vector2(sin, -cos) / Math.Max(MathF.Abs(sin), MathF.Abs(cos));
    }

    static Vertex Corner(Sprite sprite, Vector2 point, in Matrix3x2 placed, uint color, uint look) =>
        new() { Position = Vector2.Transform(point, placed), Uv = Uv(sprite, point), Color = color, Look = look };

    static Vector2 Uv(Sprite sprite, Vector2 point) =>
        sprite.UvMin + (sprite.UvMax - sprite.UvMin) * (point - sprite.TrimOffset) / sprite.TrimSize;
}
