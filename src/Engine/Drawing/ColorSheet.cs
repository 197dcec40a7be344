using System.Numerics;
using Engine.Text;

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
        if (color.A > 0) Fill(list, Vector2.Zero, new Vector2(list.Width, list.Height), Matrix3x2.Identity, color * state.Tint);
    }

    /// <summary>Adds a rectangle in one colour, given by two corners.</summary>
    public static void Fill(DrawList list, Vector2 min, Vector2 max, in Matrix3x2 toWindow, Color color)
    {
        var (texture, uv) = GlyphAtlas.Shared.Solid;
        list.AddQuad(texture, min, max, uv, uv, toWindow, color);
    }
}
