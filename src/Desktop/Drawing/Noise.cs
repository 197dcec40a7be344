using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>The grain along which figures dissolve. It tiles, and its greys are spread evenly.</summary>
static unsafe class Noise
{
    public static uint Send()
    {
        var image = Resource.Image("dissolve-noise.png");
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedGrayscale);
        var id = Rlgl.LoadTexture(image.Data, image.Width, image.Height, image.Format, 1);
        Raylib.UnloadImage(image);

        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_REPEAT);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_REPEAT);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        return id;
    }
}
