using System.Numerics;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>
/// A text in the interface or the world. Set its text, style and room; read its size; draw it with any matrix. It is
/// laid out again only after a change. Its space has y down and begins in the room's upper left corner; without a room
/// the text is aligned to the origin.
/// </summary>
public sealed class TextBlock
{
    const int UsualLength = 16;   // leaves space for numbers that grow

    readonly TextLayout layout = new();
    readonly TextPainter painter = new();
    char[] characters = [];
    int length;
    string? text = "";
    TextStyle style = new();
    Vector2 room;
    bool hasTags = true;
    int laidOutFor = -1;

    public string Text
    {
        get => text ??= new string(characters, 0, length);
        set
        {
            SetText(value);
            text = value;
        }
    }

    /// <summary>Creates no string: for texts that change all the time, as numbers do.</summary>
    public void SetText(ReadOnlySpan<char> value)
    {
        if (value.SequenceEqual(characters.AsSpan(0, length))) return;
        if (characters.Length < value.Length) characters = new char[Math.Max(value.Length, UsualLength)];
        value.CopyTo(characters);
        length = value.Length;
        text = null;
        Refresh();
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            if (style == value) return;
            if (style with { Color = value.Color } != value) Refresh();
            style = value;
        }
    }

    /// <summary>Width and height in which the text is aligned, wrapped and shrunk. 0 is no limit.</summary>
    public Vector2 Room
    {
        get => room;
        set
        {
            if (room == value) return;
            room = value;
            Refresh();
        }
    }

    /// <summary>Switch it off for texts that players write: their tags are shown as they are.</summary>
    public bool HasTags
    {
        get => hasTags;
        set
        {
            if (hasTags == value) return;
            hasTags = value;
            Refresh();
        }
    }

    public Vector2 Size => Layout.Size;

    /// <summary>Number of characters without tags.</summary>
    public int Length => Layout.Length;

    /// <summary>Number of visible characters, for texts that appear letter by letter. The layout stays that of the whole text.</summary>
    public int Shown { get; set; } = int.MaxValue;

    /// <summary>Returns the upper end of the caret before a character, or after the last one for the text's length.</summary>
    public Vector2 CaretBefore(int character) => Layout.PlaceBefore(character);

    /// <summary>Returns the character before which a click puts the caret. Only for texts of one line without tags.</summary>
    public int CharacterAt(float x)
    {
        var best = 0;
        for (var i = 1; i <= Length; i++)
            if (Math.Abs(CaretBefore(i).X - x) < Math.Abs(CaretBefore(best).X - x)) best = i;
        return best;
    }

    /// <summary>Makes the text be laid out again when it is next used.</summary>
    void Refresh() => laidOutFor = -1;

    /// <summary>Adds the text to a picture. The matrix transforms its space to window pixels.</summary>
    /// <param name="tint">Colours all letters but those with a colour of their own, which only take its alpha.</param>
    public void Draw(DrawList list, in Matrix3x2 toWindow, Color tint, Look look = default)
    {
        if (length > 0 && tint.A > 0) painter.Paint(list, Layout, Shown, style, toWindow, tint, look);
    }

    TextLayout Layout
    {
        get
        {
            if (laidOutFor == Fonts.Version) return layout;
            layout.Fill(characters.AsSpan(0, length), hasTags, style, room);
            laidOutFor = Fonts.Version;
            return layout;
        }
    }
}
