using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Engine.Text;

/// <summary>A typeface, prepared for shaping and drawing.</summary>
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

    /// <summary>Thickens the strokes of a typeface that looks too light beside the others, in parts of its size.</summary>
    public float ExtraWeight { get; }

    /// <summary>Small and unique, for use in keys.</summary>
    public int Number { get; }

    public float UnitsPerEm => Typeface.UnitsPerEm;

    public bool Has(int character) => font.TryGetNominalGlyph((uint)character, out _);

    /// <summary>Returns the glyph of a single character, and its width in parts of the size.</summary>
    public (ushort Glyph, float Advance) Find(int character) =>
        font.TryGetNominalGlyph((uint)character, out var glyph) ? ((ushort)glyph, font.GetHorizontalGlyphAdvance(glyph) / UnitsPerEm) : default;

    public void Shape(HarfBuzzSharp.Buffer buffer) => font.Shape(buffer, []);

    /// <summary>Reads a single table, because typefaces with all East Asian characters are too large to be read whole.</summary>
    Blob ReadTable(Face _, Tag tag)
    {
        if (!Typeface.TryGetTableData(tag, out var data) || data.Length == 0) return Blob.Empty;
        var memory = Marshal.AllocHGlobal(data.Length);
        Marshal.Copy(data, 0, memory, data.Length);
        return new Blob(memory, data.Length, MemoryMode.ReadOnly, () => Marshal.FreeHGlobal(memory));
    }
}
