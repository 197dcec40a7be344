using System.Numerics;
using Engine.Drawing;

namespace Engine.Text;

struct PlacedLetter
{
    public FontFace? Face;
    public ushort Glyph;
    public int Icon;
    public int Index;

    /// <summary>Position relative to the beginning of its line.</summary>
    public float X, Y;
    public float Advance;
    public Color? Color;
}

struct Line
{
    public int First, End;
    public float X, Baseline, Width;
}

/// <summary>
/// The positions of a text's letters. Line height and baseline are the same for every language, so that nothing jumps
/// when the language changes.
/// </summary>
sealed class TextLayout
{
    const float Ascent = 1.0f;   // holds a capital with two marks above it
    public const float LineHeight = 1.3f;
    const int ShrinkSteps = 7;

    static readonly Markup markup = new();
    static readonly Shaper shaper = new();
    static Break[] breaks = new Break[256];

    PlacedLetter[] letters = [];
    int letterCount;
    Line[] lines = new Line[1];
    int lineCount;
    bool splitWord;   // a word is longer than its line
    bool keepsPhrases;   // lines end between phrases where possible
    int tornPhrases;   // lines that end within a phrase all the same

    public ReadOnlySpan<PlacedLetter> Letters => letters.AsSpan(0, letterCount);
    public ReadOnlySpan<Line> Lines => lines.AsSpan(0, lineCount);

    /// <summary>Size of the letters, after shrinking.</summary>
    public float FontSize { get; private set; }

    public Vector2 Size { get; private set; }

    /// <summary>Characters without tags.</summary>
    public int Length { get; private set; }

    /// <param name="room">Width and height to stay within and to align to; 0 is no limit.</param>
    public void Fill(ReadOnlySpan<char> text, bool withTags, in TextStyle style, Vector2 room)
    {
        markup.Read(text, withTags);
        if (breaks.Length < markup.Length) breaks = new Break[markup.Length * 2];
        LineBreaks.Find(markup.Plain, breaks);
        shaper.Shape(markup, style.Weight, style.LetterSpacing / style.Size);

        Length = markup.Length;
        FontSize = style.Size;
        keepsPhrases = false;
        if (!Fits(style, room, style.Size) && style.LeastSize > 0 && style.LeastSize < style.Size) Shrink(style, room);
        if (style.Wraps) KeepPhrases(style, room);
        if (style.Wraps && style.Align == TextAlign.Centre) Balance(room);
        Place(style, room);
    }

    /// <summary>Returns the upper end of the caret before a character.</summary>
    public Vector2 PlaceBefore(int character)
    {
        ref readonly var line = ref Lines[0];
        foreach (ref readonly var next in Lines)
            if (next.First < next.End && letters[next.First].Index <= character) line = ref next;

        var x = line.X;
        for (var i = line.First; i < line.End && letters[i].Index < character; i++)
            x = Math.Max(x, line.X + letters[i].X + letters[i].Advance);
        return new Vector2(x, line.Baseline - Ascent * FontSize);
    }

    void Shrink(in TextStyle style, Vector2 room)
    {
        var (fits, tooLarge) = (style.LeastSize, style.Size);
        for (var i = 0; i < ShrinkSteps; i++)
        {
            var middle = (fits + tooLarge) / 2;
            if (Fits(style, room, middle)) fits = middle;
            else tooLarge = middle;
        }
        FontSize = fits;
        Fits(style, room, fits);
    }

    /// <summary>Breaks lines at the ends of phrases. That may take one more line, if there is room for it.</summary>
    void KeepPhrases(in TextStyle style, Vector2 room)
    {
        if (lineCount < 2 || splitWord || room.X <= 0 || !breaks.AsSpan(0, markup.Length).Contains(Break.Phrase)) return;

        var most = room.Y > 0 && Height(lineCount + 1, style, FontSize) <= room.Y ? lineCount + 1 : lineCount;
        keepsPhrases = true;
        BreakLines(room.X / FontSize);
        if (lineCount <= most) return;
        keepsPhrases = false;
        BreakLines(room.X / FontSize);
    }

    /// <summary>Makes centred lines about equally long, so that no single word is left on the last one.</summary>
    void Balance(Vector2 room)
    {
        if (lineCount < 2 || splitWord || room.X <= 0) return;

        var (count, torn) = (lineCount, tornPhrases);
        var (enough, tooNarrow) = (room.X / FontSize, 0f);
        for (var i = 0; i < ShrinkSteps; i++)
        {
            var middle = (enough + tooNarrow) / 2;
            BreakLines(middle);
            if (lineCount == count && !splitWord && tornPhrases <= torn) enough = middle;
            else tooNarrow = middle;
        }
        BreakLines(enough);
    }

    bool Fits(in TextStyle style, Vector2 room, float size)
    {
        var limit = room.X > 0 ? room.X / size + 0.001f : float.MaxValue;
        BreakLines(style.Wraps ? limit : float.MaxValue);
        if (splitWord || room.Y > 0 && Height(lineCount, style, size) > room.Y + 0.01f) return false;
        foreach (var line in Lines)
            if (line.Width > limit) return false;
        return true;
    }

    static float Height(int lines, in TextStyle style, float size) =>
        size * LineHeight * (1 + (Math.Max(lines, 1) - 1) * style.LineSpacing);

