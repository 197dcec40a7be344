/*
 * Halves a texture level by level within one buffer: Fill goes through the levels, Shrink makes
 * one row from two, and Mean blends four pixels. Each level is computed from the one just written,
 * so they must be made in order. The buffer must already hold the full-size pixels at its start.
 */
using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>Computes a texture's mipmaps, which follow its pixels. Each pixel is the mean of four.</summary>
static class Mipmaps
{
    public static void Fill(Span<byte> bytes, int width, int height, int levels)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bytes);
        for (var level = 1; level < levels; level++)
        {
            var (w, h) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
            var smaller = pixels[(width * height)..];
            for (var y = 0; y < h; y++)
            {
                // The limit matters only at height 1, where both slices are row 0. Of 5 rows, the
                // last is left out.
                var upper = pixels.Slice(Math.Min(2 * y, height - 1) * width, width);
                var lower = pixels.Slice(Math.Min(2 * y + 1, height - 1) * width, width);
                Shrink(upper, lower, smaller.Slice(y * w, w));
            }
            pixels = smaller;
            (width, height) = (w, h);
        }
    }

    static void Shrink(ReadOnlySpan<uint> upper, ReadOnlySpan<uint> lower, Span<uint> smaller)
    {
        if (upper.Length == 1)
        {
            smaller[0] = Mean(upper[0], upper[0], lower[0], lower[0]);
            return;
        }
        for (var x = 0; x < smaller.Length; x++)
        {
            var (a, b, c, d) = (upper[2 * x], upper[2 * x + 1], lower[2 * x], lower[2 * x + 1]);
            smaller[x] = (a | b | c | d) == 0 ? 0 : Mean(a, b, c, d);
        }
    }

    /// <summary>Adds two colour channels at a time, each with 8 free bits above it for the sum.</summary>
    static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint Parts = 0x00FF00FF;
        // Rounds to the nearest value: 1 + 1 + 0 + 0 gives (2 + 2) >> 2 = 1. The largest sum,
        // 1022, needs 10 bits.
        const uint Half = 0x00020002;
        var even = (a & Parts) + (b & Parts) + (c & Parts) + (d & Parts) + Half >> 2 & Parts;
        var odd = (a >> 8 & Parts) + (b >> 8 & Parts) + (c >> 8 & Parts) + (d >> 8 & Parts) + Half >> 2 & Parts;
        return even | odd << 8;
    }
}
