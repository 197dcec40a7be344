using Engine.Drawing;
using Engine.Objects;
using Engine.Time;

namespace Game.Journey.Battlefield.Props;

/// <summary>Rotates pieces of a prop, continuously or as the prop moves.</summary>
public sealed class RotatingPieces : Component, IFrame
{
    public List<string> pieces = [];

    /// <summary>Degrees per second.</summary>
    public float speed;

    /// <summary>Degrees for each unit that the prop moves to the right.</summary>
    public float perUnit;

    PropRenderer look = null!;
    float angle;   // in degrees
    float lastX;   // the prop's X in the last frame

    protected override void OnCreated() => look = Get<PropRenderer>()!;
    protected override void OnEnabled() => lastX = Object.Position.X;

    /// <summary>One frame of the rotation.</summary>
    public void Frame()
    {
        var x = Object.Position.X;
        angle = (angle + speed * Clock.FrameSeconds + perUnit * (x - lastX)) % 360;
        lastX = x;
        foreach (var piece in pieces) look.Turn(piece, angle);
    }
}
