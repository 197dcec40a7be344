using Engine;
using SkiaSharp;

namespace Desktop.Drawing;

/// <summary>Reads PNG files that are part of the program, and writes pictures of the window.</summary>
static unsafe class Picture
{
    public static SKBitmap Read(string name, SKColorType colours)
    {
        using var stream = typeof(Picture).Assembly.GetManifestResourceStream(name)
            ?? throw new InvalidOperationException($"the program was built without {name}");
        using var codec = SKCodec.Create(stream);
        return SKBitmap.Decode(codec, new SKImageInfo(codec.Info.Width, codec.Info.Height, colours, SKAlphaType.Unpremul));
    }

    /// <summary>Writes the picture that was just drawn as a PNG file.</summary>
    public static void Write(int width, int height, string file)
    {
        using var pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        for (var row = 0; row < height; row++)   // OpenGL counts rows from the bottom
            Gl.ReadPixels(0, height - 1 - row, width, 1, Gl.Rgba, Gl.UnsignedByte, (byte*)pixels.GetPixels() + row * pixels.RowBytes);
        try
        {
            using var png = File.Create(file);
            pixels.Encode(png, SKEncodedImageFormat.Png, quality: 100);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Error($"the picture could not be written: {error.Message}"); }
    }
}
