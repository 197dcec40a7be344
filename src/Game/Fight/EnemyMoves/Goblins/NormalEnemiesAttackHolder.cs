using Engine;
using Game.Fight.Combat.Fighters;
using Game.Fight.EnemyMoves.Shared;
using Game.Fight.Moves;

namespace Game.Fight.EnemyMoves.Goblins;

/// <summary>An enemy's moves in order of growing reach. The distance chooses; now and then another one comes as a surprise.</summary>
public class NormalEnemiesAttackHolder : AttackHolderScriptableObject
{
    /// <summary>The moves that a surprise may choose among.</summary>
    readonly List<int> listAttackRandomables = [];

    /// <summary>Moves that wait for an occasion: no distance chooses them.</summary>
    public List<AttackScriptableObject> listOccasions { get; private set; } = [];

    /// <summary>A move is over but for the breath that it costs.</summary>
    public bool IsResting
    {
        get
        {
            foreach (var move in listAttacks)
                if (move.isRest) return true;
            return false;
        }
    }

    /// <summary>Gives the enemy its own clones of its kind's moves.</summary>
    public void Fill(Character enemy, AttackDataHolder data)
    {
        listOccasions = [.. data.listOccasions.Select(move => move.InitNew(enemy, this))];
        listAttacks = [.. data.listAttacks.Select(move => move.InitNew(enemy, this)).OrderBy(static move => move.range)];
        maxRangeAttack = listAttacks[^1].range;
        for (var i = 0; i < listAttacks.Count; i++)
            if (KeepChance(i) != 100) listAttackRandomables.Add(i);
    }

    public override void SetUp()
    {
        base.SetUp();
        foreach (var move in listOccasions) move.Finish();
    }

    /// <summary>The move of that class that waits for its occasion; null when this kind of enemy has none.</summary>
    public T? Occasion<T>() where T : AttackScriptableObject
    {
        foreach (var move in listOccasions)
            if (move is T found) return found;
        return null;
    }

    int KeepChance(int move) => ((EnemyMove)listAttacks[move]).rateAttack;

    public override bool AttackWithRange(Character character, float distance)
    {
        if (!CanAttack(character) || GetAttackType(distance) is var choice && choice < 0) return false;

        if (Dice.Range(0f, 100f) > KeepChance(choice)) choice = Surprise(choice, distance);
        count = choice;
        Begin(character, listAttacks[choice]);
        return true;
    }

    /// <summary>Plays one of the set's moves, whatever the distance.</summary>
    public void Begin(Character character, AttackScriptableObject move)
    {
        cc.Stop();
        isActivating = true;
        move.Attack(character);
    }

    /// <summary>Any other one that does not strike the air from there; the same one if there is none.</summary>
    int Surprise(int expected, float distance)
    {
        var (choice, found) = (expected, 0);
        foreach (var other in listAttackRandomables)
            if (other != expected && ((EnemyMove)listAttacks[other]).farthestSurprise >= distance && Dice.Range(0, ++found) == 0) choice = other;
        return choice;
    }

    public override void EndAttack(Character character)
    {
        isActivating = false;
        character.Idle();
    }

    public override void Destroy()
    {
        foreach (var move in listOccasions) move.Destroy();
        listOccasions.Clear();
        base.Destroy();
    }
}
