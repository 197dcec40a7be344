using System.Numerics;
using Engine.Objects;

namespace Game.Journey.Battlefield.Props;

/// <summary>Stretches a rail's drawing from the first waypoint of a track to the last.</summary>
public sealed class Rail : Component
{
    /// <summary>Length of the drawing in world units.</summary>
    public float length = 4.86f;
    public GameObject wayTrans = null!;   // its children are the waypoints

    protected override void OnStart()
    {
        var (from, to) = (wayTrans.Children[0].Position, wayTrans.Children[^1].Position);
        var line = to - from;
        Object.Position = (from + to) / 2;
        Object.Rotation = MathF.Atan2(line.Y, line.X) * 180 / MathF.PI;
        Object.Scale = new Vector2(line.Length() / length, 1);
    }
}
