using System.Runtime.InteropServices;
using SkiaSharp;
using Svg.Skia;

namespace ContentBuilder.Art;

/// <summary>A rectangle of pixels from a drawing, with a gutter around it that separates it from its neighbours on the page.</summary>
/// <param name="X">Distance from the left edge of the rendered drawing, in pixels. Y is that from the upper edge.</param>
/// <param name="Pixels">Red, green, blue and alpha of each pixel, including the gutter.</param>
sealed record Raster(int X, int Y, int Width, int Height, byte[] Pixels)
{
    /// <summary>Pixels, wide enough that neighbours do not bleed in if the page is drawn at a quarter of its size.</summary>
    public const int Gutter = 4;

    /// <summary>Pixels with at most this alpha count as empty, such as the edge of a soft shadow.</summary>
    const byte HighestEmptyAlpha = 2;

    const int LayerColumns = 16;   // into which a wide backdrop is split

    public int FullWidth => Width + 2 * Gutter;   // with the gutter
    public int FullHeight => Height + 2 * Gutter;   // with the gutter

    /// <summary>Renders a drawing: usually to one rectangle, a wide backdrop to several, and an empty drawing to none.</summary>
    public static List<Raster> Render(Drawing drawing)
    {
        if (drawing.IsBitmap)
        {
            var format = new SKImageInfo((int)drawing.Size.X, (int)drawing.Size.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var bitmap = SKBitmap.Decode(drawing.Source, format);
            return [new View(bitmap, 0, 0).CutOut(0, 0, bitmap.Width, bitmap.Height, true, true)];
        }

        using var svg = new SKSvg();
        using var source = new MemoryStream(drawing.Source);
        var picture = svg.Load(source) ?? throw new InvalidDataException("the drawing cannot be rendered");
        return drawing.Cut == Cut.Pieces ? RenderPiece(picture, drawing.Scale) : RenderPicture(picture, drawing);
    }

    /// <summary>Renders a piece. Since it can be anywhere on its large sheet, a small picture is drawn first to find it.</summary>
    static List<Raster> RenderPiece(SKPicture picture, float scale)
    {
        const int Step = 8;
        const int Cells = 2 * DrawingFile.Reach / Step;
        using var small = Paint(picture, 1f / Step, 0, 0, Cells, Cells);
        if (Bounds(small, 0, 0, Cells, Cells, 0) is not { } found) return [];
        if (found.Left == 0 || found.Top == 0 || found.Right == Cells || found.Bottom == Cells)
            throw new InvalidDataException($"a piece extends more than {DrawingFile.Reach} units from its joint");

        var left = (int)MathF.Floor(Math.Max(found.Left - 1, 0) * Step * scale);
        var top = (int)MathF.Floor(Math.Max(found.Top - 1, 0) * Step * scale);
        var width = (int)MathF.Ceiling((found.Width + 2) * Step * scale);
        var height = (int)MathF.Ceiling((found.Height + 2) * Step * scale);
        using var bitmap = Paint(picture, scale, left, top, width, height);
        return Bounds(bitmap, 0, 0, width, height, HighestEmptyAlpha) is { } seen ? [new View(bitmap, left, top).CutOut(seen)] : [];
    }

    static List<Raster> RenderPicture(SKPicture picture, Drawing drawing)
    {
        var width = (int)MathF.Ceiling(drawing.Size.X * drawing.Scale);
        var height = (int)MathF.Ceiling(drawing.Size.Y * drawing.Scale);
        using var bitmap = Paint(picture, drawing.Scale, 0, 0, width, height);
        var view = new View(bitmap, 0, 0);
        return drawing.Cut switch
        {
            Cut.Layer => Columns(bitmap, view),
            Cut.Picture => Bounds(bitmap, 0, 0, width, height, HighestEmptyAlpha) is { } seen ? [view.CutOut(seen)] : [],
            _ => [view.CutOut(0, 0, width, height, drawing.Cut is Cut.Strip or Cut.Tile or Cut.Sky, drawing.Cut is Cut.Strip or Cut.Tile)],
        };
    }

    /// <summary>Splits a backdrop into columns without their empty parts, which need far fewer pixels.</summary>
    static List<Raster> Columns(SKBitmap bitmap, View view)
    {
        const int WorthSplitting = 40;   // empty rows of pixels
        var rasters = new List<Raster>();
        for (var column = 0; column < LayerColumns; column++)
        {
            var (left, right) = (bitmap.Width * column / LayerColumns, bitmap.Width * (column + 1) / LayerColumns);
            int top = -1, bottom = -1;
            for (var y = 0; y < bitmap.Height; y++)
            {
                if (Bounds(bitmap, left, y, right - left, 1, HighestEmptyAlpha) == null) continue;
                if (top >= 0 && y - bottom > WorthSplitting)
                {
                    rasters.Add(view.CutOut(left, top, right - left, bottom - top, true, false));
                    top = y;
                }
                if (top < 0) top = y;
                bottom = y + 1;
            }
            if (top >= 0) rasters.Add(view.CutOut(left, top, right - left, bottom - top, true, false));
        }
        return rasters;
    }

    /// <summary>Renders a part of a picture. Its position and size are in pixels of the scaled picture.</summary>
    static SKBitmap Paint(SKPicture picture, float scale, int left, int top, int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(Math.Max(width, 1), Math.Max(height, 1), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(-left, -top);
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
        return bitmap;
    }

    /// <summary>The part of an area that is not empty; null if the whole area is empty.</summary>
    static SKRectI? Bounds(SKBitmap bitmap, int left, int top, int width, int height, byte highestEmptyAlpha)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var found = new SKRectI(int.MaxValue, int.MaxValue, 0, 0);
        for (var y = top; y < top + height; y++)
        {
            var row = pixels.Slice(y * bitmap.Width + left, width);
            var first = 0;
            while (first < width && row[first] >> 24 <= highestEmptyAlpha) first++;
            if (first == width) continue;
            var last = width - 1;
            while (row[last] >> 24 <= highestEmptyAlpha) last--;
            found = new SKRectI(Math.Min(found.Left, left + first), Math.Min(found.Top, y), Math.Max(found.Right, left + last + 1), y + 1);
        }
        return found.Right == 0 ? null : found;
    }

    /// <summary>A rendered part of a drawing; left and top are its position in it.</summary>
    readonly struct View(SKBitmap bitmap, int left, int top)
    {
        /// <summary>Adds a pixel on each side, if there is one, so that edges stay smooth when the picture is rotated.</summary>
        public Raster CutOut(SKRectI seen)
        {
            var (x, y) = (Math.Max(seen.Left - 1, 0), Math.Max(seen.Top - 1, 0));
            return CutOut(x, y, Math.Min(seen.Right + 1, bitmap.Width) - x, Math.Min(seen.Bottom + 1, bitmap.Height) - y, false, false);
        }

        /// <summary>
        /// Fills the gutter with the neighbouring pixels: at the drawing's edge, with its last pixels or, if it repeats, with
        /// those of the opposite edge.
        /// </summary>
        public Raster CutOut(int x, int y, int width, int height, bool joinsSideways, bool joinsUpwards)
        {
            var source = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
            var raster = new Raster(left + x, top + y, width, height, new byte[(width + 2 * Gutter) * (height + 2 * Gutter) * 4]);
            var target = MemoryMarshal.Cast<byte, uint>(raster.Pixels.AsSpan());
            for (var row = 0; row < raster.FullHeight; row++)
            {
                var from = source.Slice(Inside(y + row - Gutter, bitmap.Height, joinsUpwards) * bitmap.Width, bitmap.Width);
                var to = target.Slice(row * raster.FullWidth, raster.FullWidth);
                from.Slice(x, width).CopyTo(to[Gutter..]);
                for (var i = 0; i < Gutter; i++)
                {
                    to[i] = from[Inside(x + i - Gutter, bitmap.Width, joinsSideways)];
                    to[Gutter + width + i] = from[Inside(x + width + i, bitmap.Width, joinsSideways)];
                }
            }
            return raster;
        }

        /// <summary>Replaces a position beyond an edge by the edge's, or by one at the opposite edge if the drawing repeats.</summary>
        static int Inside(int at, int length, bool joins) => joins ? (at + length) % length : Math.Clamp(at, 0, length - 1);
    }
}
