using System.Numerics;
using Engine.Drawing;

namespace Game.Journey.Battlefield.Maps;

/// <summary>Opacity that falls from 1 at one point to 0 at the other.</summary>
readonly record struct Fade(Vector2 From, Vector2 To)
{
    /// <summary>The opacity at a point.</summary>
    public float At(Vector2 point) => 1 - Math.Clamp(Vector2.Dot(point - From, To - From) / (To - From).LengthSquared(), 0, 1);
}

/// <summary>
/// Static pieces of a stage, cut and placed once. Only those in sight are drawn. Positions are in drawing units, y down.
/// </summary>
sealed class StripMesh
{
    /// <summary>A quad with a part of a texture. Left and Right are its outermost X; without a fade it is opaque.</summary>
    readonly record struct Piece(
        Texture Texture, Vector2 A, Vector2 B, Vector2 C, Vector2 D, Vector2 UvA, Vector2 UvB, Vector2 UvC, Vector2 UvD,
        float Left, float Right, Fade? Fade);

    readonly List<Piece> pieces = [];

    /// <summary>Adds a quad with any part of a texture.</summary>
    public void Add(Texture texture, ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> uvs, Fade? fade = null)
    {
        var left = Math.Min(Math.Min(corners[0].X, corners[1].X), Math.Min(corners[2].X, corners[3].X));
        var right = Math.Max(Math.Max(corners[0].X, corners[1].X), Math.Max(corners[2].X, corners[3].X));
        pieces.Add(new Piece(texture, corners[0], corners[1], corners[2], corners[3], uvs[0], uvs[1], uvs[2], uvs[3], left, right, fade));
    }

    /// <summary>
    /// Adds a sprite with its pivot at a position, clipped to a window around the pivot, then sheared (y grows by
    /// <paramref name="slope"/> along x) and optionally mirrored.
    /// </summary>
    public void Add(Sprite sprite, Vector2 at, Vector2 windowMin, Vector2 windowMax, float slope = 0, bool mirrored = false, Fade? fade = null)
    {
        var fullMin = sprite.TrimOffset - sprite.Pivot;
        var min = Vector2.Max(fullMin, windowMin);
        var max = Vector2.Min(fullMin + sprite.TrimSize, windowMax);
        if (min.X >= max.X || min.Y >= max.Y) return;

        var perUnit = (sprite.UvMax - sprite.UvMin) / sprite.TrimSize;
        var (uvMin, uvMax) = (sprite.UvMin + (min - fullMin) * perUnit, sprite.UvMin + (max - fullMin) * perUnit);
        var side = mirrored ? -1 : 1;
        Vector2 Place(float x, float y) => at + new Vector2(x * side, y + x * side * slope);
        Add(sprite.Texture,
            [Place(min.X, min.Y), Place(max.X, min.Y), Place(max.X, max.Y), Place(min.X, max.Y)],
            [uvMin, new Vector2(uvMax.X, uvMin.Y), uvMax, new Vector2(uvMin.X, uvMax.Y)], fade);
    }

    /// <summary>Adds a whole sprite with its pivot at a position.</summary>
    public void Add(Sprite sprite, Vector2 at, float slope = 0, bool mirrored = false) =>
        Add(sprite, at, new Vector2(float.MinValue), new Vector2(float.MaxValue), slope, mirrored);

    public void Paint(DrawList list, in Matrix3x2 toWindow, Color color)
    {
        var solid = color.Premultiplied();
        var beyond = list.Height * InBetweens.Leap;
        foreach (ref readonly var piece in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(pieces))
        {
            if (piece.Right * toWindow.M11 + toWindow.M31 < -beyond || piece.Left * toWindow.M11 + toWindow.M31 > list.Width + beyond) continue;

            var fade = piece.Fade;
            var corners = list.AddQuad(piece.Texture);
            corners[0] = new Vertex { Position = Vector2.Transform(piece.A, toWindow), Uv = piece.UvA, Color = Shade(piece.A) };
            corners[1] = new Vertex { Position = Vector2.Transform(piece.B, toWindow), Uv = piece.UvB, Color = Shade(piece.B) };
            corners[2] = new Vertex { Position = Vector2.Transform(piece.C, toWindow), Uv = piece.UvC, Color = Shade(piece.C) };
            corners[3] = new Vertex { Position = Vector2.Transform(piece.D, toWindow), Uv = piece.UvD, Color = Shade(piece.D) };

            uint Shade(Vector2 corner) => fade is { } one ? color.WithAlpha(color.A * one.At(corner)).Premultiplied() : solid;
        }
    }
}
