using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Enemies;
using Game.Fight.EnemyMoves.Bosses;
using Game.Fight.EnemyMoves.Mutants;
using Game.Fight.EnemyMoves.Shared;
using Game.Fight.Moves;

namespace ContentBuilder.Tables;

/// <summary>Stats and moves of the enemies, and every row that sends enemies into a stage.</summary>
static class EnemyChecks
{
    const int LargestGroup = 30;

    /// <summary>A row of a wave: what no arena could hold is a slip of the pen.</summary>
    public static void RequireGroup(TableFolder tables, RowData row, int amount) =>
        tables.Require(row.Int(amount, whenBlank: 1) <= LargestGroup, row, amount, $"at most {LargestGroup} enemies come at one place");

    public const int Kinds = 25;

    const string Moves = "dataEnemyAttack";
    const int IdleViewLevel = 70, LevelsPerRow = 25;

    static readonly int[] Runs = [18, 29, 43, 57, 61];   // moves whose speed cell is the fighter's own speed

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        CheckStats(tables, data.dataStat);
        CheckSpawns(tables, data);
        CheckMoves(tables, data.enemyAttackHolder);
    }

    static void CheckStats(TableFolder tables, DungeonEnemyStatDataSO stats)
    {
        var tabs = tables.Sheets["dataEnemyConfig"];
        tables.Require(tabs.Length == Kinds, tables.Rows("dataEnemyConfig", tabs.Length - 1)[0], 0, $"there are {tabs.Length} enemies, not {Kinds}");
        foreach (var (index, enemy) in stats.stats.Index())
        {
            var row = tables.Rows("dataEnemyConfig", index)[1];
            var last = enemy.increasementData.Count * LevelsPerRow;
            var health = enemy.baseStat.hp + (long)enemy.increasementData[^1].hpInc * (last - 1);
            tables.Require(health * enemy.baseStat.knockBackHp < int.MaxValue, row, 6, "poise percent times the highest health is too large");
            tables.Require(enemy.baseStat is { atk: > 0, hp: > 0, moveSpeed: > 0 }, row, 1, "attack, health and speed are above 0");
        }
        tables.Require(stats.stats[0].increasementData.Count * LevelsPerRow >= IdleViewLevel, tables.Rows("dataEnemyConfig", 0)[^1], 0, $"the forest watch needs soldiers up to level {IdleViewLevel}");
    }

    // Spawns

    static void CheckSpawns(TableFolder tables, SheetDataManager data)
    {
        foreach (var row in tables.Rows("dataChapterLevel", 0).Skip(1).Where(static row => !row[2].Contains('.')))
        {
            CheckSpawn(tables, row, type: 6, enemy: 7, amount: 9);
            CheckLevel(tables, data, row, 8, row.Int(7), row.Int(8));
        }
        foreach (var rows in DungeonChecks.DifficultyTabs(tables))
            foreach (var row in rows.Skip(1)) CheckSpawn(tables, row, type: 4, enemy: 5, amount: 7);
        foreach (var row in tables.Rows("dataDungeonMap", 2).Skip(DungeonChecks.FirstPlatformRow)) CheckSpawn(tables, row, type: 4, enemy: 5, amount: 7);
    }

    static void CheckSpawn(TableFolder tables, RowData row, int type, int enemy, int amount)
    {
        tables.Require(row.Int(enemy) is >= 1 and <= Kinds, row, enemy, $"enemies have the numbers 1 to {Kinds}");
        tables.Require(row.Int(amount) >= 1, row, amount, "at least one enemy comes");
        tables.Require(row.IsBlank(type) || row.Int(type) is >= 0 and < (int)SpawnerType.Expedition, row, type, "enemies appear in the ways 0 to 3");
    }

    public static void CheckLevel(TableFolder tables, SheetDataManager data, RowData row, int column, int enemy, int level)
    {
        var brackets = data.dataStat.stats.ElementAtOrDefault(enemy - 1)?.increasementData.Count ?? 0;
        tables.Require(level >= 1 && level <= brackets * LevelsPerRow, row, column, $"enemy {enemy} has no stats for level {level}");
    }

    // Moves

    static void CheckMoves(TableFolder tables, EnemyAttackDataHolder holder)
    {
        var tabs = tables.Sheets[Moves].Length;
        tables.Require(tabs == holder.listEnemyAttacks.Count + 1, tables.Rows(Moves, tabs - 1)[0], 0, $"there are {holder.listEnemyAttacks.Count} moves and {tabs} tabs; tab 0 is free");
        foreach (var run in Runs) tables.Require(!First(tables, run).IsBlank(6), First(tables, run), 6, "the fighter's own speed must not be blank");
        foreach (var (index, move) in holder.listEnemyAttacks.Index())
            foreach (var effect in move.listHits.SelectMany(static hit => hit.listEffects))
                tables.Require(Enum.IsDefined(effect.statusEffectName) && effect.statusEffectName != BattleEffectType.Burn, First(tables, index + 1), 5,
                    $"enemies' hits cannot carry effect {(int)effect.statusEffectName}");

        foreach (var enemy in holder.listEnemyAttackDatas)
        {
            var isGiant = enemy.enemyName is >= EnemyName.GiantSoldier and <= EnemyName.GiantGuardiant;
            CheckReaches(tables, enemy, isGiant);
            var swapped = enemy.moves.Where(tab => KeepChance((EnemyMove)holder.listEnemyAttacks[tab - 1], isGiant) < 100).ToList();
            if (swapped is [var alone]) tables.Problem(First(tables, alone), 7, $"{enemy.enemyName} has no second move with a chance below 100 to take its place");
        }

        var launch = holder.listEnemyAttacks.OfType<KingKongGoblinLaunch>().Single();
        var row = First(tables, holder.listEnemyAttacks.IndexOf(launch) + 1);
        tables.Require(launch.timeCD > launch.timeRest + launch.maxSum, row, 12, "the cooldown must outlast the salvo and its rest");
        tables.Require(launch.sumID is >= 1 and <= (int)EnemyName.GoblinSamurai, row, 10, "only goblins fit into a shell: 1 to 15");
    }

    static RowData First(TableFolder tables, int tab) => tables.Rows(Moves, tab)[1];

    /// <summary>The first move that reaches the target is made, so each must reach farther than the one before.</summary>
    static void CheckReaches(TableFolder tables, AttackDataHolder enemy, bool isGiant)
    {
        for (var i = 1; i < enemy.moves.Length; i++)
            tables.Require(Reach(enemy.listAttacks[i], isGiant) > Reach(enemy.listAttacks[i - 1], isGiant), First(tables, enemy.moves[i]), 3,
                $"{enemy.enemyName} never makes this move: move {enemy.moves[i - 1]} reaches as far");
    }

    static float Reach(AttackScriptableObject move, bool isGiant) => isGiant ? ((EnemyMove)move).rangeGiant : move.range;
    static int KeepChance(EnemyMove move, bool isGiant) => isGiant ? move.rateTrueAttackGiant : move.rateAttack;
}
