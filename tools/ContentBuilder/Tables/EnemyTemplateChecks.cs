using Engine.Templates;
using Game.Fight.Enemies.Moves;

namespace ContentBuilder.Tables;

/// <summary>
/// Checks that every enemy has a unique id, stats, and moves that exist, and that every move has its table. This comes
/// first, because all tables with enemies depend on it.
/// </summary>
sealed class EnemyTemplateChecks(TableFolder tables, Packing packing)
{
    const string Stats = "dataEnemyConfig", Moves = "dataEnemyAttack";   // tables

    public void Run()
    {
        var list = Assets.Template(nameof(EnemyAttackDataHolder)).File;
        var moves = Assets.Data<EnemyAttackDataHolder>(nameof(EnemyAttackDataHolder)).listEnemyAttacks.Select(static move => move.name).ToList();
        foreach (var name in moves) RequireTab(Moves, name, list, name);
        RequireOwners(Moves, [.. moves], "move");

        var enemies = EnemyAttackDataHolder.EnemyTemplates().ToList();
        var free = Enumerable.Range(1, enemies.Count + 1).Except(enemies.Select(static one => one.Enemy.id)).First();
        foreach (var (template, enemy) in enemies)
        {
            var (file, line) = (Assets.Template(template).File, enemy.GetType().Name);
            if (enemy.id < 1 || enemy.id > enemies.Count) packing.Problem(file, line, $"ids must run from 1 without gaps: use {free} instead of {enemy.id}");
            foreach (var other in enemies.Where(other => other.Enemy.id == enemy.id && other.Template != template))
                packing.Problem(file, line, $"{other.Template} also has the id {enemy.id}; {free} is free");
            if (enemy.moves.Length == 0) packing.Problem(file, line, "an enemy needs a move");
            foreach (var name in enemy.moves.Concat(enemy.triggeredMoves).Except(moves))
                packing.Problem(file, name, $"there is no move \"{name}\" in {Path.GetFileName(list)}");
            RequireTab(Stats, template, file, line);
        }
        RequireOwners(Stats, [.. enemies.Select(static one => one.Template)], "enemy");
    }

    /// <summary>Reports a missing table, with the name that its file needs.</summary>
    void RequireTab(string sheet, string name, string file, string line)
    {
        if (Array.TrueForAll(tables.Sheets[sheet], tab => tab.Name != name))
            packing.Problem(file, line, $"{name} needs a table {sheet}/{Next(sheet):00}-{name}.csv");
    }

    /// <summary>The number for the name of a new file.</summary>
    int Next(string sheet) => int.Parse(Path.GetFileName(tables.Sheets[sheet][^1].Source).Split('-')[0]) + 1;

    /// <summary>Reports tables whose enemy or move does not exist.</summary>
    void RequireOwners(string sheet, string[] owners, string what)
    {
        foreach (var tab in tables.Sheets[sheet])
            if (!owners.Contains(tab.Name)) packing.Problem(tab.Source, 1, $"there is no {what} \"{tab.Name}\"");
    }
}
