using System.Globalization;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>
/// A parsed text: its plain characters, and where colours and icons are. Understands
/// &lt;color=#rrggbb&gt;...&lt;/color&gt; and &lt;sprite=N&gt;; anything else in angle brackets is plain text.
/// </summary>
sealed class Markup
{
    /// <summary>Characters from Start on have this colour; an icon takes the place at Start alone.</summary>
    public readonly record struct Piece(int Start, Color? Color, int Icon = -1);

    const char IconCharacter = '\uFFFC';

    readonly List<Color> colors = [];
    char[] plain = new char[256];

    public ReadOnlySpan<char> Plain => plain.AsSpan(0, Length);
    public int Length { get; private set; }
    public List<Piece> Pieces { get; } = [];

    public void Read(ReadOnlySpan<char> text, bool withTags)
    {
        if (plain.Length < text.Length) plain = new char[text.Length * 2];
        Length = 0;
        colors.Clear();
        Pieces.Clear();
        Pieces.Add(new Piece(0, null));

        for (var i = 0; i < text.Length; i++)
        {
            if (withTags && text[i] == '<' && TryTag(text[i..], out var length)) i += length - 1;
            else if (!char.IsControl(text[i]) || text[i] == '\n') plain[Length++] = text[i];
        }
    }

    bool TryTag(ReadOnlySpan<char> text, out int length)
    {
        length = text.IndexOf('>') + 1;
        if (length == 0) return false;

        var tag = text[1..(length - 1)];
        if (tag.StartsWith("color=") && Color.TryParse(tag[6..], out var color)) colors.Add(color);
        else if (tag.SequenceEqual("/color") && colors.Count > 0) colors.RemoveAt(colors.Count - 1);
        else if (tag.StartsWith("sprite=") && int.TryParse(tag[7..], NumberStyles.None, CultureInfo.InvariantCulture, out var icon))
        {
            Pieces.Add(new Piece(Length, null, icon));
            plain[Length++] = IconCharacter;
        }
        else return false;

        Pieces.Add(new Piece(Length, colors.Count > 0 ? colors[^1] : null));
        return true;
    }
}
