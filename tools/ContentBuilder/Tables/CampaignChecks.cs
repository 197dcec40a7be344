/*
 * Checks the campaign both as loaded data and as raw rows. Run goes down the loaded chapters,
 * episodes, levels and sub-levels to find gaps, then CheckArenas follows the numbering of arenas
 * and waves through the rows, and CheckKeys compares the level names of rewards, star tasks and
 * campaign. Star tasks come last, because each of their rows is looked up in the campaign by its
 * level name. Enemy groups and shown levels are left to EnemyChecks.
 */
using Engine.Templates;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Moves;
using Game.Journey.Campaign;
using Game.Journey.Objectives;
using static Game.Journey.Campaign.CampaignLevel;

namespace ContentBuilder.Tables;

/// <summary>Checks that the campaign's levels are numbered without gaps and have tasks and rewards.</summary>
static class CampaignChecks
{
    const int InTime = 15, FewHits = 33;   // ids of tasks

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var campaign = data.chapterData;
        var levels = tables.Tab("dataChapterLevel/levels");
        // Something that is missing has no row of its own, so such problems are reported at the
        // last row of the tab.
        tables.Require(campaign.chapterInfos.Length <= campaign.chapterBGSprites.Length, levels[^1], "chapter",
            "a chapter has no picture in ChapterDataSO.xml");
        // The map's shortest path sets the limit for all episodes: with paths of 10 and 8 places,
        // an episode of 9 levels is reported.
        var places = PlacesOnMap();
        foreach (var (index, chapter) in campaign.chapterInfos.Index())
        {
            // The position counts from 0 and chapters from 1. With chapters 1 and 3, position 1
            // expects 2, so chapter 2 is reported as missing.
            tables.Require(chapter.chapter == index + 1, levels[^1], "chapter", $"chapter {index + 1} is missing");
            foreach (var (place, episode) in chapter.episodes.Index())
            {
                tables.Require(episode.episode == place + 1, levels[^1], "episode", $"episode {place + 1} of chapter {chapter.chapter} is missing");
                tables.Require(episode.levels.Count <= places, levels[^1], "level",
                    $"episode {chapter.chapter}-{episode.episode} has {episode.levels.Count} levels, but MapSelectPanel.xml only has places for {places}");
                foreach (var (number, level) in episode.levels.Index())
                {
                    // Sub-levels also count from 1 within their level; a level without any passes,
                    // since All is true for an empty list.
                    var isInOrder = level.level == number + 1 && level.subLevelInfos.Index().All(static one => one.Item.subLevel == one.Index + 1);
                    tables.Require(isInOrder, levels[^1], "level",
                        $"level {number + 1} of episode {chapter.chapter}-{episode.episode} or a sub-level of it is missing");
                }
            }
        }
        CheckArenas(tables);
        EnemyChecks.CheckShownLevels(tables, levels.Rows.Where(static row => !row.IsBlank("level")));
        CheckKeys(tables, campaign);
        foreach (var row in tables.Rows("dataChapterLevel/star-tasks")) CheckStarTasks(tables, data.enemyAttackHolder, row, campaign.Find(row["level"])!);
    }

    /// <summary>How many levels an episode can have on the map.</summary>
    static int PlacesOnMap() => Assets.Template("MapSelectPanel").Root.Descendants()
        .Single(static one => (string?)one.Attribute("name") == "Places").Elements().Min(static path => path.Elements().Count());

    /// <summary>Whether a row sends enemies. Sub-levels have none.</summary>
    public static bool HasEnemies(RowData row) => !row["level"].Contains('.');

    /// <summary>Arenas and waves must be numbered without gaps.</summary>
    static void CheckArenas(TableFolder tables)
    {
        // These hold the last numbers seen, and blank or repeated cells stay in the same arena or
        // wave. Rows with arena 1 wave 1, wave 2, then arena 2 wave 1 pass: the wave goes 1, 2,
        // back to 0 at the new arena, and 1 again.
        var (arena, wave) = (0, 0);
        foreach (var row in tables.Rows("dataChapterLevel/levels").Where(HasEnemies))
        {
            EnemyChecks.RequireGroup(tables, row);
            // A filled level cell begins a new level. This must come before the comparisons below,
            // or its arena 1 would be compared with the last arena of the level before.
            if (!row.IsBlank("level")) (arena, wave) = (0, 0);
            if (!row.IsBlank("arena") && row.Int("arena") != arena)
            {
                // The increment happens before the message is built, so the message names the
                // expected number. The count moves on even if the check fails.
                tables.Require(row.Int("arena") == ++arena, row, "arena", $"must be {arena}: the arenas of a level are numbered without gaps");
                wave = 0;
            }
            if (!row.IsBlank("wave") && row.Int("wave") != wave)
                tables.Require(row.Int("wave") == ++wave, row, "wave", $"must be {wave}: the waves of an arena are numbered without gaps");
        }
    }

    /// <summary>
    /// Rewards and star tasks must have the same levels in the same order, each once, and all levels of the campaign.
    /// </summary>
    static void CheckKeys(TableFolder tables, ChapterDataSO campaign)
    {
        var rewards = tables.Tab("dataChapterLevel/rewards");
        // Count includes the heading row. The row counts are compared first because Zip stops at
        // the end of the shorter table and would not show surplus rows.
        tables.RequireRows("dataChapterLevel/star-tasks", rewards.Count - 1);
        foreach (var (reward, task) in rewards.Rows.Zip(tables.Rows("dataChapterLevel/star-tasks")))
            tables.Require(reward["level"] == task["level"], task, "level", $"must be {reward["level"]}, as in the same row of rewards");

        var known = new HashSet<string>();
        // Add returns false for a name that is already in the set, so the second row with it is
        // the one reported.
        foreach (var row in rewards.Rows) tables.Require(known.Add(row["level"]), row, "level", $"level {row["level"]} appears twice");
        foreach (var key in Keys(campaign).Except(known)) tables.Problem(rewards[^1], "level", $"level {key} has no rewards");
    }

    /// <summary>The names of all levels and sub-levels, such as "1-2-3" and "1-2-3.1".</summary>
    static IEnumerable<string> Keys(ChapterDataSO campaign) =>
        from chapter in campaign.chapterInfos
        from episode in chapter.episodes
        from main in episode.levels
        from level in main.subLevelInfos.Prepend(main)
        select $"{chapter.chapter}-{episode.episode}-{level.level}" + (level.IsSubLevel() ? $".{level.subLevel}" : "");

    static void CheckStarTasks(TableFolder tables, EnemyAttackDataHolder cast, RowData row, LevelInfo level)
    {
        // Task n and its target are in the columns "task n" and "target n", counted from 1.
        foreach (var (index, task) in level.taskIds.Index())
        {
            var (what, howMuch) = ($"task {index + 1}", $"target {index + 1}");
            var target = task.configs[0];
            tables.RequireTask(row, what, TaskUse.Campaign);
            tables.Require(target >= 1, row, howMuch, "must be 1 or more");
            tables.Require(!level.IsSubLevel() || task.taskId is InTime or FewHits, row, what, "must be 15 or 33, since a sub-level has no enemies");
            // Ids below 15 are treated as kill tasks, whose target cannot exceed the enemies that
            // count for them: a target of 10 fails if only 8 match. Ids from 15 on skip this
            // check.
            tables.Require(task.taskId >= InTime || target <= Matching(cast, level, task.taskId), row, howMuch,
                $"the level has only {Matching(cast, level, task.taskId)} such enemies");
        }
        // Tasks are equal only if both id and target are, so the same task may appear twice with
        // different targets. Fewer than three tasks also fail here.
        tables.Require(level.taskIds.DistinctBy(static task => (task.taskId, task.configs[0])).Count() == 3, row, "task 1", "two tasks are equal");
    }

    /// <summary>How many enemies of a level count for a kill task.</summary>
    static int Matching(EnemyAttackDataHolder cast, LevelInfo level, int task) =>
        level.arenas.SelectMany(static arena => arena.waves).SelectMany(static wave => wave.spawns).SelectMany(static point => point.enemies)
            .Where(entry => cast.listEnemyAttackDatas.ElementAtOrDefault(entry.enemyId - 1) is { enemy: var enemy }
                && CampaignTaskCollectionSO.GetTask(task) is KillTask kill && kill.Matches(enemy))
            .Sum(static entry => entry.amount);
}
