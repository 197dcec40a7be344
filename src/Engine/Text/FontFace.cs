using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Engine.Text;

/// <summary>One typeface with what shaping and drawing need of it.</summary>
sealed class FontFace
{
    static int count;

    readonly Font font;
    readonly Face face;

    public FontFace(SKTypeface typeface, float extraWeight = 0)
    {
        Typeface = typeface;
        ExtraWeight = extraWeight;
        Number = Interlocked.Increment(ref count);
        face = new Face(ReadTable);
        face.UnitsPerEm = typeface.UnitsPerEm;
        font = new Font(face);
        font.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);
        font.SetFunctionsOpenType();
    }

    public SKTypeface Typeface { get; }

    /// <summary>Grows the strokes of a typeface that is too light beside the others, in parts of its size.</summary>
    public float ExtraWeight { get; }

    /// <summary>Small and unique, for keys.</summary>
    public int Number { get; }

    public float UnitsPerEm => Typeface.UnitsPerEm;

    public bool Has(int character) => font.TryGetNominalGlyph((uint)character, out _);

    /// <summary>The letter for a single character, and its width in parts of the size.</summary>
    public (ushort Glyph, float Advance) Find(int character) =>
        font.TryGetNominalGlyph((uint)character, out var glyph) ? ((ushort)glyph, font.GetHorizontalGlyphAdvance(glyph) / UnitsPerEm) : default;

    public void Shape(HarfBuzzSharp.Buffer buffer) => font.Shape(buffer, []);

    /// <summary>Tables are read one by one: files with all East Asian signs are far too large to be read whole.</summary>
    Blob ReadTable(Face _, Tag tag)
    {
        if (!Typeface.TryGetTableData(tag, out var data) || data.Length == 0) return Blob.Empty;
        var memory = Marshal.AllocHGlobal(data.Length);
        Marshal.Copy(data, 0, memory, data.Length);
        return new Blob(memory, data.Length, MemoryMode.ReadOnly, () => Marshal.FreeHGlobal(memory));
    }
}
