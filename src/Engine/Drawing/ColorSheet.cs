using System.Numerics;

namespace Engine.Drawing;

/// <summary>Fills the whole window with one colour, at its place in the drawing order.</summary>
public sealed class ColorSheet : Renderer
{
    public float Alpha
    {
        get => color.A;
        set => color = color.WithAlpha(value);
    }

    protected internal override void Paint(DrawList list, in PaintState state)
    {
        if (color.A > 0) list.AddRectangle(Vector2.Zero, new Vector2(list.Width, list.Height), Matrix3x2.Identity, color * state.Tint);
    }
}
