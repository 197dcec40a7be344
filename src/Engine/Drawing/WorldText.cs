using System.Numerics;
using Engine.Text;

namespace Engine.Drawing;

/// <summary>A text in the world, centred on its object: a name, or a number above a fighter.</summary>
public sealed class WorldText : Renderer
{
    /// <summary>Text units per world unit, so that letters are set at a size that reads well on the screen.</summary>
    const float UnitsPerWorldUnit = 84;

    readonly TextBlock block = new() { Style = new TextStyle { Align = TextAlign.Centre, Anchor = TextAnchor.Middle } };

    public string Text { get => block.Text; set => block.Text = value; }
    public float Size { get => block.Style.Size; set => block.Style = block.Style with { Size = value }; }
    public float Outline { get => block.Style.OutlineWidth; set => block.Style = block.Style with { OutlineWidth = value }; }
    public Color OutlineColor { get => block.Style.OutlineColor; set => block.Style = block.Style with { OutlineColor = value }; }

    /// <summary>Longest line in world units; 0 is no limit. Longer texts wrap, and their last line stands on the object.</summary>
    public float Width
    {
        get => block.Room.X / UnitsPerWorldUnit;
        set
        {
            block.Room = new Vector2(value * UnitsPerWorldUnit, 0);
            block.Style = block.Style with { Wraps = value > 0, Anchor = value > 0 ? TextAnchor.Bottom : TextAnchor.Middle };
        }
    }

    /// <summary>Size of the text in world units.</summary>
    public Vector2 Extent => block.Size / UnitsPerWorldUnit;

    /// <summary>Creates no string: for numbers that change all the time.</summary>
    public void SetText(ReadOnlySpan<char> text) => block.SetText(text);

    protected internal override void Paint(DrawList list, in PaintState state)
    {
        const float Scale = 1 / UnitsPerWorldUnit;
        var corner = Matrix3x2.CreateTranslation(-block.Room.X / 2, 0);
        block.Draw(list, corner * Matrix3x2.CreateScale(Scale, -Scale) * Object.WorldMatrix * state.ToWindow, color * state.Tint, Look);
    }
}
