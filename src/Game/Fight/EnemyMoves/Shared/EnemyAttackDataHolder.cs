using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Enemies;
using Game.Fight.Moves;

namespace Game.Fight.EnemyMoves.Shared;

/// <summary>The moves of one kind of enemy, in order of growing reach.</summary>
public sealed class AttackDataHolder
{
    public EnemyName enemyName;

    /// <summary>The moves by the number of their tab.</summary>
    public int[] moves = [];

    /// <summary>Moves that the enemy makes on an occasion of its own, never by distance.</summary>
    public int[] occasions = [];

    public List<AttackScriptableObject> listAttacks = [], listOccasions = [];
}

/// <summary>Every move of every enemy. Fighters play clones of these.</summary>
public sealed class EnemyAttackDataHolder : TableData
{
    /// <summary>Entry i is filled by tab i + 1.</summary>
    public List<AttackScriptableObject> listEnemyAttacks = [];

    /// <summary>One entry per kind of enemy, in the order of their ids.</summary>
    public List<AttackDataHolder> listEnemyAttackDatas = [];

    public AttackDataHolder Of(EnemyName enemy) => listEnemyAttackDatas[(int)enemy - 1];

    protected internal override void Read(Spreadsheets sheets)
    {
        for (var i = 0; i < listEnemyAttacks.Count; i++) listEnemyAttacks[i].ApplyData(sheets["dataEnemyAttack"][i + 1]);
        foreach (var enemy in listEnemyAttackDatas)
        {
            enemy.listAttacks = [.. enemy.moves.Select(tab => listEnemyAttacks[tab - 1])];
            enemy.listOccasions = [.. enemy.occasions.Select(tab => listEnemyAttacks[tab - 1])];
        }
    }
}
