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

    Activity CurrentActivity
    {
        get
        {
            if (isCC || isDead || isFreezeUpdate || isRespawning) return Activity.Helpless;
            if (Moves is { isSkilling: true } skills) return skills.HasDoneAllHits ? Activity.EndingSkill : Activity.Casting;
            if (isDashing) return IsEvading && !isAuto ? Activity.Evading : Activity.Dashing;
            if (Moves is { isAttacking: true } attacks) return attacks.HasDoneAllHits ? Activity.EndingAttack : Activity.Attacking;
            return Activity.Free;
        }
    }

    /// <summary>
    /// Whether a control may interrupt the current activity. Further conditions, such as its cooldown or firm ground, are
    /// checked where the control takes effect.
    /// </summary>
    bool MayInterrupt(ControlAction control) => CurrentActivity switch
    {
        Activity.Helpless => false,
        Activity.Casting => control is ControlAction.Jump or ControlAction.Dash,
        Activity.Evading => control is not ControlAction.Attack && !IsSkill(control),
        Activity.Attacking => control is not ControlAction.Attack && !IsDirection(control),
        Activity.EndingAttack => control is not ControlAction.Attack,
        _ => true,
    };

    static bool IsSkill(ControlAction control) => control is ControlAction.Skill1 or ControlAction.Skill2 or ControlAction.Skill3;
    static bool IsDirection(ControlAction control) => control is ControlAction.MoveLeft or ControlAction.MoveRight;

    /// <summary>Left and right follow the same rule.</summary>
    bool MayRun => MayInterrupt(ControlAction.MoveLeft);
}
