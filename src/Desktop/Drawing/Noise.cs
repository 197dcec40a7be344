using SkiaSharp;

namespace Desktop.Drawing;

/// <summary>The noise texture that shapes how figures dissolve. It tiles, and its greys are evenly distributed.</summary>
static unsafe class Noise
{
    public static int Send()
    {
        using var greys = Picture.Read("dissolve-noise.png", SKColorType.Gray8);
        var id = TextureUpload.Create(Gl.Repeat);
        Gl.TexImage2D(Gl.Texture2D, 0, Gl.Red8, greys.Width, greys.Height, 0, Gl.Red, Gl.UnsignedByte, (void*)greys.GetPixels());
        return id;
    }
}
