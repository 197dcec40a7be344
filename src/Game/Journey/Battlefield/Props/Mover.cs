using System.Numerics;
using Engine.Objects;

namespace Game.Journey.Battlefield.Props;

/// <summary>Moves its object between waypoints at constant speed, and pauses at each: saws, rolling piles.</summary>
public sealed class Mover : Component, IFixedStep
{
    const float ReachedDistance = 0.1f;   // a waypoint counts as reached this close to it, in units

    /// <summary>Its children are the waypoints. They must not be children of the moving object.</summary>
    public GameObject? wayTrans;
    public float moveSpeed = 2;   // units per second
    public float delayTime = 2;   // seconds of the pause at each waypoint

    Track? track;
    float pauseSeconds;   // left of the current pause

    /// <summary>1 while moving to the right, -1 to the left, 0 during a pause.</summary>
    public int Heading { get; private set; }

    protected override void OnStart() => track = Track.Of(wayTrans);

    /// <summary>One physics step toward the next waypoint, or of the pause.</summary>
    public void Step(float seconds)
    {
        Heading = 0;
        if (track is null) return;
        if (pauseSeconds > 0)
        {
            pauseSeconds -= seconds;
            return;
        }
        var offset = track.Goal - Object.Position;
        if (offset.Length() < ReachedDistance)
        {
            track.Advance();
            pauseSeconds = delayTime;
            return;
        }
        Heading = offset.X >= 0 ? 1 : -1;
        Object.Position += Vector2.Normalize(offset) * Math.Min(offset.Length(), moveSpeed * seconds);
    }
}
