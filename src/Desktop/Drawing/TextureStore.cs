using Engine;
using Engine.Drawing;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>
/// The textures on the graphics card. Each is sent when it is first drawn, again where its pixels changed, and
/// dropped when no picture has used it for a while: it is simply sent once more if it comes back.
/// </summary>
sealed unsafe class TextureStore
{
    const int KeptPictures = 60 * 60;
    const int SharperByHalfASize = -50;   // hundredths: always draws from a size that is shrunk, never from one that is stretched

    sealed class Sent
    {
        public uint Id;
        public int Version;
        public long LastUsed;
    }

    readonly Dictionary<Texture, Sent> sent = [];
    readonly List<Texture> unused = [];
    long picture;

    public void BeginPicture()
    {
        if (++picture % KeptPictures != 0) return;

        foreach (var (texture, copy) in sent)
            if (copy.LastUsed < picture - KeptPictures) unused.Add(texture);
        foreach (var texture in unused)
        {
            Rlgl.UnloadTexture(sent[texture].Id);
            sent.Remove(texture);
        }
        unused.Clear();
    }

    /// <summary>The card's number of a texture, its pixels up to date.</summary>
    public uint Find(Texture texture)
    {
        if (!sent.TryGetValue(texture, out var copy))
            sent[texture] = copy = new Sent { Id = Send(texture), Version = texture.Version };
        else if (copy.Version != texture.Version)
        {
            SendChangedRows(texture, copy.Id);
            copy.Version = texture.Version;
        }
        copy.LastUsed = picture;
        return copy.Id;
    }

    static uint Send(Texture texture)
    {
        var pixels = Read(texture);
        texture.ChangedRows = default;
        uint id;
        fixed (byte* first = pixels)
            id = Rlgl.LoadTexture(first, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, texture.Levels);
        if (id == 0)
        {
            Log.Error($"the graphics card takes no texture \"{texture.Name}\" of {texture.Width}x{texture.Height}");
            return Rlgl.GetTextureIdDefault();
        }

        var wrap = texture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, texture.Levels > 1 ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR);
        if (texture.Levels > 1) Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIPMAP_BIAS_RATIO, SharperByHalfASize);
        return id;
    }

    static void SendChangedRows(Texture texture, uint id)
    {
        var (from, to) = texture.ChangedRows;
        texture.ChangedRows = default;
        if (to <= from) return;
        fixed (byte* first = Read(texture))
            Rlgl.UpdateTexture(id, 0, from, texture.Width, to - from, PixelFormat.UncompressedR8G8B8A8, first + from * texture.Width * 4);
    }

    static byte[] Read(Texture texture)
    {
        var size = texture.ByteCount;
        try
        {
            var pixels = texture.ReadPixels();
            if (pixels.Length >= size) return pixels;
            Log.Error($"texture \"{texture.Name}\" has {pixels.Length} bytes instead of {size}");
        }
        catch (Exception error) { Log.Error(error, $"reading texture \"{texture.Name}\""); }
        return Placeholder(texture.Width, texture.Height);
    }

    /// <summary>A loud chequer: whoever sees it looks into the log.</summary>
    static byte[] Placeholder(int width, int height)
    {
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < width * height; i++)
        {
            var lit = (i % width / 8 + i / width / 8) % 2 == 0;
            (pixels[i * 4], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (lit ? (byte)255 : (byte)0, lit ? (byte)255 : (byte)0, 255);
        }
        return pixels;
    }
}
