using Engine.Time;
using Game.Combat;

namespace Game.EnemyMoves;

/// <summary>The mutant soldier's moves. Who leaves it alive for too long sees it set itself on fire.</summary>
public sealed class MutantEnemiesSoldierHolder : MutantEnemiesAttackHolder
{
    /// <summary>Game time at which this life began. The first life counts from the start of the game.</summary>
    double timer;
    bool hasLived;

    MutantBurningSkill? burningSkill => Occasion<MutantBurningSkill>();

    public override void SetUp()
    {
        base.SetUp();
        if (hasLived) timer = Clock.Now;
        hasLived = true;
    }

    public override bool AttackWithRange(Character character, float distance)
    {
        if (burningSkill is not { } skill || isBurning || Clock.Now - timer <= skill.timeToBurn) return base.AttackWithRange(character, distance);
        if (!CanAttack(character)) return false;
        Begin(character, skill);
        return true;
    }

    /// <summary>An interrupted cast lights nothing; it is tried again.</summary>
    public override void CancelAttack(Character character)
    {
        if (isActivating) burningSkill?.CanelAttack(character);
        base.CancelAttack(character);
    }
}
