/*
 * Answers yes-or-no questions about the hunter from its state at the moment Holds is read. The two
 * about crowd control also share Known.isCrowdControl: one sets it, the other reads and clears it,
 * so the order of asking matters.
 */
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Journey.DungeonModes.AutoPlay.Tasks;

// How the hunter is

/// <summary>Free to strike and to cast.</summary>
public sealed class CanAction : ConditionTask
{
    protected override bool Holds => Hunter.Moves is { } moves && moves.CanUseSkill(Hunter);
}

public sealed class CanAttack : ConditionTask
{
    protected override bool Holds => Hunter.CanAttack();
}

public sealed class CanMove : ConditionTask
{
    protected override bool Holds => Hunter.CanMove();
}

public sealed class IsZeduz : ConditionTask
{
    protected override bool Holds => Hunter.currentCharacter == PlayerController.Zeduz;
}

public sealed class IsAttacking : ConditionTask
{
    protected override bool Holds => Hunter.Moves is { isActivating: true, isAttacking: true };
}

public sealed class IsSkilling : ConditionTask
{
    protected override bool Holds => Hunter.Moves is { isActivating: true, isSkilling: true };
}

public sealed class IsCoolDownDash : ConditionTask
{
    protected override bool Holds => Hunter.IsCooldDownDash();
}

public sealed class IsDead : ConditionTask
{
    /// <summary>
    /// Without a run, as in the campaign, the pattern fails on null and the hunter's own death
    /// decides.
    /// </summary>
    protected override bool Holds => Hunter.isDead || Run is { isLost: true };
}

/// <summary>Thrown down or staggering. Whoever gets up again remembers it: see <see cref="IsJustCrowdControl"/>.</summary>
public sealed class IsCrowdControl : ConditionTask
{
    protected override bool Holds
    {
        get
        {
            if (!Hunter.isCC && !Hunter.GetEffectHandler().isKnockback) return false;
            // The assignment is also the answer. A later false leaves the mark standing.
            return Known.isCrowdControl = true;
        }
    }
}

/// <summary>Has just got up. Asked once.</summary>
public sealed class IsJustCrowdControl : ConditionTask
{
    protected override bool Holds
    {
        get
        {
            var was = Known.isCrowdControl;
            // Cleared on reading, so asking again gives false until IsCrowdControl has held once
            // more. Asked while the hunter is still down, this already answers true.
            Known.isCrowdControl = false;
            return was;
        }
    }
}
