using Game.Shell;

namespace Game.Fight.Combat.Hunters;

/// <summary>Which control may interrupt what the hunter is doing.</summary>
public sealed partial class PlayerController
{
    /// <summary>What a hunter is doing, as far as it matters to the controls.</summary>
    enum Activity
    {
        /// <summary>Standing, running, falling, or waiting for the next blow of a combo.</summary>
        Free,

        /// <summary>Staggered, thrown, carried or dead.</summary>
        Helpless,

        /// <summary>The first half of a dash, which hasty presses must not cut short. Auto-play is never hasty.</summary>
        Evading,

        /// <summary>The second half of a dash.</summary>
        Dashing,

        /// <summary>A skill before its last strike.</summary>
        Casting,

        /// <summary>A skill after its last strike.</summary>
        EndingSkill,

        /// <summary>A blow before its last strike.</summary>
        Striking,

        /// <summary>A blow after its last strike, until the next one may follow.</summary>
        EndingBlow,
    }

    Activity Doing =>
        isCC || isDead || isFreezeUpdate || isRespawning ? Activity.Helpless
        : Moves is { isSkilling: true } skills ? skills.HasStruck ? Activity.EndingSkill : Activity.Casting
        : isDashing ? IsGettingAway && !isAuto ? Activity.Evading : Activity.Dashing
        : Moves is { isAttacking: true } blows ? blows.HasStruck ? Activity.EndingBlow : Activity.Striking
        : Activity.Free;

    /// <summary>
    /// The rules for all controls. What a control needs besides, such as its cooldown or firm ground, is checked where it
    /// is carried out.
    /// </summary>
    bool MayInterrupt(ControlAction control) => Doing switch
    {
        Activity.Helpless => false,
        Activity.Casting => control is ControlAction.Jump or ControlAction.Dash,
        Activity.Evading => control is not (ControlAction.Attack or >= ControlAction.Skill1),
        Activity.Striking => control is not (ControlAction.Attack or <= ControlAction.MoveRight),
        Activity.EndingBlow => control is not ControlAction.Attack,
        _ => true,
    };

    /// <summary>Left and right follow the same rule.</summary>
    bool MayRun => MayInterrupt(ControlAction.MoveLeft);
}
