using Engine;
using Engine.Drawing;
using Engine.Time;

namespace Desktop.Drawing;

/// <summary>
/// The textures on the graphics card. Each is sent when it is first drawn, and again where its pixels changed. Those that
/// are out of sight have little room; what was longest unseen goes first, and is simply sent once more if it comes back.
/// </summary>
sealed unsafe class TextureStore
{
    const double InSight = 1;   // seconds since it was drawn
    const float SharperByHalfASize = -0.5f;   // always draws from a size that is shrunk, never from one that is stretched

    sealed class Sent
    {
        public int Id;
        public int Version;
        public double LastUsed;
    }

    /// <summary>
    /// Bytes for places that are out of sight: a card has enough for the one that the player has just left. Where the
    /// processor draws, textures lie in the program's own memory.
    /// </summary>
    readonly long forPlaces = Gl.IsSoftware ? 32 << 20 : 128 << 20;

    const long ForEffects = 64 << 20;   // a fight shows them again and again

    readonly Dictionary<Texture, Sent> sent = [];
    double now;

    public void BeginPicture()
    {
        while ((OneTooMany(areEffects: false, forPlaces) ?? OneTooMany(areEffects: true, ForEffects)) is { } unseen) Drop(unseen);   // as things stood in the last picture, however long ago that was
        now = Clock.RealNow;
    }

    /// <summary>The one that was longest unseen, if all of those do not fit.</summary>
    Texture? OneTooMany(bool areEffects, long room)
    {
        var (oldest, since, bytes) = ((Texture?)null, now - InSight, 0L);
        foreach (var (texture, copy) in sent)
        {
            if (texture.MayComeLate != areEffects || copy.LastUsed >= now - InSight) continue;
            bytes += texture.ByteCount;
            if (copy.LastUsed < since) (oldest, since) = (texture, copy.LastUsed);
        }
        return bytes > room ? oldest : null;
    }

    void Drop(Texture texture)
    {
        sent.Remove(texture, out var copy);
        var id = copy!.Id;
        Gl.DeleteTextures(1, &id);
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
    /// sent one by one, so that the moment in which they are uncovered has nothing to do. Answers whether all are there.
    /// </summary>
    public bool Expect(ReadOnlySpan<DrawCommand> commands)
    {
        var (isComplete, maySend) = (true, true);
        foreach (ref readonly var command in commands)
        {
            if (sent.TryGetValue(command.Texture, out var copy))
            {
                copy.LastUsed = now;
                continue;
            }
            isComplete = false;
            if (!command.Texture.IsAtHand) command.Texture.ReadAhead();
            else if (maySend)
            {
                Find(command.Texture, isNeeded: true);
                maySend = false;
            }
        }
        return isComplete;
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
            Gl.TexImage2D(Gl.Texture2D, level, texture.IsWhite ? Gl.Red8 : Gl.Rgba8, width, height, 0, FormatOf(texture), Gl.UnsignedByte, next);
            next += width * height * texture.PixelBytes;
        }
        if (texture.IsWhite)
            for (var part = Gl.SwizzleRed; part <= Gl.SwizzleAlpha; part++) Gl.TexParameter(Gl.Texture2D, part, Gl.Red);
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
        Gl.TexSubImage2D(Gl.Texture2D, 0, 0, from, texture.Width, to - from, FormatOf(texture), Gl.UnsignedByte, pixels.First + from * texture.Width * texture.PixelBytes);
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
        return new Pixels(Placeholder(texture));
    }

    /// <summary>A loud chequer: whoever sees it looks into the log.</summary>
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
