using Engine;
using Engine.Drawing;
using Engine.Time;

namespace Desktop.Drawing;

/// <summary>
/// The textures on the graphics card. Each is sent when it is first drawn, and again where its pixels changed. There is
/// room for so many of them; what was longest out of sight goes first, and is simply sent once more if it comes back.
/// </summary>
sealed unsafe class TextureStore
{
    const long Budget = 384L << 20;   // bytes; nearly twice what the fullest place shows
    const double KeptAtLeast = 5;     // seconds; whatever is in sight stays, even if it is more
    const float SharperByHalfASize = -0.5f;   // always draws from a size that is shrunk, never from one that is stretched

    sealed class Sent
    {
        public int Id;
        public int Version;
        public double LastUsed;
    }

    readonly Dictionary<Texture, Sent> sent = [];
    long bytes;
    double now;

    public void BeginPicture()
    {
        now = Clock.RealNow;
        while (bytes > Budget && LongestUnused() is { } oldest) Drop(oldest);
    }

    Texture? LongestUnused()
    {
        var (found, since) = ((Texture?)null, now - KeptAtLeast);
        foreach (var (texture, copy) in sent)
            if (copy.LastUsed < since) (found, since) = (texture, copy.LastUsed);
        return found;
    }

    void Drop(Texture texture)
    {
        sent.Remove(texture, out var copy);
        var id = copy!.Id;
        Gl.DeleteTextures(1, &id);
        bytes -= texture.ByteCount;
        texture.IsHeld = false;
    }

    /// <summary>The card's number of a texture, its pixels up to date; null for one that may come late and is not here yet.</summary>
    public int? Find(Texture texture, bool isNeeded)
    {
        if (!sent.TryGetValue(texture, out var copy))
        {
            if (texture is { MayComeLate: true, IsAtHand: false } && !isNeeded)
            {
                texture.ReadAhead();
                return null;
            }
            sent[texture] = copy = new Sent { Id = Send(texture), Version = texture.Version };
            bytes += texture.ByteCount;
            texture.IsHeld = true;
        }
        else if (copy.Version != texture.Version)
        {
            SendChangedRows(texture, copy.Id);
            copy.Version = texture.Version;
        }
        copy.LastUsed = now;
        return copy.Id;
    }

    /// <summary>
    /// These are about to be seen: behind a curtain that may open, or below a popup. What is missing is read meanwhile and
    /// sent one by one, so that the moment in which they are uncovered has nothing to do.
    /// </summary>
    public void Expect(ReadOnlySpan<DrawCommand> commands)
    {
        var maySend = true;
        foreach (ref readonly var command in commands)
        {
            if (sent.TryGetValue(command.Texture, out var copy)) copy.LastUsed = now;
            else if (!command.Texture.IsAtHand) command.Texture.ReadAhead();
            else if (maySend)
            {
                Find(command.Texture, isNeeded: true);
                maySend = false;
            }
        }
    }

    static int Send(Texture texture)
    {
        using var pixels = Read(texture);
        texture.ChangedRows = default;
        var id = Create(texture.Repeats ? Gl.Repeat : Gl.ClampToEdge);
        var next = pixels.First;
        for (var level = 0; level < texture.Levels; level++)
        {
            var (width, height) = (Math.Max(1, texture.Width >> level), Math.Max(1, texture.Height >> level));
            Gl.TexImage2D(Gl.Texture2D, level, Gl.Rgba8, width, height, 0, Gl.Rgba, Gl.UnsignedByte, next);
            next += width * height * 4;
        }
        if (texture.Levels > 1)
        {
            Gl.TexParameter(Gl.Texture2D, Gl.LastLevel, texture.Levels - 1);
            Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, Gl.LinearOfNearestLevel);
            Gl.TexParameterFloat(Gl.Texture2D, Gl.LevelBias, SharperByHalfASize);
        }
        return id;
    }

    /// <summary>A smooth texture without pixels, bound so that they can be sent.</summary>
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

    static void SendChangedRows(Texture texture, int id)
    {
        var (from, to) = texture.ChangedRows;
        texture.ChangedRows = default;
        if (to <= from) return;
        Gl.BindTexture(Gl.Texture2D, id);
        using var pixels = Read(texture);
        Gl.TexSubImage2D(Gl.Texture2D, 0, 0, from, texture.Width, to - from, Gl.Rgba, Gl.UnsignedByte, pixels.First + from * texture.Width * 4);
    }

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
        return new Pixels(Placeholder(texture.Width, texture.Height, size));
    }

    /// <summary>A loud chequer: whoever sees it looks into the log.</summary>
    static byte[] Placeholder(int width, int height, int size)
    {
        var pixels = new byte[size];
        for (var i = 0; i < width * height; i++)
        {
            var lit = (i % width / 8 + i / width / 8) % 2 == 0;
            (pixels[i * 4], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (lit ? (byte)255 : (byte)0, lit ? (byte)255 : (byte)0, 255);
        }
        return pixels;
    }
}
