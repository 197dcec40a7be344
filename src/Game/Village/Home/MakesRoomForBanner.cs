using Engine.Motion;
using Engine.Objects;
using Game.Village.Progression.Objectives;

namespace Game.Village.Home;

/// <summary>Moves its object up while a <see cref="QuestCompleteNotiBanner"/> takes its place.</summary>
public sealed class MakesRoomForBanner : Component, IFrame
{
    bool isUp;

    /// <summary>Whenever the object is shown again, it starts in its usual place.</summary>
    protected override void OnEnabled() => isUp = false;

    public void Frame()
    {
        if (QuestCompleteNotiBanner.Instance is { IsOpen: true } == isUp) return;
        isUp = !isUp;
        Get<AnimationController>()!.Play(isUp ? "Up" : "Down");
    }
}
