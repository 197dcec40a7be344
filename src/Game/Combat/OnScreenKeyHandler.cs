using Engine.Objects;

namespace Game.Combat;

public enum ControlAction { MoveLeft, MoveRight, Jump, Attack, Switch, Dash, Skill1, Skill2, Skill3 }

/// <summary>Turns keys, pad and the buttons on the screen into what the hunters do.</summary>
public sealed partial class OnScreenKeyHandler : Component
{
    public static OnScreenKeyHandler? Instance { get; private set; }

    /// <summary>The attack button is held.</summary>
    [NotAuthored] public bool isAttacking;
}
