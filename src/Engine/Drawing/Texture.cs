namespace Engine.Drawing;

/// <summary>
/// An image for the graphics card. Its pixels are read only when it is first drawn, so a game without a window never
/// reads any.
/// </summary>
public sealed class Texture(string name, int width, int height, Func<Pixels> read)
{
    const int MostAttempts = 4;   // to read the pixels
    const int RetryDelay = 100;   // milliseconds after the first error; more after each further one
    const int KeepsReadAhead = 20_000;   // milliseconds; pixels not used by then are freed, and read again when needed

    Task<Pixels>? readAhead;

    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Repeats the image beyond its edges instead of stretching the last pixels.</summary>
    public bool Repeats { get; init; }

    /// <summary>Every pixel covers what lies behind it, so it can be drawn without blending.</summary>
    public bool Opaque { get; init; }

    /// <summary>Pure white: one byte per pixel stores only its alpha.</summary>
    public bool IsWhite { get; init; }

    /// <summary>
    /// Number of mipmap levels in the pixels: the full size, then each half as wide and high as the one before, down to
    /// a single pixel. 1: only the full size.
    /// </summary>
    public int Levels { get; init; } = 1;

    public int PixelBytes => IsWhite ? 1 : 4;

    /// <summary>Bytes of all levels together.</summary>
    public int ByteCount => BytesOf(Width, Height, Levels) / 4 * PixelBytes;

    /// <summary>An effect, enemy or prop, which fights show again and again. It is kept for longer than the scenery of a place.</summary>
    public bool AppearsInFights { get; set; }

    /// <summary>
    /// Increases with every change of the pixels. The graphics device uploads them again when it differs from the
    /// version it has.
    /// </summary>
    public int Version { get; private set; }

    /// <summary>The rows changed since the last upload (first, one past the last). The device resets them to 0, 0.</summary>
    public (int From, int To) ChangedRows { get; set; }

    /// <summary>Its opaque and its transparent parts. Null until its pixels were read, and for textures that change.</summary>
    public PaintMap? Paint { get; private set; }

    /// <summary>True while the graphics card has the pixels, so that they need not be read ahead.</summary>
    public bool IsHeld { get; set; }

    /// <summary>True if the game changes its pixels while it runs.</summary>
    public bool IsPainted => Version > 0;

    /// <summary>True if it was read ahead, so that <see cref="Read"/> returns immediately.</summary>
    public bool IsAtHand => readAhead is { IsCompleted: true };

    /// <summary>True once the pixels of a drawn texture, or the list of all, could not be read: a file is missing or damaged.</summary>
    public static bool AreSomeMissing { get; set; }

    /// <summary>Raised once a texture was read ahead, mostly on another thread.</summary>
    public static event Action<Texture>? WasReadAhead;

    /// <summary>
    /// Returns the pixels: R, G, B, A in one byte each, multiplied by alpha, top row first; then the smaller levels.
    /// One byte per pixel if it <see cref="IsWhite"/>. Dispose them soon: they are large.
    /// </summary>
    public Pixels Read()
    {
        var ready = Interlocked.Exchange(ref readAhead, null);
        return ready != null ? ready.GetAwaiter().GetResult() : ReadNow();
    }

    Pixels ReadNow()
    {
        var pixels = ReadPatiently();
        if (PaintMap.AreNeeded && pixels.IsFinal) Paint ??= new PaintMap(pixels.Span, Width, Height, Repeats);
        return pixels;
    }

    /// <summary>Tries again after an error: a disk may be busy or just waking up, and the texture is kept as it was read.</summary>
    Pixels ReadPatiently()
    {
        for (var attempt = 1; ; attempt++)
        {
            try { return read(); }
            catch (IOException error) when (error is not FileNotFoundException && attempt < MostAttempts) { Thread.Sleep(attempt * RetryDelay); }
        }
    }

    /// <summary>Returns a copy of the pixels that the caller may keep.</summary>
    public byte[] ReadPixels()
    {
        using var pixels = Read();
        return pixels.Span.ToArray();
    }

    /// <summary>
    /// Starts reading the pixels on another thread, so that the next <see cref="Read"/> need not wait for the disk. If the
    /// graphics card has them, it keeps them a while longer. Does nothing in tests and tools, where nothing is drawn.
    /// </summary>
    public void ReadAhead()
    {
        if (WasReadAhead == null || IsPainted || readAhead != null) return;
        if (IsHeld)
        {
            WasReadAhead(this);
            return;
        }
        var reading = readAhead = Task.Run(ReadNow);
        reading.ContinueWith(_ => WasReadAhead?.Invoke(this));
        Task.Delay(KeepsReadAhead).ContinueWith(_ =>
        {
            if (Interlocked.CompareExchange(ref readAhead, null, reading) == reading && reading.IsCompletedSuccessfully) reading.Result.Dispose();
        });
    }

    public static int LevelsOf(int width, int height) => (int)Math.Log2(Math.Max(width, height)) + 1;

    public static int BytesOf(int width, int height, int levels)
    {
        var bytes = 0;
        for (var level = 0; level < levels; level++) bytes += Math.Max(width >> level, 1) * Math.Max(height >> level, 1) * 4;
        return bytes;
    }

    public void RowsChanged(int from, int to)
    {
        ChangedRows = ChangedRows.To == 0 ? (from, to) : (Math.Min(from, ChangedRows.From), Math.Max(to, ChangedRows.To));
        Version++;
    }
}
