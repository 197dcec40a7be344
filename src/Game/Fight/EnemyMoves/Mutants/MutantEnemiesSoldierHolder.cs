using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Moves;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>A move that sets its player on fire, some seconds into its life.</summary>
public interface IKindling
{
    float timeToBurn { get; }
}

/// <summary>The moves of soldiers who set themselves on fire when nobody beats them in time.</summary>
public sealed class MutantEnemiesSoldierHolder : MutantEnemiesAttackHolder
{
    /// <summary>Game time at which this life began.</summary>
    double timer;

    AttackScriptableObject? burningSkill;

    public override void SetUp()
    {
        base.SetUp();
        burningSkill = listOccasions.Find(static move => move is IKindling);
        timer = Clock.Now;
    }

    public override bool AttackWithRange(Character character, float distance)
    {
        if (burningSkill is not IKindling { timeToBurn: var delay } || isBurning || Clock.Now - timer <= delay)
            return base.AttackWithRange(character, distance);
        if (!CanAttack(character)) return false;
        Begin(character, burningSkill);
        return true;
    }

    /// <summary>An interrupted cast lights nothing; it is tried again.</summary>
    public override void CancelAttack(Character character)
    {
        if (isActivating) burningSkill?.CanelAttack(character);
        base.CancelAttack(character);
    }

    /// <summary>Lights the fire with the reach and the hit of the move that did it.</summary>
    public void Kindle(Character character, AttackScriptableObject move, float delay)
    {
        (burningRange, burningDelayTime) = (move.range, delay);
        SetBurningHit(move.listHits.FirstOrDefault());
        Burning(character);
    }
}
