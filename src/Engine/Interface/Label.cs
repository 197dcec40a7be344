using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Text;

namespace Engine.Interface;

/// <summary>
/// A text in its rectangle. Size and weight follow from its <see cref="Kind"/>. A line that is too long shrinks a little, so
/// that translations fit.
/// </summary>
public sealed class Label : Graphic, IMeasured
{
    const float LeastScale = 0.7f;   // a line that is too long shrinks at most to this share of its size

    readonly TextBlock block = new();
    TextKind kind;
    Dock align = Dock.Centre;
    float size, outline = -1;
    Color outlineColor = InterfaceColors.Outline;
    bool wraps, struckThrough, cutsOff, hasShadow;
    bool isStyleUpToDate;

    public Label() => color = InterfaceColors.Text;

    public string Text
    {
        get => block.Text;
        set
        {
            value ??= "";
            if (block.Text == value) return;
            block.Text = value;
            ContentChanged();
        }
    }

    public TextKind Kind { get => kind; set => Set(ref kind, value); }

    /// <summary>The position of the text in its rectangle.</summary>
    public Dock Align { get => align; set => Set(ref align, value); }

    /// <summary>Size of the letters in canvas units. 0: the size of the <see cref="Kind"/>.</summary>
    public float Size { get => size; set => Set(ref size, value); }

    /// <summary>Breaks the text into lines at the rectangle's width.</summary>
    public bool Wraps { get => wraps; set => Set(ref wraps, value); }
    public bool StruckThrough { get => struckThrough; set => Set(ref struckThrough, value); }

    /// <summary>Ends a text that does not fit with "…" instead of shrinking it.</summary>
    public bool CutsOff { get => cutsOff; set => Set(ref cutsOff, value); }

    /// <summary>Width of the outline in canvas units. Below 0: the width of the <see cref="Kind"/>.</summary>
    public float Outline { get => outline; set => Set(ref outline, value); }
    public Color OutlineColor { get => outlineColor; set => Set(ref outlineColor, value); }
    public bool Shadow { get => hasShadow; set => Set(ref hasShadow, value); }

    /// <summary>Whether tags format the text. Off for texts that players write: their tags are shown as written.</summary>
    public bool HasTags
    {
        get => block.HasTags;
        set
        {
            block.HasTags = value;
            ContentChanged();
        }
    }

    /// <summary>Changes the text without creating a string: for numbers that change all the time.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        block.SetText(text);
        ContentChanged();
    }

    /// <summary>Number of visible characters, for texts that appear letter by letter.</summary>
    [NotAuthored] public int ShownLetters { get => block.Shown; set => block.Shown = value; }

    /// <summary>Number of characters without tags.</summary>
    public int Length => block.Length;

    /// <summary>The middle of the caret in front of a character, in the rectangle's own space.</summary>
    public Vector2 CaretBefore(int character)
    {
        Prepare(Rect.Size);
        return new Vector2(Rect.Min.X + block.CaretBefore(character).X, Rect.Centre.Y);
    }

    /// <summary>The character before which a click at a point puts the caret.</summary>
    public int CharacterAt(Vector2 local)
    {
        Prepare(Rect.Size);
        return block.CharacterAt(local.X - Rect.Min.X);
    }

    /// <summary>The size of the text in its present rectangle.</summary>
    public Vector2 TextSize
    {
        get
        {
            Prepare(Rect.Size);
            return block.Size;
        }
    }

    Vector2 IMeasured.Measure(Vector2 room)
    {
        Prepare(new Vector2(wraps && float.IsFinite(room.X) ? room.X : 0, 0));
        return Vector2.Min(new Vector2(MathF.Ceiling(block.Size.X), MathF.Ceiling(block.Size.Y)), room);
    }

    protected internal override void Paint(DrawList list, in PaintState state)
    {
        var size = Rect.Size;
        Prepare(size);
        var corner = FromCorner(state);
        if (!wraps) corner = Matrix3x2.CreateTranslation(0, size.Y * (1 - Docks.Anchors(align).Pivot.Y)) * corner;
        block.Draw(list, corner, color * state.Tint, Look);
    }

    /// <summary>Updates the style and room of the text block. Necessary before measuring or drawing it.</summary>
    void Prepare(Vector2 room)
    {
        if (!isStyleUpToDate)
        {
            block.Style = Style();
            isStyleUpToDate = true;
        }
        block.Room = wraps ? room : room with { Y = 0 };   // a low rectangle does not make a single line smaller
    }

    TextStyle Style()
    {
        var letters = size > 0 ? size : kind.Size();
        var part = Docks.Anchors(align).Pivot;
        return new TextStyle
        {
            Size = letters, Weight = kind.Weight(), Wraps = wraps, StruckThrough = struckThrough, CutsOff = cutsOff,
            Align = part.X < 0.5f ? TextAlign.Left : part.X > 0.5f ? TextAlign.Right : TextAlign.Centre,
            Anchor = part.Y > 0.5f ? TextAnchor.Top : part.Y < 0.5f ? TextAnchor.Bottom : TextAnchor.Middle,
            OutlineWidth = outline >= 0 ? outline : kind.Outline(), OutlineColor = outlineColor,
            ShadowOffset = hasShadow ? new Vector2(0, letters * 0.07f) : Vector2.Zero,
            LeastSize = cutsOff ? 0 : letters * LeastScale,
        };
    }

    /// <summary>Changes a field that the style depends on.</summary>
    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        isStyleUpToDate = false;
        ContentChanged();
    }
}
