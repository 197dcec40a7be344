using Engine.Objects;

namespace Game.Journey.Battlefield.Props;

/// <summary>Swings its object like a pendulum.</summary>
public sealed class RotateKnife : Component, IFixedStep
{
    /// <summary>Radians per second of the swing's phase, and degrees to each side.</summary>
    public float moveSpeed = 2, rangeAngle = 60;

    /// <summary>Head start in seconds, so that neighbours take turns.</summary>
    public float offset;

    float time;

    /// <summary>One physics step of the swing.</summary>
    public void Step(float seconds)
    {
        time += seconds;
        Object.Rotation = rangeAngle * MathF.Cos(moveSpeed * (time + offset));
    }
}
