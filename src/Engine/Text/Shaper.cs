using Engine.Drawing;
using HarfBuzzSharp;

namespace Engine.Text;

/// <summary>A shaped letter, mark or icon. Lengths are in parts of the text's size.</summary>
struct Letter
{
    /// <summary>Null for a line's end or an icon.</summary>
    public FontFace? Face;
    public ushort Glyph;

    /// <summary>Number of an icon, else -1.</summary>
    public int Icon;

    /// <summary>Its first character in the plain text.</summary>
    public int Index;
    public float Advance, X, Y;
    public Color? Color;
}

/// <summary>Converts characters to positioned letters, one typeface at a time. Each shaper may be used by one thread only.</summary>
sealed class Shaper
{
    readonly HarfBuzzSharp.Buffer buffer = new() { ClusterLevel = ClusterLevel.MonotoneGraphemes };
    Letter[] letters = new Letter[256];
    int count;
    float spacing;

    public ReadOnlySpan<Letter> Letters => letters.AsSpan(0, count);

    /// <param name="spacing">Added after each letter, in parts of the size.</param>
    public void Shape(Markup text, FontWeight weight, float spacing)
    {
        count = 0;
        this.spacing = spacing;
        for (var i = 0; i < text.Pieces.Count; i++)
        {
            var piece = text.Pieces[i];
            var end = i + 1 < text.Pieces.Count ? text.Pieces[i + 1].Start : text.Length;
            if (piece.Icon >= 0) Add(new Letter { Icon = piece.Icon, Index = piece.Start, Advance = TextIcons.Width(piece.Icon) });
            else if (end > piece.Start) ShapePiece(text.Plain, piece.Start, end, weight, piece.Color);
        }
    }

    void ShapePiece(ReadOnlySpan<char> text, int start, int end, FontWeight weight, Color? color)
    {
        FontFace? face = null;
        for (var i = start; i < end; i++)
        {
            if (text[i] == '\n')
            {
                ShapeRun(text, start, i, face, color);
                Add(new Letter { Icon = -1, Index = i });
                (start, face) = (i + 1, null);
                continue;
            }

            var character = char.IsSurrogatePair(text[i], i + 1 < end ? text[i + 1] : ' ') ? char.ConvertToUtf32(text[i], text[i + 1]) : text[i];
            var next = Fonts.For(character, weight, face);
            if (next != face)
            {
                ShapeRun(text, start, i, face, color);
                (start, face) = (i, next);
            }
            if (character > 0xFFFF) i++;
        }
        ShapeRun(text, start, end, face, color);
    }

    void ShapeRun(ReadOnlySpan<char> text, int start, int end, FontFace? face, Color? color)
    {
        if (face == null || start == end) return;

        buffer.ClearContents();
        buffer.AddUtf16(text, start, end - start);
        buffer.GuessSegmentProperties();
        face.Shape(buffer);

        var scale = 1 / face.UnitsPerEm;
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
            Add(new Letter
            {
                Face = face,
                Glyph = (ushort)infos[i].Codepoint,
                Icon = -1,
                Index = (int)infos[i].Cluster,
                Advance = places[i].XAdvance > 0 ? places[i].XAdvance * scale + spacing : 0,   // marks have no width
                X = places[i].XOffset * scale,
                Y = -places[i].YOffset * scale,
                Color = color,
            });
    }

    void Add(Letter letter)
    {
        if (count == letters.Length) Array.Resize(ref letters, count * 2);
        letters[count++] = letter;
    }
}
