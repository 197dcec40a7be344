using System.Numerics;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>Black for titles, buttons and numbers; SemiBold for labels and second lines.</summary>
public enum FontWeight : byte { Black, SemiBold }

public enum TextAlign : byte { Left, Centre, Right }

public enum TextAnchor : byte { Top, Middle, Bottom }

/// <summary>How a text looks and how it fills its room. All lengths are in the units of the text's own space.</summary>
public readonly record struct TextStyle()
{
    public FontWeight Weight { get; init; }
    public float Size { get; init; } = 27;
    public Color Color { get; init; } = Color.White;

    /// <summary>Width that is visible around the letters; 0 is no outline.</summary>
    public float OutlineWidth { get; init; }
    public Color OutlineColor { get; init; } = Color.Black;

    /// <summary>Offset of a second copy of letters and outline behind the text; y down. Zero is no shadow.</summary>
    public Vector2 ShadowOffset { get; init; }
    public Color ShadowColor { get; init; } = Color.Black.WithAlpha(0.4f);

    public TextAlign Align { get; init; }
    public TextAnchor Anchor { get; init; }

    /// <summary>Starts a new line where the room's width ends.</summary>
    public bool Wraps { get; init; }
    public float LineSpacing { get; init; } = 1;

    /// <summary>Extra space between letters.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>Size down to which a text shrinks if it does not fit its room. 0: it keeps its size.</summary>
    public float LeastSize { get; init; }

    /// <summary>Cuts off what does not fit and ends the text with "…".</summary>
    public bool CutsOff { get; init; }

    public bool StruckThrough { get; init; }
}
