using System.Numerics;

namespace Engine.Drawing;

/// <summary>
/// Interpolates between two frames, for screens that show more than 60 pictures a second. Everything that both frames
/// show moves smoothly, with every bone and corner. A figure that turns round or changes its pose abruptly moves as a
/// whole, in its new pose. Colours, and things that have just appeared or jumped, are those of the later frame.
/// </summary>
public sealed class InBetweens
{
    /// <summary>
    /// In parts of the window's height: a thing that moves further within a frame has jumped, and is not interpolated.
    /// Code that skips invisible things must keep those this close to the window's edges.
    /// </summary>
    public const float Leap = 0.15f;

    readonly DrawList picture = new();
    readonly Dictionary<(int Renderer, int Number), int> former = [];

    /// <summary>Returns the picture at <paramref name="part"/> of the way, 0..1. The next call reuses the list.</summary>
    public DrawList Paint(DrawList from, DrawList to, float part)
    {
        if (part >= 1 || (from.Width, from.Height) != (to.Width, to.Height)) return to;

        former.Clear();
        for (var i = 0; i < from.Things.Length; i++) former[(from.Things[i].Renderer, from.Things[i].Number)] = i;
        picture.Copy(to);
        for (var i = 0; i < to.Things.Length; i++)
        {
            var thing = to.Things[i];
            if (!former.TryGetValue((thing.Renderer, thing.Number), out var same)) continue;
            var movement = from.Things[same].Place - thing.Place;
            if (movement.Length() < to.Height * Leap) TakeBack(picture.CornersOf(i), from.CornersOf(same), movement, 1 - part);
        }
        return picture;
    }

    void TakeBack(Span<Vertex> corners, ReadOnlySpan<Vertex> before, Vector2 movement, float part)
    {
        var glides = corners.Length == before.Length;
        for (var quad = 0; glides && quad < corners.Length; quad += 4) glides = Glides(corners.Slice(quad, 4), before.Slice(quad, 4), movement);
        for (var i = 0; i < corners.Length; i++)
            corners[i].Position += (glides ? before[i].Position - corners[i].Position : movement) * part;
    }

    /// <summary>
    /// True if the quad shows the same drawing, has moved roughly with its thing, and was neither flipped nor turned by
    /// more than 90 degrees.
    /// </summary>
    bool Glides(ReadOnlySpan<Vertex> now, ReadOnlySpan<Vertex> before, Vector2 movement)
    {
        var (right, down) = (now[1].Position - now[0].Position, now[3].Position - now[0].Position);
        var (rightBefore, downBefore) = (before[1].Position - before[0].Position, before[3].Position - before[0].Position);
        return now[0].Uv == before[0].Uv && now[2].Uv == before[2].Uv
            && Vector2.Distance(before[0].Position - now[0].Position, movement) < picture.Height * Leap
            && Vector2.Dot(right, rightBefore) >= 0
            && Vector2.Cross(right, down) * Vector2.Cross(rightBefore, downBefore) >= 0;
    }
}
