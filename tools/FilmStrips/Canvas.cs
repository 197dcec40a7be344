/*
 * Paints the quads of a list in their order, so later ones cover earlier ones. Each takes four
 * vertices, from which a transform is derived that lays a rectangle of the texture onto the
 * canvas.
 */
using Engine.Drawing;
using SkiaSharp;

namespace FilmStrips;

/// <summary>Draws a list of quads to a picture in memory, like the graphics card.</summary>
sealed class Canvas(SKCanvas canvas)
{
    /// <summary>
    /// Shared by all canvases, so a texture is read once and later changes to its pixels do not
    /// show.
    /// </summary>
    static readonly Dictionary<Texture, SKImage> images = [];

    public void Paint(DrawList list)
    {
        using var paint = new SKPaint();
        foreach (var command in list.Commands)
        {
            var image = ImageOf(command.Texture);
            for (var quad = command.FirstQuad; quad < command.FirstQuad + command.QuadCount; quad++)
                Paint(image, list.Vertices.Slice(quad * 4, 4), paint);
        }
    }

    void Paint(SKImage image, ReadOnlySpan<Vertex> corners, SKPaint paint)
    {
        var (from, to) = (corners[0], corners[2]);
        var source = new SKRect(from.Uv.X * image.Width, from.Uv.Y * image.Height, to.Uv.X * image.Width, to.Uv.Y * image.Height);
        // Also keeps the divisions below from dividing by zero.
        if (source.Width <= 0 || source.Height <= 0) return;

        // Canvas distance per texture pixel: a source 50 wide whose corner 1 lies 100 to the right
        // gives (2, 0).
        var across = (corners[1].Position - from.Position) / source.Width;
        var down = (corners[3].Position - from.Position) / source.Height;
        canvas.Save();
        // Added to the caller's transform, hence Save and Restore around it.
        canvas.Concat(new SKMatrix(across.X, down.X, from.Position.X, across.Y, down.Y, from.Position.Y, 0, 0, 1));
        canvas.DrawImage(image, source, new SKRect(0, 0, source.Width, source.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        canvas.Restore();
    }

    static SKImage ImageOf(Texture texture)
    {
        if (images.TryGetValue(texture, out var known)) return known;
        var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        return images[texture] = SKImage.FromPixelCopy(info, texture.ReadPixels().AsSpan(0, info.BytesSize).ToArray());
    }
}
