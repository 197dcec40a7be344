using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>A move with which an enemy sets itself on fire, some time after it has spawned.</summary>
public interface ISelfIgnition
{
    float timeToBurn { get; }   // seconds from spawning until the move may start
}

/// <summary>The moves of soldiers that set themselves on fire if they are not defeated in time.</summary>
public sealed class MutantEnemiesSoldierHolder : MutantEnemiesAttackHolder
{
    /// <summary>Game time at which the soldier spawned.</summary>
    double timer;

    AttackScriptableObject? burningSkill;   // sets the soldier on fire; null if it has no such move

    /// <summary>Also starts the time until the soldier sets itself on fire.</summary>
    public override void SetUp()
    {
        base.SetUp();
        burningSkill = listTriggeredMoves.Find(static move => move is ISelfIgnition);
        timer = Clock.Now;
    }

    /// <summary>Sets the soldier on fire if it is time. Otherwise starts a move for that distance.</summary>
    public override bool AttackWithRange(Character character, float distance)
    {
        if (burningSkill is not ISelfIgnition { timeToBurn: var delay } || isBurning || Clock.Now - timer <= delay)
            return base.AttackWithRange(character, distance);
        if (!CanAttack(character)) return false;
        Begin(character, burningSkill);
        return true;
    }

    /// <summary>Cancels the running move. If that was to set the soldier on fire, it tries again with its next move.</summary>
    public override void CancelAttack(Character character)
    {
        if (isActivating) burningSkill?.CanelAttack(character);
        base.CancelAttack(character);
    }

    /// <summary>Sets the soldier on fire. The fire has the reach and the hit of the move.</summary>
    public void Ignite(Character character, AttackScriptableObject move, float secondsBetweenHits)
    {
        (burningRange, burningDelayTime) = (move.range, secondsBetweenHits);
        SetBurningHit(move.listHits.FirstOrDefault());
        Burning(character);
    }
}