    /// <summary>Divides the shaped letters into lines, with widths in parts of the size.</summary>
    void BreakLines(float limit)
    {
        var shaped = shaper.Letters;
        var text = markup.Plain;
        lineCount = 0;
        splitWord = false;
        tornPhrases = 0;

        var start = 0;   // the line's first letter
        float x = 0, width = 0;   // the line's length with and without the spaces at its end
        LineEnd lastWord = default, lastPhrase = default;   // where the line could end; at 0 if nowhere yet
        for (var i = 0; i < shaped.Length; i++)
        {
            ref readonly var letter = ref shaped[i];
            var here = new LineEnd(i, width);
            var beginsCluster = i > start && letter.Index != shaped[i - 1].Index;
            var kind = beginsCluster ? breaks[letter.Index] : Break.No;
            if (kind == Break.Must) BeginLineAfter(here);
            else if (kind != Break.No) lastWord = here;
            if (kind == Break.Phrase) lastPhrase = here;

            var isSpace = text[letter.Index] is ' ' or '\n';   // spaces at the end of a line may reach beyond the limit
            var isTooFar = !isSpace && x + letter.Advance > limit;
            var canBreak = i > start && (lastWord.At > 0 || beginsCluster);
            if (isTooFar && canBreak)
            {
                BeginLineAfter(BestEnd(lastWord, lastPhrase, here, limit));
                i = start - 1;   // places the letters after the break again, on the new line
                continue;
            }
            x += letter.Advance;
            if (!isSpace) width = x;
        }
        AddLine(start, shaped.Length, width);

        void BeginLineAfter(LineEnd end)
        {
            AddLine(start, end.At, end.Width);
            (start, x, width) = (end.At, 0, 0);
            lastWord = lastPhrase = default;
        }
    }

    /// <summary>A place where a line can end.</summary>
    /// <param name="At">The first letter after it.</param>
    /// <param name="Width">The line's width up to there.</param>
    readonly record struct LineEnd(int At, float Width);

    /// <summary>Where a line ends that has become too long: after a phrase if that fills half the line, else after a word, else here.</summary>
    LineEnd BestEnd(LineEnd lastWord, LineEnd lastPhrase, LineEnd here, float limit)
    {
        if (keepsPhrases && lastPhrase.Width > limit / 2) return lastPhrase;
        if (keepsPhrases) tornPhrases++;
        if (lastWord.At > 0) return lastWord;
        splitWord = true;
        return here;
    }

    void AddLine(int first, int end, float width)
    {
        if (lineCount == lines.Length) Array.Resize(ref lines, lineCount * 2);
        lines[lineCount++] = new Line { First = first, End = end, Width = width };
    }

    void Place(in TextStyle style, Vector2 room)
    {
        var cutBelow = false;
        if (style.CutsOff && room.Y > 0)
            while (lineCount > 1 && Height(lineCount, style, FontSize) > room.Y + 0.01f) (lineCount, cutBelow) = (lineCount - 1, true);

        var height = Height(lineCount, style, FontSize);
        var top = Part((int)style.Anchor) * (room.Y - height);
        letterCount = 0;
        var widest = 0f;
        for (var i = 0; i < lineCount; i++)
        {
            ref var line = ref lines[i];
            var first = letterCount;
            var tooWide = room.X > 0 && line.Width * FontSize > room.X + 0.01f;
            if (style.CutsOff && (tooWide || cutBelow && i == lineCount - 1)) PlaceCut(ref line, style, room.X > 0 ? room.X / FontSize : float.MaxValue);
            else PlaceLetters(line.First, line.End, float.MaxValue);

            (line.First, line.End) = (first, letterCount);
            line.Width *= FontSize;
            line.X = Part((int)style.Align) * (room.X - line.Width);
            line.Baseline = top + FontSize * (Ascent + i * LineHeight * style.LineSpacing);
            widest = Math.Max(widest, line.Width);
        }
        Size = new Vector2(widest, height);
    }

    static float Part(int alignment) => alignment * 0.5f;

    float PlaceLetters(int first, int end, float limit)
    {
        var shaped = shaper.Letters;
        var x = 0f;
        for (var i = first; i < end; i++)
        {
            ref readonly var letter = ref shaped[i];
            if (x + letter.Advance > limit) break;
            if (letter.Face != null || letter.Icon >= 0) Add(letter, x);
            x += letter.Advance;
        }
        return x;
    }

    void PlaceCut(ref Line line, in TextStyle style, float limit)
    {
        var face = Fonts.For('…', style.Weight, null);
        var dots = new Letter { Face = face, Icon = -1 };
        (dots.Glyph, dots.Advance) = face.Find('…');
        dots.Index = line.End > line.First ? shaper.Letters[line.End - 1].Index : 0;

        var x = PlaceLetters(line.First, line.End, limit - dots.Advance);
        Add(dots, x);
        line.Width = x + dots.Advance;
    }

    void Add(in Letter letter, float x)
    {
        if (letterCount == letters.Length) Array.Resize(ref letters, Math.Max(8, letterCount * 2));
        letters[letterCount++] = new PlacedLetter
        {
            Face = letter.Face,
            Glyph = letter.Glyph,
            Icon = letter.Icon,
            Index = letter.Index,
            X = (x + letter.X) * FontSize,
            Y = letter.Y * FontSize,
            Advance = letter.Advance * FontSize,
            Color = letter.Color,
        };
    }
}
