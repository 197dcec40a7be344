using System.Numerics;
using Game.Core.Data;
using Game.Journey.Campaign;

namespace Game.Journey.Dungeon;

/// <summary>
/// Reads the tables of dungeons and towers: a tab for the stages of each, and one for the enemies of each difficulty.
/// </summary>
public static class DungeonSheets
{
    const string Clear = "first clear";   // stands in place of the stage in the row with the rewards of the first clear
    const float Ground = -3.5f;   // Y position of the spawn points, in units

    /// <summary>X positions of the spawn points in units, the same on every dungeon map.</summary>
    static readonly float[] SpawnPlaces = [30, 35, 40, 45, 55, 60, 65, 70, 71, 72, 73, 74];

    /// <summary>
    /// The tables with stages: the prefix of their tabs, which a number follows, and the dungeon id of number 0.
    /// </summary>
    static readonly (string Sheet, string Name, int FirstId)[] Kinds =
    [
        ("dataDungeonMap", "dungeon-", 0),
        ("dataDungeonHalloween", "halloween-", 100),
        ("dataDungeonHalloween", "christmas-", 200),
        ("dataTower", "tower-", 100000),
    ];

    /// <summary>The tabs with the stages of all dungeons, and the dungeons' ids.</summary>
    public static IEnumerable<(int Id, GSheetData Tab)> StageTabs(Spreadsheets sheets) =>
        from kind in Kinds
        from tab in sheets[kind.Sheet]
        where tab.Name.StartsWith(kind.Name)
        select (kind.FirstId + int.Parse(tab.Name[kind.Name.Length..]), tab);

    /// <summary>The path of the tab with a dungeon's stages, such as "dataDungeonMap/dungeon-3".</summary>
    public static string PlaceOf(int id)
    {
        var (sheet, name, firstId) = Kinds.Last(kind => kind.FirstId <= id);
        return $"{sheet}/{name}{id - firstId}";
    }

    /// <summary>A table's tabs with enemies, from the lowest difficulty to the highest.</summary>
    public static IEnumerable<GSheetData> DifficultyTabs(Spreadsheets sheets, string sheet) =>
        sheets[sheet].Where(static tab => tab.Name.StartsWith("difficulty-"));

    /// <summary>The row describes a stage, not the first clear.</summary>
    public static bool IsStage(RowData row) => row["stage"] != Clear;

    public static DungeonGroupData ReadStages(GSheetData tab)
    {
        var dungeon = new DungeonGroupData { enemyNeftAttack = tab[1].Int("enemy attack %", whenBlank: 100) };
        foreach (var row in tab.Rows)
        {
            var rewards = row.Rewards("reward 1");
            if (!IsStage(row))
            {
                dungeon.clearRewards = rewards;
                continue;
            }
            dungeon.stages.Add(new DungeonStageData(
                stage: row.Int("stage") - 1,
                difficulty: row.Int("difficulty") - 1,
                shownLevel: row.Int("shown level"),
                enemyLevel: row.Int("enemy level"),
                warning: row.Int("warning", whenBlank: 0),
                platformId: row.Int("platform", whenBlank: 0) - 1,
                sideQuestId: row.Int("side quest", whenBlank: 0) - 1));
            dungeon.rewardData.Add(new DungeonStageReward(row.Int("stage"), rewards));
        }
        return dungeon;
    }

    public static List<DungeonLevelConfig> ReadDifficulties(Spreadsheets sheets, string sheet) => [.. DifficultyTabs(sheets, sheet).Select(ReadDifficulty)];

    static DungeonLevelConfig ReadDifficulty(GSheetData tab)
    {
        var difficulty = new DungeonLevelConfig();
        var arenas = new ArenaReader(SpawnPlaces.Length - 1);
        foreach (var row in tab.Rows)
        {
            if (difficulty.configs.Count == 0 || !row.IsBlank("group") && row.Int("group") != difficulty.configs[^1].id)
                difficulty.configs.Add(new DungeonGroupConfig { id = row.Int("group"), timeLimit = row.Int("time limit s"), configs = arenas.Begin() });
            arenas.Add(row);
        }
        var waves = difficulty.configs.SelectMany(static group => group.configs).SelectMany(static arena => arena.waves);
        foreach (var point in waves.SelectMany(static wave => wave.spawns))
            point.worldPosition = new Vector2(SpawnPlaces[point.spawnPoint], Ground);
        return difficulty;
    }
}
