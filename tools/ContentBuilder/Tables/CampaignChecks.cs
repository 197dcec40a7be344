using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Enemies;
using Game.Fight.EnemyMoves.Shared;
using Game.Journey.Campaign;
using Game.Journey.Objectives;
using static Game.Journey.Campaign.CampaignLevel;

namespace ContentBuilder.Tables;

/// <summary>The campaign's levels are numbered without gaps, and each has its tasks and rewards.</summary>
static class CampaignChecks
{
    const int InTime = 15, FewHits = 33;

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var campaign = data.chapterData;
        var levels = tables.Rows("dataChapterLevel", 0);
        tables.Require(campaign.chapterInfos.Length <= campaign.chapterBGSprites.Length, levels[^1], 0, "a chapter has no picture in ChapterDataSO.xml");
        foreach (var (index, chapter) in campaign.chapterInfos.Index())
        {
            tables.Require(chapter.chapter == index + 1, levels[^1], 0, $"chapter {index + 1} is missing");
            foreach (var (place, episode) in chapter.episodes.Index())
            {
                tables.Require(episode.episode == place + 1, levels[^1], 1, $"episode {place + 1} of chapter {chapter.chapter} is missing");
                foreach (var (number, level) in episode.levels.Index())
                {
                    var isInOrder = level.level == number + 1 && level.subLevelInfos.Index().All(static one => one.Item.subLevel == one.Index + 1);
                    tables.Require(isInOrder, levels[^1], 2, $"level {number + 1} of episode {chapter.chapter}-{episode.episode} or a sub-level of it is missing");
                }
            }
        }
        CheckArenas(tables);
        CheckKeys(tables, campaign);
        foreach (var row in tables.Rows("dataChapterLevel", 2).Skip(1)) CheckTasks(tables, data.enemyAttackHolder, row, campaign.Find(row[0])!);
    }

    static void CheckArenas(TableFolder tables)
    {
        var (arena, wave) = (0, 0);
        foreach (var row in tables.Rows("dataChapterLevel", 0).Skip(1).Where(static row => !row[2].Contains('.')))
        {
            EnemyChecks.RequireGroup(tables, row, amount: 9);
            if (!row.IsBlank(2)) (arena, wave) = (0, 0);
            if (!row.IsBlank(3) && row.Int(3) != arena)
            {
                tables.Require(row.Int(3) == ++arena, row, 3, $"this is arena {arena} of its level");
                wave = 0;
            }
            if (!row.IsBlank(4) && row.Int(4) != wave) tables.Require(row.Int(4) == ++wave, row, 4, $"this is wave {wave} of its arena");
        }
    }

    static void CheckKeys(TableFolder tables, ChapterDataSO campaign)
    {
        var rewards = tables.Rows("dataChapterLevel", 1);
        var tasks = tables.Rows("dataChapterLevel", 2);
        tables.RequireRows("dataChapterLevel", 2, rewards.Count);
        foreach (var (reward, task) in rewards.Zip(tasks).Skip(1)) tables.Require(reward[0] == task[0], task, 0, $"the rewards in this row belong to level {reward[0]}");

        var known = new HashSet<string>();
        foreach (var row in rewards.Skip(1)) tables.Require(known.Add(row[0]), row, 0, $"level {row[0]} stands here twice");
        foreach (var key in Keys(campaign).Except(known)) tables.Problem(rewards[^1], 0, $"level {key} has no rewards");
    }

    static IEnumerable<string> Keys(ChapterDataSO campaign) =>
        from chapter in campaign.chapterInfos
        from episode in chapter.episodes
        from main in episode.levels
        from level in main.subLevelInfos.Prepend(main)
        select $"{chapter.chapter}-{episode.episode}-{level.level}" + (level.IsSubLevel() ? $".{level.subLevel}" : "");

    static void CheckTasks(TableFolder tables, EnemyAttackDataHolder cast, RowData row, LevelInfo level)
    {
        foreach (var (index, task) in level.taskIds.Index())
        {
            var column = 2 * index + 1;
            var target = task.configs[0];
            tables.RequireTask(row, column, TaskUse.Campaign);
            tables.Require(target >= 1, row, column + 1, "a target is 1 or more");
            tables.Require(!level.IsSubLevel() || task.taskId is InTime or FewHits, row, column, "a sub-level has no enemies to count: use task 15 or 33");
            tables.Require(task.taskId >= InTime || target <= Matching(cast, level, task.taskId), row, column + 1, $"only {Matching(cast, level, task.taskId)} such enemies come");
        }
        tables.Require(level.taskIds.DistinctBy(static task => (task.taskId, task.configs[0])).Count() == 3, row, 1, "two tasks are alike");
    }

    /// <summary>How many enemies of a level count for a kill task.</summary>
    static int Matching(EnemyAttackDataHolder cast, LevelInfo level, int task) =>
        level.arenas.SelectMany(static arena => arena.waves).SelectMany(static wave => wave.spawns).SelectMany(static point => point.enemies)
            .Where(entry => cast.listEnemyAttackDatas.ElementAtOrDefault(entry.enemyId - 1) is { enemy: var enemy }
                && CampaignTaskCollectionSO.GetTask(task) is KillTask kill && kill.IsMeant(enemy))
            .Sum(static entry => entry.amount);
}
