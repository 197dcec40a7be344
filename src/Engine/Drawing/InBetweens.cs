using System.Numerics;

namespace Engine.Drawing;

/// <summary>
/// Paints the moments between two frames, for screens that show more than 60 pictures a second. What both frames show is on
/// its way from one place to the other, with every bone and corner. Who turns round or takes up another pose at once does so
/// on the way. What has just appeared or jumped stands where the later frame has it, and colours are the later frame's.
/// </summary>
public sealed class InBetweens
{
    /// <summary>
    /// In parts of the window's height: who gets further in one frame has jumped. Who leaves out what is out of sight keeps
    /// what lies so near to the window's edges.
    /// </summary>
    public const float Leap = 0.15f;

    readonly DrawList picture = new();
    readonly Dictionary<(int Renderer, int Number), int> former = [];

    /// <summary>The moment that lies so far on the way, 0..1. The picture is filled anew by the next call.</summary>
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
            var way = from.Things[same].Place - thing.Place;
            if (way.Length() < to.Height * Leap) TakeBack(picture.CornersOf(i), from.CornersOf(same), way, 1 - part);
        }
        return picture;
    }

    void TakeBack(Span<Vertex> corners, ReadOnlySpan<Vertex> before, Vector2 way, float part)
    {
        var glides = corners.Length == before.Length;
        for (var quad = 0; glides && quad < corners.Length; quad += 4) glides = Glides(corners.Slice(quad, 4), before.Slice(quad, 4), way);
        for (var i = 0; i < corners.Length; i++)
            corners[i].Position += (glides ? before[i].Position - corners[i].Position : way) * part;
    }

    /// <summary>It shows the same drawing, about where its thing has taken it, and has not turned so far that it would shrink on the straight way.</summary>
    bool Glides(ReadOnlySpan<Vertex> now, ReadOnlySpan<Vertex> before, Vector2 way)
    {
        var (right, down) = (now[1].Position - now[0].Position, now[3].Position - now[0].Position);
        var (rightBefore, downBefore) = (before[1].Position - before[0].Position, before[3].Position - before[0].Position);
        return now[0].Uv == before[0].Uv && now[2].Uv == before[2].Uv
            && Vector2.Distance(before[0].Position - now[0].Position, way) < picture.Height * Leap
            && Vector2.Dot(right, rightBefore) >= 0
            && Vector2.Cross(right, down) * Vector2.Cross(rightBefore, downBefore) >= 0;
    }
}
