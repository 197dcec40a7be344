using Engine.Objects;

namespace Game.Journey.Battlefield.Props;

/// <summary>Swings its object like a pendulum.</summary>
public sealed class RotateKnife : Component, IFixedStep
{
    public float moveSpeed = 2;   // radians per second of the swing's phase: a swing to and fro has 2 pi
    public float rangeAngle = 60;   // largest angle to each side, in degrees

    /// <summary>Head start in seconds, so that neighbours take turns.</summary>
    public float offset;

    float time;   // seconds of swinging so far

    /// <summary>One physics step of the swing.</summary>
    public void Step(float seconds)
    {
        time += seconds;
        Object.Rotation = rangeAngle * MathF.Cos(moveSpeed * (time + offset));
    }
}
