using Engine;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Moves;

/// <summary>An enemy's moves, shortest reach first. The distance chooses one; sometimes a random one replaces it.</summary>
public class NormalEnemiesAttackHolder : AttackHolderScriptableObject
{
    /// <summary>Indices of the moves that may replace the one chosen by distance.</summary>
    readonly List<int> listAttackRandomables = [];

    /// <summary>Moves with a trigger of their own, which no distance chooses.</summary>
    public List<AttackScriptableObject> listTriggeredMoves { get; private set; } = [];

    /// <summary>Whether the enemy is in the rest after an attack. Moves with a trigger of their own do not count.</summary>
    public bool IsResting
    {
        get
        {
            foreach (var move in listAttacks)
                if (move.isRest) return true;
            return false;
        }
    }

    /// <summary>Creates the enemy's own clones of its moves.</summary>
    public void Fill(Character enemy, AttackDataHolder data)
    {
        listTriggeredMoves = [.. data.listTriggeredMoves.Select(move => move.InitNew(enemy, this))];
        listAttacks = [.. data.listAttacks.Select(move => move.InitNew(enemy, this)).OrderBy(static move => move.range)];
        maxRangeAttack = listAttacks[^1].range;
        for (var i = 0; i < listAttacks.Count; i++)
            if (KeepChance(i) != 100) listAttackRandomables.Add(i);
    }

    public override void SetUp()
    {
        base.SetUp();
        foreach (var move in listTriggeredMoves) move.Finish();
    }

    /// <summary>The move of that class among those with a trigger of their own, or null if this enemy has none.</summary>
    public T? TriggeredMove<T>() where T : AttackScriptableObject
    {
        foreach (var move in listTriggeredMoves)
            if (move is T found) return found;
        return null;
    }

    /// <summary>Chance in percent that no random move replaces the one with that index.</summary>
    int KeepChance(int move) => ((EnemyMove)listAttacks[move]).rateAttack;

    /// <summary>
    /// Starts the move for that distance to the target, or sometimes a random one. Returns false if none reaches so far, or if
    /// the enemy cannot attack now.
    /// </summary>
    public override bool AttackWithRange(Character character, float distance)
    {
        if (!CanAttack(character) || GetAttackType(distance) is var choice && choice < 0) return false;

        if (Dice.Range(0f, 100f) > KeepChance(choice)) choice = PickRandom(choice, distance);
        if (IsTargetHigher(character)) choice = PickHigher(choice);
        count = choice;
        Begin(character, listAttacks[choice]);
        return true;
    }

    /// <summary>Starts one of the enemy's moves, whatever the distance. Does not check whether the enemy can attack.</summary>
    public void Begin(Character character, AttackScriptableObject move)
    {
        cc.Stop();
        isActivating = true;
        move.Attack(character);
    }

    /// <summary>A random other move that may be made at that distance. If there is none, the expected one.</summary>
    int PickRandom(int expected, float distance)
    {
        var (choice, found) = (expected, 0);
        foreach (var other in listAttackRandomables)
            if (other != expected && ((EnemyMove)listAttacks[other]).randomReach >= distance && Dice.Range(0, ++found) == 0) choice = other;
        return choice;
    }

    /// <summary>Whether the target stands on a higher floor. One that jumps does not count.</summary>
    static bool IsTargetHigher(Character character) =>
        Controller.Target is Character { isAirborne: false } target && target.Position.Y > character.Position.Y + EnemyPathfinder.WalkableStep;

    /// <summary>The same move or, if it is low, the next one with more reach that is not, else one with less reach.</summary>
    int PickHigher(int expected)
    {
        for (var i = expected; i < listAttacks.Count; i++)
            if (!IsLow(i)) return i;
        for (var i = expected; i >= 0; i--)
            if (!IsLow(i)) return i;
        return expected;
    }

    bool IsLow(int move) => ((EnemyMove)listAttacks[move]).IsLow;

    /// <summary>Called at the end of a move: lets the enemy stand idle.</summary>
    public override void EndAttack(Character character)
    {
        isActivating = false;
        character.Idle();
    }

    public override void Destroy()
    {
        foreach (var move in listTriggeredMoves) move.Destroy();
        listTriggeredMoves.Clear();
        base.Destroy();
    }
}
