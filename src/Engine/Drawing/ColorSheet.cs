using System.Numerics;
using Engine.Text;

namespace Engine.Drawing;

/// <summary>One colour over the whole window, at its place in the painting order.</summary>
public sealed class ColorSheet : Renderer
{
    public float Alpha
    {
        get => color.A;
        set => color = color.WithAlpha(value);
    }

    protected internal override void Paint(DrawList list, in PaintState state)
    {
        if (color.A <= 0) return;
        var (texture, uv) = GlyphAtlas.Shared.Solid;
        list.AddQuad(texture, Vector2.Zero, new Vector2(list.Width, list.Height), uv, uv, Matrix3x2.Identity, color * state.Tint);
    }
}
