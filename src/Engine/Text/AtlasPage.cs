/*
 * Packs letters into rows of one texture and paints them later. TryAdd only reserves a place and
 * queues the outline; Paint, handed to the texture as the source of its pixels, draws the queue
 * into a kept buffer. Clear forgets rows and queue, and the buffer is erased at the next Paint. A
 * queued path belongs to the page, which disposes it after drawing or in Clear.
 */
using System.Numerics;
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Text;

/// <summary>A letter to be drawn into the atlas: its outline, the width of its stroke, and the place of its origin in its rectangle.</summary>
readonly record struct GlyphPaint(SKPath Path, float Stroke, float X, float Y, int Width, int Height);

/// <summary>One texture full of letters, in rows of similar height.</summary>
sealed class AtlasPage
{
    public const int Width = 2048;
    public const int Height = 1024;
    const int SolidSize = 4;
    const int RowStep = 4;   // heights are rounded up to this, so that rows are shared by more letters

    /// <summary>
    /// The middle of the white square, two pixels from its edges, so that smoothing between
    /// neighbouring pixels still finds only white.
    /// </summary>
    public static readonly Vector2 SolidUv = new(SolidSize / 2f / Width, SolidSize / 2f / Height);

    /// <summary>
    /// Used is the x at which the row's next letter begins.
    /// </summary>
    readonly record struct Row(int Top, int Height, int Used);

    readonly List<Row> rows = [];
    readonly List<(GlyphPaint Paint, int Left, int Top)> waiting = [];
    byte[]? pixels;
    bool dirty;

    public AtlasPage()
    {
        // Must exist before Clear, which reports changed rows to it.
        Texture = new Texture("letters", Width, Height, () => new Pixels(Paint())) { IsWhite = true };
        Clear();
    }

    public Texture Texture { get; }

    public void Clear()
    {
        foreach (var (paint, _, _) in waiting) paint.Path.Dispose();
        waiting.Clear();
        rows.Clear();
        // Keeps the white square's place reserved, and ensures that TryAdd finds a last row to
        // build below.
        rows.Add(new Row(0, SolidSize, SolidSize));
        dirty = true;
        Texture.RowsChanged(0, Height);
    }

    /// <summary>
    /// On false nothing has changed and the path stays with the caller, who can try another page.
    /// The width must not exceed the page's, since a new row is not tested for it.
    /// </summary>
    public bool TryAdd(in GlyphPaint paint, out Vector2 place)
    {
        place = default;
        // Rounds up: 21 becomes 24, and 24 stays 24.
        var height = (paint.Height + RowStep - 1) / RowStep * RowStep;
        var found = FindRow(height, paint.Width);
        if (found < 0)
        {
            var top = rows[^1].Top + rows[^1].Height;
            if (top + height > Height) return false;
            rows.Add(new Row(top, height, 0));
            found = rows.Count - 1;
        }

        var row = rows[found];
        rows[found] = row with { Used = row.Used + paint.Width };
        waiting.Add((paint, row.Used, row.Top));
        Texture.RowsChanged(row.Top, row.Top + height);
        place = new Vector2(row.Used, row.Top);
        return true;
    }

    int FindRow(int height, int width)
    {
        for (var i = rows.Count - 1; i >= 0; i--)
            if (rows[i].Height == height && rows[i].Used + width <= Width) return i;
        return -1;
    }

    unsafe byte[] Paint()
    {
        pixels ??= GC.AllocateArray<byte>(Width * Height, pinned: true);
        if (!dirty && waiting.Count == 0) return pixels;

        fixed (byte* memory = pixels)
        {
            var info = new SKImageInfo(Width, Height, SKColorType.Alpha8, SKAlphaType.Premul);
            // One byte per pixel, so a row takes Width bytes. Skia draws straight into the array,
            // which must stay fixed until the surface is disposed.
            using var surface = SKSurface.Create(info, (nint)memory, Width);
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
            var canvas = surface.Canvas;
            if (dirty)
            {
                canvas.Clear();
                // Drawn before the letters, while the paint still has its default fill style.
                canvas.DrawRect(0, 0, SolidSize, SolidSize, paint);
                dirty = false;
            }
            foreach (var (glyph, left, top) in waiting)
            {
                canvas.Save();
                // Keeps strokes and soft edges out of neighbouring letters. Restore undoes both
                // this and the shift.
                canvas.ClipRect(SKRect.Create(left, top, glyph.Width, glyph.Height));
                // Puts the outline's origin at its place inside the rectangle: with left 100 and X
                // 2.25 it lands at 102.25.
                canvas.Translate(left + glyph.X, top + glyph.Y);
                paint.Style = glyph.Stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
                paint.StrokeWidth = glyph.Stroke;
                canvas.DrawPath(glyph.Path, paint);
                canvas.Restore();
                glyph.Path.Dispose();
            }
            waiting.Clear();
        }
        return pixels;
    }
}
