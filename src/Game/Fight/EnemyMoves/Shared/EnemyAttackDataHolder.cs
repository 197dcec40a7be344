using Engine.Objects;
using Engine.Templates;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Enemies;

namespace Game.Fight.EnemyMoves.Shared;

/// <summary>An enemy that can be sent into a fight.</summary>
/// <param name="enemyName">Its template.</param>
/// <param name="enemy">What is written there about it.</param>
/// <param name="listAttacks">In order of growing reach.</param>
/// <param name="listOccasions">Those that it never makes by distance.</param>
public sealed record AttackDataHolder(string enemyName, EnemyController enemy, List<EnemyMove> listAttacks, List<EnemyMove> listOccasions);

/// <summary>Every enemy and every move. Fighters play clones of these.</summary>
public sealed class EnemyAttackDataHolder : TableData
{
    /// <summary>Each is filled by the tab that has its name.</summary>
    public List<EnemyMove> listEnemyAttacks = [];

    /// <summary>Entry i has the id i + 1.</summary>
    [NotAuthored] public List<AttackDataHolder> listEnemyAttackDatas = [];

    public AttackDataHolder Of(int id) => listEnemyAttackDatas[id - 1];

    protected internal override void Read(Spreadsheets sheets)
    {
        foreach (var move in listEnemyAttacks) move.Read(sheets.Tab($"dataEnemyAttack/{move.name}"));
        listEnemyAttackDatas = [.. Cast().Select(one => new AttackDataHolder(one.Template, one.Enemy, Moves(one.Enemy.moves), Moves(one.Enemy.occasions)))];
    }

    /// <summary>The enemies among the templates of the folder "fighters", by their ids.</summary>
    public static IEnumerable<(string Template, EnemyController Enemy)> Cast() =>
        from template in Assets.InFolder("fighters")
        let enemy = Assets.Sketch<EnemyController>(template)
        where enemy != null
        orderby enemy.id
        select (template, enemy);

    List<EnemyMove> Moves(string[] names) => [.. names.Select(name => listEnemyAttacks.First(move => move.name == name))];
}
