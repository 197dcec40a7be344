using Engine.Objects;
using Engine.Physics;

namespace Game.Journey.Battlefield.Props;

/// <summary>Rotates its object continuously.</summary>
public sealed class RotatePlatform : Component, IFixedStep
{
    /// <summary>The body that carries fighters. Without one, only the object itself and its children turn.</summary>
    public Body? rb;

    public float speed = 40;   // degrees per second

    /// <summary>One physics step of the rotation.</summary>
    public void Step(float seconds)
    {
        if (rb is null) Object.Rotation += speed * seconds;
        else rb.AngularVelocity = speed;
    }
}
