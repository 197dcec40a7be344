namespace Engine.Drawing;

/// <summary>
/// A picture in memory, known to the game by its size only. Its pixels are read when a device first draws it,
/// so that a game without a window never touches them.
/// </summary>
public sealed class Texture(string name, int width, int height, Func<Pixels> read)
{
    const int KeepsReadAhead = 20_000;   // milliseconds; what was not drawn by then is read again when it is

    Task<Pixels>? readAhead;

    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Repeats beyond its edges instead of stretching its last pixels.</summary>
    public bool Repeats { get; init; }

    /// <summary>Every pixel covers what lies behind it, so it can be drawn without blending.</summary>
    public bool Opaque { get; init; }

    /// <summary>White paint alone: one byte a pixel says how much of it lies there.</summary>
    public bool IsWhite { get; init; }

    /// <summary>
    /// How many sizes the pixels hold: after the full one come others, each half as wide and high as the one before,
    /// down to a single pixel. A device draws small from the small ones. 1: only the full size.
    /// </summary>
    public int Levels { get; init; } = 1;

    public int PixelBytes => IsWhite ? 1 : 4;

    /// <summary>Bytes of all sizes together.</summary>
    public int ByteCount => BytesOf(Width, Height, Levels) / 4 * PixelBytes;

    /// <summary>
    /// Pictures leave it out until another thread has read it: an effect that begins a moment late is not noticed, a game
    /// that stands still is.
    /// </summary>
    public bool MayComeLate { get; set; }

    /// <summary>Grows with every change of the pixels; a device sends them again when it differs from what it knows.</summary>
    public int Version { get; private set; }

    /// <summary>The rows changed since the device last looked (first, one past the last); it resets them to 0, 0.</summary>
    public (int From, int To) ChangedRows { get; set; }

    /// <summary>Where it is solid and where it is clear; null until its pixels were read, and for those that change.</summary>
    public PaintMap? Paint { get; private set; }

    /// <summary>A device has its pixels: nobody needs to read them ahead.</summary>
    public bool IsHeld { get; set; }

    /// <summary>The game paints on it while it runs.</summary>
    public bool IsPainted => Version > 0;

    /// <summary>It was read ahead, so <see cref="Read"/> answers at once.</summary>
    public bool IsAtHand => readAhead is { IsCompleted: true };

    /// <summary>Told on another thread.</summary>
    public static event Action<Texture>? WasReadAhead;

    /// <summary>
    /// Width x height x 4 bytes R, G, B, A, multiplied by alpha, first row on top; then the smaller sizes. One byte where
    /// it <see cref="IsWhite"/>. To be given back at once.
    /// </summary>
    public Pixels Read()
    {
        var ready = Interlocked.Exchange(ref readAhead, null);
        return ready != null ? ready.GetAwaiter().GetResult() : ReadNow();
    }

    Pixels ReadNow()
    {
        var pixels = read();
        if (PaintMap.AreNeeded && pixels.IsFinal) Paint ??= new PaintMap(pixels.Span, Width, Height, Repeats);
        return pixels;
    }

    /// <summary>The same for whoever wants to keep them.</summary>
    public byte[] ReadPixels()
    {
        using var pixels = Read();
        return pixels.Span.ToArray();
    }

    /// <summary>
    /// Reads the pixels on another thread now, so that the next <see cref="Read"/> need not wait for the disk. Where nobody
    /// draws, in tests and tools, nobody would come for them.
    /// </summary>
    public void ReadAhead()
    {
        if (WasReadAhead == null || IsHeld || IsPainted || readAhead != null) return;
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
