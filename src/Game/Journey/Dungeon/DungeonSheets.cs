using System.Numerics;
using Game.Core.Data;
using Game.Journey.Campaign;

namespace Game.Journey.Dungeon;

/// <summary>Reads the two kinds of tabs that every table of dungeons has: stages and difficulties.</summary>
static class DungeonSheets
{
    const int PlatformColumn = 21, SideQuestColumn = 22, AttackColumn = 23;
    const float Ground = -3.5f;

    /// <summary>Where the spawn points of a dungeon's arena stand, whatever its map.</summary>
    static readonly float[] SpawnPlaces = [30, 35, 40, 45, 55, 60, 65, 70, 71, 72, 73, 74];

    static readonly ArenaColumns Columns =
        new(Arena: 1, Wave: 2, Point: 3, Type: 4, Enemy: 5, Level: 6, Amount: 7, Interval: 8, Delay: null) { TypeStartsPoint = true, LevelWhenBlank = 1 };

    /// <summary>Heading, stages, a free row, and the rewards of the first full clear.</summary>
    public static DungeonGroupData ReadStages(GSheetData rows)
    {
        var dungeon = new DungeonGroupData();
        if (rows.Count < 4) return dungeon;

        var heading = rows[0];
        foreach (var row in rows.Rows.SkipLast(2))
        {
            dungeon.stages.Add(new DungeonStageData(
                stage: row.Int(0) - 1,
                difficulty: row.Int(1) - 1,
                enemyLevel: row.Int(2),
                warning: row.Int(3, whenBlank: 0),
                platformId: row.Int(PlatformColumn, whenBlank: 0) - 1,
                sideQuestId: row.Int(SideQuestColumn, whenBlank: 0) - 1));
            dungeon.rewardData.Add(new DungeonStageReward(row.Int(0), Rewards(heading, row, from: 4)));
        }
        dungeon.clearRewards = [.. Rewards(heading, rows[rows.Count - 1], from: 1).Where(static reward => reward.amount != 0)];
        dungeon.enemyNeftAttack = rows[1].Int(AttackColumn, whenBlank: 101) - 1;
        return dungeon;
    }

    /// <summary>The filled pairs below filled headings.</summary>
    static List<RewardInfo> Rewards(RowData heading, RowData row, int from)
    {
        var rewards = new List<RewardInfo>();
        for (var column = from; !heading.IsBlank(column); column += 2)
            if (!row.IsBlank(column)) rewards.Add(row.Reward(column));
        return rewards;
    }

    /// <summary>One difficulty per tab; a tab that describes platforms is none.</summary>
    public static List<DungeonLevelConfig> ReadDifficulties(IEnumerable<GSheetData> tabs) =>
        [.. tabs.Where(static rows => rows[0].Count == 0 || rows[0][0] != "Platform").Select(ReadDifficulty)];

    static DungeonLevelConfig ReadDifficulty(GSheetData rows)
    {
        var difficulty = new DungeonLevelConfig();
        var arenas = new ArenaReader(Columns);
        foreach (var row in rows.Rows)
        {
            if (difficulty.configs.Count == 0 || !row.IsBlank(0) && row.Int(0) != difficulty.configs[^1].id)
                difficulty.configs.Add(new DungeonGroupConfig { id = row.Int(0), timeLimit = row.Int(9), configs = arenas.Begin() });
            arenas.Add(row);
        }
        foreach (var point in difficulty.configs.SelectMany(static group => group.configs).SelectMany(static arena => arena.waves).SelectMany(static wave => wave.spawns))
            point.worldPosition = new Vector2(SpawnPlaces[point.spawnPoint], Ground);
        return difficulty;
    }
}
