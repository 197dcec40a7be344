using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Journey.Battlefield.Maps;

namespace Game.Journey.Battlefield.Props;

/// <summary>A platform that moves between waypoints: it accelerates until half-way, slows down, then pauses.</summary>
public sealed class MovingPlatform : Component, IFixedStep
{
    public Body rb = null!;
    public float delayTime = 2;   // seconds of the pause at each waypoint
    public float moveSpeed = 2;   // highest speed, reached half-way, in units per second

    /// <summary>Its children are the waypoints.</summary>
    public GameObject? wayTrans;

    Track? track;
    Vector2 acceleration;   // until half-way, in units per second squared; then reversed
    float halfwaySeconds;   // from a waypoint to half-way to the next
    float movedSeconds;   // since the platform left the last waypoint
    float pauseSeconds;   // left of the current pause

    protected override void OnStart()
    {
        track = Track.Of(wayTrans);
        if (Get<PropRenderer>() is { } look) look.prop = StageTheme.Prop("moving-platform");
    }

    /// <summary>One physics step toward the next waypoint, or of the pause.</summary>
    public void Step(float seconds)
    {
        if (track is null) return;
        if (pauseSeconds > 0)
        {
            pauseSeconds -= seconds;
            return;
        }
        if (movedSeconds + seconds > 2 * halfwaySeconds)
        {
            HeadForNextPoint();
            return;
        }
        rb.Velocity += (movedSeconds >= halfwaySeconds ? -acceleration : acceleration) * seconds;
        movedSeconds += seconds;
    }

    /// <summary>Aims at the next waypoint. The platform leaves after its pause.</summary>
    void HeadForNextPoint()
    {
        track!.Advance();
        var offset = track.Goal - Object.Position;
        var length = Math.Max(offset.Length(), 0.01f);
        rb.Velocity = Vector2.Zero;
        acceleration = offset / length * (moveSpeed * moveSpeed / length);
        (halfwaySeconds, movedSeconds, pauseSeconds) = (length / moveSpeed, 0, delayTime);
    }
}
