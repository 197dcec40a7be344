using System.Numerics;

namespace Engine.Drawing;

/// <summary>
/// A named part of a texture. Sizes are in drawing units, before trimming and packing: a sprite looks the same
/// whatever resolution it was packed at.
/// </summary>
public sealed class Sprite
{
    public required string Name { get; init; }
    public required Texture Texture { get; init; }

    /// <summary>Corners in the texture, 0..1.</summary>
    public Vector2 UvMin { get; init; }
    public Vector2 UvMax { get; init; } = Vector2.One;

    /// <summary>The whole drawing's size, empty borders included.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>The drawing's origin, measured from its upper left corner, y down.</summary>
    public Vector2 Pivot { get; init; }

    /// <summary>The packed part's upper left corner and size within the drawing, y down.</summary>
    public Vector2 TrimOffset { get; init; }
    public Vector2 TrimSize { get; init; }

    /// <summary>Widths of the edges that keep their size when the sprite is stretched: left, top, right, bottom. All 0: not sliced.</summary>
    public Vector4 Slice { get; init; }
}
