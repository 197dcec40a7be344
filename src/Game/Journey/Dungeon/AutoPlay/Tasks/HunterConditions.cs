using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.AutoPlay.Tasks;

// The hunter's state

/// <summary>The hunter can attack and use skills.</summary>
public sealed class CanAction : ConditionTask
{
    protected override bool Holds => Hunter.Moves is { } moves && moves.CanUseSkill(Hunter);
}

/// <summary>No attack and no skill is running. The hunter may still be staggered.</summary>
public sealed class CanAttack : ConditionTask
{
    protected override bool Holds => Hunter.CanAttack();
}

/// <summary>The hunter is neither staggered nor dead. It may be attacking.</summary>
public sealed class CanMove : ConditionTask
{
    protected override bool Holds => Hunter.CanMove();
}

/// <summary>The active hunter is Zeduz.</summary>
public sealed class IsZeduz : ConditionTask
{
    protected override bool Holds => Hunter.currentCharacter == PlayerController.Zeduz;
}

/// <summary>The hunter is attacking, and cannot make the next attack yet.</summary>
public sealed class IsAttacking : ConditionTask
{
    protected override bool Holds => Hunter.Moves is { isAttacking: true };
}

/// <summary>The hunter is using a skill.</summary>
public sealed class IsSkilling : ConditionTask
{
    protected override bool Holds => Hunter.Moves is { isSkilling: true };
}

/// <summary>The cooldown of the dash is over: the hunter can dash again.</summary>
public sealed class IsCoolDownDash : ConditionTask
{
    protected override bool Holds => Hunter.IsCooldDownDash();
}

/// <summary>The hunters are dead, or the run is lost for another reason.</summary>
public sealed class IsDead : ConditionTask
{
    protected override bool Holds => Hunter.isDead || Run is { isLost: true };
}

/// <summary>The hunter is staggered or thrown. Remembers that for <see cref="IsJustCrowdControl"/>.</summary>
public sealed class IsCrowdControl : ConditionTask
{
    protected override bool Holds
    {
        get
        {
            if (!Hunter.isCC && !Hunter.GetEffectHandler().isKnockback) return false;
            return Variables.isCrowdControl = true;
        }
    }
}

/// <summary>The hunter has just recovered from a stagger or throw. True only once after each.</summary>
public sealed class IsJustCrowdControl : ConditionTask
{
    protected override bool Holds
    {
        get
        {
            var was = Variables.isCrowdControl;
            Variables.isCrowdControl = false;
            return was;
        }
    }
}
