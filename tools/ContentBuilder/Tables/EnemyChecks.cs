/*
 * Checks the enemy data that was read into SheetDataManager and reports each mistake against the
 * table row and column where it can be corrected. Run goes through stats, then spawn rows, then
 * moves; the three passes share no state, so none depends on the result of another. CheckSpawns
 * sends campaign rows, dungeon difficulty rows and dungeon platforms through the same CheckSpawn,
 * and adds CheckLevel for campaign rows. RequireGroup, CheckLevel and CheckShownLevels are public,
 * so checks of other tables can apply the same limits.
 */
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bosses;
using Game.Fight.Enemies.Moves;

namespace ContentBuilder.Tables;

/// <summary>Checks stats and moves of the enemies, and every row that spawns enemies.</summary>
static class EnemyChecks
{
    const int LargestGroup = 30;   // enemies in one row

    /// <summary>Reports a number of enemies that is so large that it must be a mistake.</summary>
    public static void RequireGroup(TableFolder tables, RowData row) =>
        tables.Require(row.Int("amount", whenBlank: 1) <= LargestGroup, row, "amount", $"must be {LargestGroup} or less");

    const string Moves = "dataEnemyAttack";   // a table
    const int ForestWatchLevel = 70;   // the highest level of enemies in the forest watch
    const int LevelsPerBracket = DungeonEnemyStatDataSO.LevelsPerBracket;   // how many levels of an enemy share a row of stats

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        CheckStats(tables, data);
        CheckSpawns(tables, data);
        CheckMoves(tables, data.enemyAttackHolder);
    }

    static void CheckStats(TableFolder tables, SheetDataManager data)
    {
        var stats = data.dataStat;
        // Stats and templates are paired by position alone, so both lists must keep the same order
        // of enemies; otherwise a mistake would be reported in another enemy's table.
        foreach (var (enemy, template) in stats.stats.Zip(data.enemyAttackHolder.listEnemyAttackDatas))
        {
            var row = tables.Tab("dataEnemyConfig/" + template.enemyName)[1];
            var last = enemy.increasementData.Count * LevelsPerBracket;
            // Health at the highest level is the base plus the last bracket's increase for each
            // level after the first. With 100 health, an increase of 20 and a highest level of 50,
            // that is 100 + 20 * 49 = 1080. The cast makes the multiplication run in long, so that
            // a huge value is caught below instead of wrapping around. An enemy needs at least one
            // bracket, since [^1] throws on an empty list.
            var health = enemy.baseStat.hp + (long)enemy.increasementData[^1].hpInc * (last - 1);
            // The percentage is not divided by 100 first, so the whole product must stay below
            // int.MaxValue: 1080 health at 30 % counts as 32400.
            tables.Require(health * enemy.baseStat.knockBackHp < int.MaxValue, row, "poise % of health", "this times the highest health is too large");
            // One report covers all three values, so the mistake may be in health or speed
            // although the column named is attack.
            tables.Require(enemy.baseStat is { atk: > 0, hp: > 0, moveSpeed: > 0 }, row, "attack", "attack, health and speed must be above 0");
        }
        var soldiers = tables.Tab("dataEnemyConfig/GoblinSoldier");
        // The first entry of the stats is taken to be the goblin soldier, so this check only holds
        // while that enemy stays first in the list.
        tables.Require(stats.stats[0].increasementData.Count * LevelsPerBracket >= ForestWatchLevel, soldiers[^1], "bracket",
            $"the forest watch needs soldiers up to level {ForestWatchLevel}");
    }

    // Spawns

    static void CheckSpawns(TableFolder tables, SheetDataManager data)
    {
        // Campaign rows without enemies are skipped, because their enemy cells would fail the
        // checks for id and amount.
        foreach (var row in tables.Rows("dataChapterLevel/levels").Where(CampaignChecks.HasEnemies))
        {
            CheckSpawn(tables, data, row);
            CheckLevel(tables, data, row, row.Int("enemy"), row.Int("enemy level"));
        }
        // These rows only pass CheckSpawn; of the three sources, just the campaign levels have
        // their "enemy level" compared with the brackets here.
        foreach (var row in DungeonChecks.DifficultyTabs(tables).SelectMany(static tab => tab.Rows)) CheckSpawn(tables, data, row);
        foreach (var row in tables.Rows("dataDungeonMap/platforms")) CheckSpawn(tables, data, row);
    }

    static void CheckSpawn(TableFolder tables, SheetDataManager data, RowData row)
    {
        var cast = data.enemyAttackHolder.listEnemyAttackDatas.Count;
        // Ids count from 1, so with 12 enemies both 0 and 13 are reported.
        tables.Require(row.Int("enemy") is var id && id >= 1 && id <= cast, row, "enemy", $"must be from 1 to {cast}");
        tables.Require(row.Int("amount") >= 1, row, "amount", "must be 1 or more");
        // Either both cells are filled or both are blank; one without the other is reported.
        tables.Require(row.IsBlank("point") == row.IsBlank("type"), row, "type", "a spawn point needs a number and a type");
        // A blank type passes. The limit comes from SpawnerType.Expedition, which is itself
        // refused, while the 3 in the message is fixed text that has to change along with the
        // enum.
        tables.Require(row.IsBlank("type") || row.Int("type") is >= 0 and < (int)SpawnerType.Expedition, row, "type", "must be from 0 to 3");
    }

    /// <summary>Reports an enemy level for which the enemy has no stats.</summary>
    public static void CheckLevel(TableFolder tables, SheetDataManager data, RowData row, int enemy, int level)
    {
        // Ids start at 1 and the list at 0, so enemy 3 is read from index 2. An unknown id yields
        // 0 brackets instead of an exception, and then no level is accepted.
        var brackets = data.dataStat.stats.ElementAtOrDefault(enemy - 1)?.increasementData.Count ?? 0;
        tables.Require(level >= 1 && level <= brackets * LevelsPerBracket, row, "enemy level", $"enemy {enemy} has no stats for level {level}");
    }

    /// <summary>The enemy level that players see must not fall from one level or stage to the next.</summary>
    public static void CheckShownLevels(TableFolder tables, IEnumerable<RowData> rows)
    {
        // Each row is compared with the next one, and equal levels are fine: for 5, 5, 7, 6 only
        // the last row is reported. A single row or none gives no pairs.
        foreach (var (before, row) in rows.Zip(rows.Skip(1)))
            tables.Require(row.Int("shown level") >= before.Int("shown level"), row, "shown level", "must not be lower than in the level or stage before");
    }

    // Moves

    static void CheckMoves(TableFolder tables, EnemyAttackDataHolder holder)
    {
        // Reads the first row below the headings in the move's own tab, which is found by the
        // move's name. Every move therefore needs such a tab; EnemyTemplateChecks reports the ones
        // that have none.
        RowData First(EnemyMove move) => tables.Sheets.Tab($"{Moves}/{move.name}")[1];

        foreach (var move in holder.listEnemyAttacks)
        {
            tables.Require(First(move).Int("hits") >= 1, First(move), "hits", "must be 1 or more");
            // For these four moves the speed cell is the speed of the fighter itself and has to be
            // filled; for other moves a blank cell passes.
            var isFightersOwnSpeed = move is BomberSuicide or GoblinSamuraiAttack4 or KingKongRageCharge or FemaleSamuraiRunAndStab;
            tables.Require(!isFightersOwnSpeed || !First(move).IsBlank("speed"), First(move), "speed", "the fighter's own speed must not be blank");
            // Burn is refused here even though it is a hit effect, whereas HunterChecks allows it
            // for hunters if the time between ticks is set.
            foreach (var effect in move.listHits.SelectMany(static hit => hit.listEffects))
                tables.Require(
                    PlayerEffectHandler.IsHitEffect(effect.statusEffectName) && effect.statusEffectName != BattleEffectType.Burn,
                    First(move), "effects", $"hits of enemies cannot have effect {(int)effect.statusEffectName}");
        }

        // Reach is worked out per enemy, since isGiant can change it, so a move shared by two
        // enemies may pass for one and fail for the other. Equal reach fails too: with 2, 3, 3 the
        // third move is reported.
        foreach (var (name, enemy, moves, _) in holder.listEnemyAttackDatas)
        {
            // An enemy uses the first move that reaches the target, so each move must reach farther than the one before.
            foreach (var (nearer, farther) in moves.Zip(moves.Skip(1)))
                tables.Require(farther.ReachFor(enemy.isGiant) > nearer.ReachFor(enemy.isGiant), First(farther), "reach",
                    $"{name} never uses this move, since {nearer.name} reaches as far");
            // The pattern matches exactly one move below 100. Chances of 100, 60, 100 are
            // reported, while 60, 80 or all at 100 pass.
            if (moves.Where(move => move.KeepChanceFor(enemy.isGiant) < 100).ToList() is [var alone])
                tables.Problem(First(alone), "keep chance %", $"{name} needs a second move with a chance below 100 to use instead");
        }

        // Single throws unless there is exactly one launch move in the list, so removing it or
        // adding another means changing this check.
        var launch = holder.listEnemyAttacks.OfType<KingKongGoblinLaunch>().Single();
        // The comparison is strict: a salvo of 5 seconds and a pause of 3 need a cooldown above 8,
        // and 8 itself is refused.
        tables.Require(launch.timeCD > launch.timeRest + launch.maxSum, First(launch), "cooldown s", "must be longer than the salvo and the pause after it");
        // sumID counts from 1 like other enemy ids. An id outside the list gives null, and null >
        // 0 is false, so it is reported just like an enemy without kinds.
        tables.Require(holder.listEnemyAttackDatas.ElementAtOrDefault(launch.sumID - 1)?.enemy.kinds.Length > 0, First(launch), "called enemy",
            "must be a goblin or an ogre");
    }
}
