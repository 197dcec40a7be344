namespace Engine.Drawing;

/// <summary>
/// A picture in memory, known to the game by its size only. Its pixels are read when a device first draws it,
/// so that a game without a window never touches them.
/// </summary>
public sealed class Texture(string name, int width, int height, Func<byte[]> readPixels)
{
    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Repeats beyond its edges instead of stretching its last pixels.</summary>
    public bool Repeats { get; init; }

    /// <summary>Every pixel covers what lies behind it, so it can be drawn without blending.</summary>
    public bool Opaque { get; init; }

    /// <summary>Grows with every change of the pixels; a device sends them again when it differs from what it knows.</summary>
    public int Version { get; private set; }

    /// <summary>The rows changed since the device last looked (first, one past the last); it resets them to 0, 0.</summary>
    public (int From, int To) ChangedRows { get; set; }

    /// <summary>Width x height x 4 bytes R, G, B, A, multiplied by alpha, first row on top.</summary>
    public byte[] ReadPixels() => readPixels();

    public void RowsChanged(int from, int to)
    {
        ChangedRows = ChangedRows.To == 0 ? (from, to) : (Math.Min(from, ChangedRows.From), Math.Max(to, ChangedRows.To));
        Version++;
    }
}
