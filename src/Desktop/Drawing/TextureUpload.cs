using Engine;
using Engine.Drawing;

namespace Desktop.Drawing;

/// <summary>Uploads a texture to the graphics card, in pieces, so that a large one causes no stall.</summary>
sealed unsafe class TextureUpload : IDisposable
{
    const int Piece = 1 << 20;   // bytes
    const float SharperByHalfASize = -0.5f;   // always draws from a mipmap that is shrunk, never from one that is enlarged

    readonly Pixels pixels;
    byte* next;
    int level, row;

    public TextureUpload(Texture texture)
    {
        Texture = texture;
        pixels = Read(texture);
        next = pixels.First;
        texture.ChangedRows = default;
        Id = Create(texture.Repeats ? Gl.Repeat : Gl.ClampToEdge);
        if (texture.Levels > 1)   // set before the pixels are sent, or some drivers allocate memory twice
        {
            Gl.TexParameter(Gl.Texture2D, Gl.LastLevel, texture.Levels - 1);
            Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, Gl.LinearOfNearestLevel);
            Gl.TexParameterFloat(Gl.Texture2D, Gl.LevelBias, SharperByHalfASize);
        }
        if (texture.IsWhite)
            for (var part = Gl.SwizzleRed; part <= Gl.SwizzleAlpha; part++) Gl.TexParameter(Gl.Texture2D, part, Gl.Red);
        for (var size = 0; size < texture.Levels; size++)
            Gl.TexImage2D(Gl.Texture2D, size, texture.IsWhite ? Gl.Red8 : Gl.Rgba8, WidthOf(size), HeightOf(size), 0, FormatOf(texture), Gl.UnsignedByte, null);
    }

    public Texture Texture { get; }

    /// <summary>OpenGL's name of the texture.</summary>
    public int Id { get; }

    public bool IsDone => level == Texture.Levels;

    int WidthOf(int size) => Math.Max(1, Texture.Width >> size);
    int HeightOf(int size) => Math.Max(1, Texture.Height >> size);

    public void SendPiece()
    {
        var (width, height) = (WidthOf(level), HeightOf(level));
        var rows = Math.Clamp(Piece / (width * Texture.PixelBytes), 1, height - row);
        Gl.BindTexture(Gl.Texture2D, Id);
        Gl.TexSubImage2D(Gl.Texture2D, level, 0, row, width, rows, FormatOf(Texture), Gl.UnsignedByte, next);
        next += rows * width * Texture.PixelBytes;
        row += rows;
        if (row == height) (level, row) = (level + 1, 0);
    }

    public void Dispose() => pixels.Dispose();

    /// <summary>Creates a smoothly filtered texture without pixels, and binds it so that they can be sent.</summary>
    public static int Create(int wrap)
    {
        int id;
        Gl.GenTextures(1, &id);
        Gl.BindTexture(Gl.Texture2D, id);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapS, wrap);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapT, wrap);
        Gl.TexParameter(Gl.Texture2D, Gl.MagFilter, Gl.Linear);
        Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, Gl.Linear);
        return id;
    }

    /// <summary>Updates a texture on the card after its pixels have changed.</summary>
    public static void SendChangedRows(Texture texture, int id)
    {
        var (from, to) = texture.ChangedRows;
        texture.ChangedRows = default;
        if (to <= from) return;
        Gl.BindTexture(Gl.Texture2D, id);
        using var pixels = Read(texture);
        var changed = pixels.First + from * texture.Width * texture.PixelBytes;
        Gl.TexSubImage2D(Gl.Texture2D, 0, 0, from, texture.Width, to - from, FormatOf(texture), Gl.UnsignedByte, changed);
    }

    static int FormatOf(Texture texture) => texture.IsWhite ? Gl.Red : Gl.Rgba;

    static Pixels Read(Texture texture)
    {
        var size = texture.ByteCount;
        try
        {
            var pixels = texture.Read();
            if (pixels.Span.Length >= size) return pixels;
            Log.Error($"texture \"{texture.Name}\" has {pixels.Span.Length} bytes instead of {size}");
        }
        catch (Exception error) { Log.Error(error, $"reading texture \"{texture.Name}\""); }
        Texture.AreSomeMissing = true;
        return new Pixels(Placeholder(texture));
    }

    /// <summary>A conspicuous checked pattern, which points developers to the log.</summary>
    static byte[] Placeholder(Texture texture)
    {
        var pixels = new byte[texture.ByteCount];
        for (var i = 0; i < texture.Width * texture.Height; i++)
        {
            var lit = (i % texture.Width / 8 + i / texture.Width / 8) % 2 == 0;
            for (var part = 0; part < texture.PixelBytes; part++) pixels[i * texture.PixelBytes + part] = part == 3 || lit && part != 1 ? (byte)255 : (byte)0;
        }
        return pixels;
    }
}
