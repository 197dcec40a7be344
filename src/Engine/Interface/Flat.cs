using System.Numerics;
using Engine.Drawing;
using Engine.Text;

namespace Engine.Interface;

/// <summary>A rectangle of one colour, or with a gradient from top to bottom: shades, lines, flat fills.</summary>
public sealed class Flat : Graphic
{
    /// <summary>The colour at the lower edge. Null: the whole rectangle has one colour.</summary>
    public Color? bottomColor;

    protected internal override void Paint(DrawList list, in PaintState state)
    {
        var (texture, uv) = GlyphAtlas.Shared.Solid;
        var top = color * state.Tint;
        list.AddQuad(texture, Vector2.Zero, Rect.Size, uv, uv, FromCorner(state), top, Look);
        if (bottomColor is not { } end) return;

        var corners = list.LastQuad;
        corners[2].Color = corners[3].Color = (end * state.Tint).Premultiplied();
    }
}
