using Engine.Objects;

namespace Game.Journey.Campaign.Props;

/// <summary>Turns without end.</summary>
public sealed class RotatePlatform : Component, IFixedStep
{
    public float speed = 40;   // degrees per second

    public void Step(float seconds) => Object.Rotation += speed * seconds;
}
