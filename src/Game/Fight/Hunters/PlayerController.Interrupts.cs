using Game.Shell;

namespace Game.Fight.Hunters;

/// <summary>Rules for which control may interrupt what the hunter is doing.</summary>
public sealed partial class PlayerController
{
    /// <summary>What the hunter is doing, as far as it matters to the controls.</summary>
    enum Activity
    {
        /// <summary>Standing, running, falling, or waiting for the next attack of a combo.</summary>
        Free,

        /// <summary>Staggered, thrown, carried or dead.</summary>
        Helpless,

        /// <summary>The first half of a dash. An early press must not cut it short; auto-play never presses early.</summary>
        Evading,

        /// <summary>The second half of a dash.</summary>
        Dashing,

        /// <summary>A skill before its last hit.</summary>
        Casting,

        /// <summary>A skill after its last hit.</summary>
        EndingSkill,

        /// <summary>An attack before its last hit.</summary>
        Attacking,

        /// <summary>An attack after its last hit, until the next attack may follow.</summary>
        EndingAttack,
    }

    Activity CurrentActivity =>
        isCC || isDead || isFreezeUpdate || isRespawning ? Activity.Helpless
        : Moves is { isSkilling: true } skills ? skills.HasDoneAllHits ? Activity.EndingSkill : Activity.Casting
        : isDashing ? IsEvading && !isAuto ? Activity.Evading : Activity.Dashing
        : Moves is { isAttacking: true } attacks ? attacks.HasDoneAllHits ? Activity.EndingAttack : Activity.Attacking
        : Activity.Free;

    /// <summary>
    /// Whether a control may interrupt the current activity. Further conditions, such as its cooldown or firm ground, are
    /// checked where the control takes effect.
    /// </summary>
    bool MayInterrupt(ControlAction control) => CurrentActivity switch
    {
        Activity.Helpless => false,
        Activity.Casting => control is ControlAction.Jump or ControlAction.Dash,
        Activity.Evading => control is not (ControlAction.Attack or >= ControlAction.Skill1),
        Activity.Attacking => control is not (ControlAction.Attack or <= ControlAction.MoveRight),
        Activity.EndingAttack => control is not ControlAction.Attack,
        _ => true,
    };

    /// <summary>Left and right follow the same rule.</summary>
    bool MayRun => MayInterrupt(ControlAction.MoveLeft);
}
