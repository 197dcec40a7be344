/*
 * Draws its sprite at its object's place in the world, or nothing while it is null.
 */
using System.Numerics;

namespace Engine.Drawing;

public sealed class SpriteRenderer : Renderer
{
    public Sprite? sprite;

    /// <summary>Drawing units per world unit.</summary>
    public float unitsPerWorldUnit = 88.9f;

    protected internal override void Paint(DrawList list, in PaintState state)
    {
        if (sprite == null) return;
        var size = 1 / unitsPerWorldUnit;
        // Negative y turns the sprite's y-down units to the world's y up.
        list.AddSprite(sprite, Matrix3x2.CreateScale(size, -size) * Object.WorldMatrix * state.ToWindow, color * state.Tint, Look);
    }
}
