using System.Numerics;
using Engine.Objects;

namespace Game.Journey.Battlefield.Props;

/// <summary>
/// Waypoints between which an object moves to and fro. With three or more, the first is only the starting point. The
/// waypoints are the children of an object; a track needs two at least.
/// </summary>
sealed class Track
{
    readonly Vector2[] points;
    int direction = 1;   // -1 on the way back to the first waypoints

    Track(Vector2[] points) => this.points = points;

    /// <summary>The track of that object's children. Null if there are fewer than two.</summary>
    public static Track? Of(GameObject? holder) =>
        holder is { Children.Count: >= 2 } ? new Track([.. holder.Children.Select(static point => point.Position)]) : null;

    /// <summary>Index of the waypoint to which the object moves.</summary>
    public int Index { get; private set; }
    public Vector2 Goal => points[Index];

    /// <summary>Aims at the next waypoint, and turns back at the ends.</summary>
    public void Advance()
    {
        var next = Index + direction;
        if (next < 1 || next >= points.Length)
        {
            next = Index - direction;
            direction = -direction;
        }
        Index = Math.Clamp(next, 0, points.Length - 1);
    }
}
