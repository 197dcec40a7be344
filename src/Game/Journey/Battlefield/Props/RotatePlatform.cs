using Engine.Objects;
using Engine.Physics;

namespace Game.Journey.Battlefield.Props;

/// <summary>Turns without end.</summary>
public sealed class RotatePlatform : Component, IFixedStep
{
    /// <summary>What carries those who stand on it. Without one only the picture turns, and what hangs on it.</summary>
    public Body? rb;

    public float speed = 40;   // degrees per second

    public void Step(float seconds)
    {
        if (rb is null) Object.Rotation += speed * seconds;
        else rb.AngularVelocity = speed;
    }
}
