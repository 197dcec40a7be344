using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Flow;

/// <summary>An area that calls an action once, when the hunters step in or blink across.</summary>
public sealed class PointTrigger : Component, ISpawnable, ITriggerEnter, IBlinkTrigger
{
    Action? action;

    /// <summary>Sets the action for the next touch, which also hides the area.</summary>
    public void Register(Action? action) => this.action = action;

    /// <summary>Ignores the facing.</summary>
    public void SetPosition(Vector2 worldPosition, int facing = 1) => Object.Position = worldPosition;
    public void SetActive(bool active) => Object.Shown = active;

    public void Clear()
    {
        action = null;
        SetActive(false);
    }

    public void TriggerEnter(Collider other)
    {
        if (other.Object.Tag == BattleGameUtility.PLAYER_TAG) StepIn();
    }

    void IBlinkTrigger.Crossed() => StepIn();

    /// <summary>Hides the area and calls the action.</summary>
    void StepIn()
    {
        var call = action;
        action = null;
        Object.Hide();
        call?.Invoke();
    }
}
