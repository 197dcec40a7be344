using System.Numerics;

namespace Engine.Drawing;

/// <summary>A named part of a texture. Sizes are in drawing units, so a sprite looks the same whatever resolution it was packed at.</summary>
public sealed class Sprite
{
    Texture texture = null!;
    Vector2 uvMin, uvMax = Vector2.One, size, pivot, trimOffset, trimSize;
    Vector4 slice, room;
    Sprite[] parts = [];

    public required string Name { get; init; }
    public required Texture Texture { get => texture; init => texture = value; }

    /// <summary>Corners in the texture, 0..1.</summary>
    public Vector2 UvMin { get => uvMin; init => uvMin = value; }
    public Vector2 UvMax { get => uvMax; init => uvMax = value; }

    /// <summary>The whole drawing's size, empty borders included.</summary>
    public required Vector2 Size { get => size; init => size = value; }

    /// <summary>The drawing's origin, measured from its upper left corner, y down.</summary>
    public Vector2 Pivot { get => pivot; init => pivot = value; }

    /// <summary>The packed part's upper left corner and size within the drawing, y down.</summary>
    public Vector2 TrimOffset { get => trimOffset; init => trimOffset = value; }
    public Vector2 TrimSize { get => trimSize; init => trimSize = value; }

    /// <summary>Nine-slice borders, which keep their width when the sprite is stretched: left, top, right, bottom. All 0: not sliced.</summary>
    public Vector4 Slice { get => slice; init => slice = value; }

    /// <summary>
    /// Margins for shadows and ornaments around the drawn object: left, top, right, bottom. The interface fits the
    /// object itself into a rectangle; its margins extend beyond.
    /// </summary>
    public Vector4 Room { get => room; init => room = value; }

    /// <summary>
    /// Large drawings with much empty space are packed in several trimmed parts, which share size and pivot: drawing
    /// all of them at one place gives the whole. Empty for a drawing in one part.
    /// </summary>
    public Sprite[] Parts { get => parts; init => parts = value; }

    /// <summary>Replaces the drawing, so that everything that uses this sprite shows the new one.</summary>
    internal void Become(Sprite other)
    {
        texture = other.texture;
        (uvMin, uvMax) = (other.uvMin, other.uvMax);
        (size, pivot) = (other.size, other.pivot);
        (trimOffset, trimSize) = (other.trimOffset, other.trimSize);
        (slice, room, parts) = (other.slice, other.room, other.parts);
    }
}
