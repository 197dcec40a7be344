using System.Numerics;

namespace Engine.Drawing;

/// <summary>
/// Paints the moments between two frames, for screens that show more than 60 pictures a second. What both frames show is on
/// its way from one place to the other: every bone, letter and leaf. What has just appeared, turned round or jumped stands
/// where the later frame has it, and colours are the later frame's.
/// </summary>
public sealed class InBetweens
{
    /// <summary>
    /// In parts of the window's height. Nobody runs so far in one frame, and stones of the ground that look alike lie further
    /// apart. Who leaves out what is out of sight keeps what lies so near to the window's edges.
    /// </summary>
    public const float Leap = 0.08f;

    readonly DrawList picture = new();
    readonly Dictionary<int, Range> former = [];   // corners of each painter in the earlier frame

    // Of the painter whose turn it is
    int next;   // former quad that probably comes next
    Vector2 way;   // that its last quad has gone, backwards

    /// <summary>The moment that lies so far on the way, 0..1. The picture is filled anew by the next call.</summary>
    public DrawList Paint(DrawList from, DrawList to, float part)
    {
        if (part >= 1 || (from.Width, from.Height) != (to.Width, to.Height)) return to;

        FindPainters(from.Painters);
        picture.Begin(to.Width, to.Height);
        picture.Background = to.Background;
        var painter = 0;
        var before = ReadOnlySpan<Vertex>.Empty;
        foreach (ref readonly var command in to.Commands)
        {
            (picture.Mask, picture.Clip) = (command.Mask, command.Clip);
            for (var quad = command.FirstQuad; quad < command.FirstQuad + command.QuadCount; quad++)
            {
                if (to.Painters[quad] != painter)
                {
                    painter = to.Painters[quad];
                    before = from.Vertices[former.GetValueOrDefault(painter)];
                    (next, way) = (0, Vector2.Zero);
                }
                var corners = picture.AddQuad(command.Texture, command.HasLook);
                to.Vertices.Slice(quad * 4, 4).CopyTo(corners);
                TakeBack(corners, before, 1 - part);
            }
        }
        return picture;
    }

    void FindPainters(ReadOnlySpan<int> painters)
    {
        former.Clear();
        for (int first = 0, end; first < painters.Length; first = end)
        {
            for (end = first + 1; end < painters.Length && painters[end] == painters[first];) end++;
            former[painters[first]] = (first * 4)..(end * 4);
        }
    }

    /// <summary>
    /// Finds a quad among its painter's former ones, mostly the next: what went or came shifts the others. A drawing that has
    /// changed goes along with the one in whose place it stands, or else with its neighbour.
    /// </summary>
    void TakeBack(Span<Vertex> corners, ReadOnlySpan<Vertex> before, float part)
    {
        var count = before.Length / 4;
        for (var i = next; i < next + count; i++)
        {
            var same = before.Slice(i % count * 4, 4);
            if (same[0].Uv != corners[0].Uv || same[2].Uv != corners[2].Uv || !IsNear(same, corners)) continue;
            way = same[0].Position - corners[0].Position;
            for (var corner = 0; corner < 4; corner++) corners[corner].Position = Vector2.Lerp(corners[corner].Position, same[corner].Position, part);
            next = i % count + 1;
            return;
        }

        if (next < count && IsNear(before.Slice(next * 4, 4), corners)) way = LeastWay(before.Slice(next++ * 4, 4), corners);
        foreach (ref var corner in corners) corner.Position += way * part;
    }

    /// <summary>Of the corner that has moved least: the pictures of a clip are cut out differently.</summary>
    static Vector2 LeastWay(ReadOnlySpan<Vertex> before, ReadOnlySpan<Vertex> now)
    {
        var least = before[0].Position - now[0].Position;
        for (var corner = 1; corner < 4; corner++)
            if (before[corner].Position - now[corner].Position is var other && other.LengthSquared() < least.LengthSquared()) least = other;
        return least;
    }

    /// <summary>It has neither jumped nor turned round.</summary>
    bool IsNear(ReadOnlySpan<Vertex> before, ReadOnlySpan<Vertex> now) =>
        Vector2.Distance(before[0].Position + before[2].Position, now[0].Position + now[2].Position) / 2 < picture.Height * Leap
        && Vector2.Dot(before[1].Position - before[0].Position, now[1].Position - now[0].Position) > 0
        && Vector2.Dot(before[3].Position - before[0].Position, now[3].Position - now[0].Position) > 0;
}
