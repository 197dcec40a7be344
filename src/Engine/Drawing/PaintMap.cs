using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Drawing;

public enum Paint : byte { Mixed, Solid, Clear }

/// <summary>Tells which parts of a texture are fully opaque and which fully transparent. Computed once, when its pixels are read.</summary>
public sealed class PaintMap
{
    /// <summary>True if paint maps are used; otherwise textures do not compute them.</summary>
    public static bool AreNeeded { get; set; }

    const int Tile = 8;   // pixels
    const int Blur = 2;   // neighbours that filtering and mipmaps blend in

    readonly int width, height, columns, rows;
    readonly bool repeats;

    /// <summary>
    /// How many tiles of that kind lie above and to the left of each corner. Counting them in any rectangle takes four
    /// look-ups.
    /// </summary>
    readonly int[] solid, clear;

    public PaintMap(ReadOnlySpan<byte> pixels, int width, int height, bool repeats)
    {
        (this.width, this.height, this.repeats) = (width, height, repeats);
        (columns, rows) = ((width + Tile - 1) / Tile, (height + Tile - 1) / Tile);
        var (least, most) = (new byte[columns * rows], new byte[columns * rows]);
        Array.Fill(least, (byte)255);
        for (var y = 0; y < height; y++)
        {
            var row = MemoryMarshal.Cast<byte, uint>(pixels.Slice(y * width * 4, width * 4));
            for (var column = 0; column < columns; column++)
            {
                var (all, any) = (uint.MaxValue, 0u);
                foreach (var pixel in row.Slice(column * Tile, Math.Min(Tile, width - column * Tile))) (all, any) = (all & pixel, any | pixel);
                var tile = y / Tile * columns + column;
                least[tile] &= (byte)(all >> 24);
                most[tile] |= (byte)(any >> 24);
            }
        }
        (solid, clear) = (SumsOf(least, 255), SumsOf(most, 0));
    }

    int[] SumsOf(byte[] tiles, byte wanted)
    {
        var sums = new int[(columns + 1) * (rows + 1)];
        for (var row = 0; row < rows; row++)
            for (var (column, inRow) = (0, 0); column < columns; column++)
            {
                if (tiles[row * columns + column] == wanted) inRow++;
                sums[(row + 1) * (columns + 1) + column + 1] = sums[row * (columns + 1) + column + 1] + inRow;
            }
        return sums;
    }

    /// <summary>What a rectangle of the texture contains. Corners are 0..1.</summary>
    public Paint At(Vector2 from, Vector2 to)
    {
        if (from.X > to.X || from.Y > to.Y) return Paint.Mixed;   // mirrored
        var (left, top) = ((int)MathF.Floor(from.X * width) - Blur, (int)MathF.Floor(from.Y * height) - Blur);
        var (right, bottom) = ((int)MathF.Ceiling(to.X * width) + Blur, (int)MathF.Ceiling(to.Y * height) + Blur);
        if (repeats && (left < 0 || top < 0 || right > width || bottom > height)) (left, top, right, bottom) = (0, 0, width, height);
        var (c0, r0) = (Math.Clamp(left, 0, width - 1) / Tile, Math.Clamp(top, 0, height - 1) / Tile);
        var (c1, r1) = (Math.Clamp(right - 1, 0, width - 1) / Tile + 1, Math.Clamp(bottom - 1, 0, height - 1) / Tile + 1);
        var all = (c1 - c0) * (r1 - r0);
        return Count(solid) == all ? Paint.Solid : Count(clear) == all ? Paint.Clear : Paint.Mixed;

        int Count(int[] sums) => sums[r1 * (columns + 1) + c1] - sums[r0 * (columns + 1) + c1] - sums[r1 * (columns + 1) + c0] + sums[r0 * (columns + 1) + c0];
    }
}
