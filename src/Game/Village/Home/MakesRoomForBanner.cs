using Engine.Motion;
using Engine.Objects;
using Game.Shell.Popups;
using Game.Village.Progression.Objectives;

namespace Game.Village.Home;

/// <summary>Moves its object up while a <see cref="QuestCompleteNotiBanner"/> or a short message takes its place.</summary>
public sealed class MakesRoomForBanner : Component, IFrame
{
    bool isUp;

    static bool IsPlaceTaken =>
        QuestCompleteNotiBanner.Instance is { IsOpen: true } || LockMessagePopUp.Instance is { IsOpen: true } || QuickMessagePopup.Instance is { IsOpen: true };

    /// <summary>Whenever the object is shown again, it starts in its usual place.</summary>
    protected override void OnEnabled() => isUp = false;

    public void Frame()
    {
        if (IsPlaceTaken == isUp) return;
        isUp = !isUp;
        Get<AnimationController>()!.Play(isUp ? "Up" : "Down");
    }
}
