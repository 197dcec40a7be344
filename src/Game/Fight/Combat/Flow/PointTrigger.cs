using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Fight.Combat.Flow;

/// <summary>An area that does something once when the hunters step in. Showing it arms it anew.</summary>
public sealed class PointTrigger : Component, ISpawnable, ITriggerEnter, IFixedStep
{
    const float Chest = 1.5f, LongestBlink = 10;

    Action? action;

    /// <summary>Where the hunters were a step ago.</summary>
    float? before;

    public void Register(Action? action) => this.action = action;

    public void SetPosition(Vector2 worldPosition, int facing = 1) => Object.Position = worldPosition;
    public void SetActive(bool active) => Object.Shown = active;

    public void Clear()
    {
        action = null;
        SetActive(false);
    }

    protected override void OnEnabled() => before = null;

    public void TriggerEnter(Collider other)
    {
        if (other.Object.Tag == BattleGameUtility.PLAYER_TAG) StepIn();
    }

    /// <summary>Who vanishes on one side and appears on the other has stepped in, too.</summary>
    public void Step(float seconds)
    {
        if (PlayerController.Instance is not { } hunters) return;
        var (at, area) = (hunters.Position + new Vector2(0, Chest), Get<Collider>()!.Bounds);
        var hasPassed = before < area.Min.X && at.X > area.Max.X || before > area.Max.X && at.X < area.Min.X;
        if (hasPassed && Math.Abs(at.X - before!.Value) < LongestBlink && at.Y > area.Min.Y && at.Y < area.Max.Y) StepIn();
        before = at.X;
    }

    void StepIn()
    {
        var call = action;
        action = null;
        Object.Hide();
        call?.Invoke();
    }
}
