using Engine.Objects;
using Engine.Templates;
using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Fight.Enemies.Moves;

/// <summary>An enemy's template and moves.</summary>
/// <param name="enemyName">The name of its template.</param>
/// <param name="enemy">The template's values, to look them up. It has no object and never fights.</param>
/// <param name="listAttacks">Moves that the enemy chooses by distance, shortest reach first.</param>
/// <param name="listTriggeredMoves">Moves with a trigger of their own.</param>
public sealed record AttackDataHolder(string enemyName, EnemyController enemy, List<EnemyMove> listAttacks, List<EnemyMove> listTriggeredMoves);

/// <summary>Every enemy and every move. Fighters play clones of these moves.</summary>
public sealed class EnemyAttackDataHolder : TableData
{
    /// <summary>All moves. The numbers of each come from the tab that has its name.</summary>
    public List<EnemyMove> listEnemyAttacks = [];

    /// <summary>All enemies. Entry i is the enemy with id i + 1.</summary>
    [NotAuthored] public List<AttackDataHolder> listEnemyAttackDatas = [];

    /// <summary>The template and moves of the enemy with that id.</summary>
    public AttackDataHolder Of(int id) => listEnemyAttackDatas[id - 1];

    protected internal override void Read(Spreadsheets sheets)
    {
        foreach (var move in listEnemyAttacks) move.Read(sheets.Tab($"dataEnemyAttack/{move.name}"));
        listEnemyAttackDatas = [.. EnemyTemplates()
            .Select(one => new AttackDataHolder(one.Template, one.Enemy, Moves(one.Enemy.moves), Moves(one.Enemy.triggeredMoves)))];
    }

    /// <summary>The enemies among the templates of the folder "fighters", ordered by id.</summary>
    public static IEnumerable<(string Template, EnemyController Enemy)> EnemyTemplates() =>
        from template in Assets.InFolder("fighters")
        let enemy = Assets.Sketch<EnemyController>(template)
        where enemy != null
        orderby enemy.id
        select (template, enemy);

    List<EnemyMove> Moves(string[] names) => [.. names.Select(name => listEnemyAttacks.First(move => move.name == name))];
}
