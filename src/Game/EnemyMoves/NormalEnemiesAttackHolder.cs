/*
 * Builds an enemy's set of moves, sorted by reach, and picks one for each attack. For fills the
 * set once; AttackWithRange then takes a move by distance and may swap it after a dice roll.
 * EndAttack puts the enemy back to idle.
 */
using Engine;
using Engine.Objects;
using Game.Combat;
using Game.Enemies;
using Game.Moves;

namespace Game.EnemyMoves;

/// <summary>An enemy's moves in order of growing reach. The distance chooses; now and then another one comes as a surprise.</summary>
public class NormalEnemiesAttackHolder : AttackHolderScriptableObject
{
    /// <summary>The moves that a surprise may choose among.</summary>
    readonly List<int> listAttackRandomables = [];

    public static NormalEnemiesAttackHolder For(Character enemy, AttackDataHolder data)
    {
        var set = new NormalEnemiesAttackHolder();
        set.Fill(enemy, data);
        return set;
    }

    protected void Fill(Character enemy, AttackDataHolder data)
    {
        // The last move must have the longest reach, and listAttackRandomables stores indexes into
        // this order, so don't re-sort later. Without moves, the next line throws.
        listAttacks = [.. data.listAttacks.Select(move => move.InitNew(enemy, this)).OrderBy(static move => move.range)];
        maxRangeAttack = listAttacks[^1].range;
        for (var i = 0; i < listAttacks.Count; i++)
            if (KeepChance(enemy, listAttacks[i]) != 100) listAttackRandomables.Add(i);
    }

    static int KeepChance(Character enemy, AttackScriptableObject move) => move switch
    {
        EnemyAttackSriptable goblin => enemy.isGiant ? goblin.rateTrueAttackGiant : goblin.rateTrueAttackNormal,
        MutantAttackScriptable mutant => mutant.rateAttack,
        _ => 100,
    };

    public override bool AttackWithRange(Character character, float distance)
    {
        // A negative choice means that no move fits the distance, so nothing starts.
        if (!CanAttack(character) || GetAttackType(distance) is var choice && choice < 0) return false;

        cc?.Stop();
        // At a chance of 70, about 30 % of rolls swap the move, without checking the new one's
        // reach.
        if (listAttackRandomables.Count >= 2 && Dice.Range(0f, 100f) > KeepChance(character, listAttacks[choice]))
            choice = listAttackRandomables[OtherThan(listAttackRandomables.IndexOf(choice), listAttackRandomables.Count)];
        count = choice;
        isActivating = true;
        listAttacks[choice].Attack(character);
        return true;
    }

    /// <summary>Any number below the count but one.</summary>
    static int OtherThan(int except, int count)
    {
        // With except 1 and count 3, a draw of 0 stays 0 and 1 becomes 2.
        var drawn = Dice.Range(0, count - 1);
        return drawn >= except ? drawn + 1 : drawn;
    }

    /// <summary>
    /// Leaves count at the move begun last.
    /// </summary>
    public override void EndAttack(Character character)
    {
        isActivating = false;
        character.Idle();
    }
}
