using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Dungeon.SideQuests;

namespace Game.Journey.Dungeon;

/// <summary>
/// The stages of all dungeons and towers, the enemies of each difficulty, and the settings of runs and side quests.
/// </summary>
public sealed class DungeonMapData : TableData
{
    public const int FirstSpecialDungeon = 100;   // from this id on: holiday dungeons and towers

    /// <summary>Dungeons and towers by id.</summary>
    public Dictionary<int, DungeonGroupData> dungeonStageData = [];

    /// <summary>The enemies of each difficulty in dungeons. Difficulties count from 0.</summary>
    public List<DungeonLevelConfig> levelDifficultyConfig = [];

    /// <summary>The enemies of each difficulty in towers, which have difficulties of their own.</summary>
    public List<DungeonLevelConfig> towerLevelDifficultyConfig = [];

    public Dictionary<int, SideQuestConfigData> sideQuestConfigs = [];
    public LeaderBoardRewardInfo[] towerLBRewards = [];

    /// <summary>Price in gems for exchanging the cards or styles on offer.</summary>
    [Cell("settings", "new cards gems")] public int rerollCardCost;

    /// <summary>
    /// The old man appears every so many stages; 0 means only on the first. One value for normal dungeons, one for all others.
    /// </summary>
    public int[] stageBuff = [0, 0];

    /// <summary>A fountain follows every so many stages. One value for normal dungeons, one for all others.</summary>
    public int[] fountainStage = [2, 1];

    /// <summary>The number of normal dungeons.</summary>
    public int totalDungeon;

    /// <summary>Duration of a raid in seconds.</summary>
    [Cell("settings", "raid s")] public int raidTime;

    /// <summary>The first dungeon, counted from 1, whose runs begin with a choice of style.</summary>
    [Cell("settings", "styles from dungeon", MayBeBlank = true)] public int styleStartDungeon = 4;

    /// <summary>Length of a tower season in days.</summary>
    [Cell("season", "days")] public int towerResetTime;

    /// <summary>When the first tower season began, in ticks.</summary>
    [Cell("season", "first season began ticks")] public string towerSeasonStartDate = "";

    /// <summary>The enemies of a difficulty.</summary>
    /// <param name="level">The difficulty, counted from 0.</param>
    public DungeonLevelConfig GetConfig(int level, bool isTower) => (isTower ? towerLevelDifficultyConfig : levelDifficultyConfig)[level];

    /// <summary>The old man appears every so many stages of this dungeon; 0 means only on the first stage.</summary>
    public int GetBuffStage(int id) => stageBuff[id >= FirstSpecialDungeon ? 1 : 0];

    /// <summary>A fountain follows every so many stages of this dungeon; 0 means never.</summary>
    public int GetFountainStage(int id) => fountainStage[id >= FirstSpecialDungeon ? 1 : 0];

    /// <summary>The number of a dungeon's stages.</summary>
    public int GetTotalLevel(int id) => dungeonStageData[id].stages.Count;

    protected internal override void Read(Spreadsheets sheets)
    {
        ReadPart(() => ReadSettings(sheets));
        ReadPart(() => levelDifficultyConfig = DungeonSheets.ReadDifficulties(sheets, "dataDungeonMap"));
        ReadPart(() => towerLevelDifficultyConfig = DungeonSheets.ReadDifficulties(sheets, "dataTower"));
        foreach (var (id, tab) in DungeonSheets.StageTabs(sheets)) ReadPart(() => dungeonStageData[id] = DungeonSheets.ReadStages(tab));
        totalDungeon = dungeonStageData.Keys.Count(static id => id < FirstSpecialDungeon);
    }

    /// <summary>Reads the settings, the side quests and the rewards of the tower's leaderboard.</summary>
    void ReadSettings(Spreadsheets sheets)
    {
        var settings = sheets.Tab("dataDungeonMap/settings");
        CellFields.Fill(this, settings, sheets.Tab("dataTower/season"));
        stageBuff = [settings[1].Int("old man every"), settings[1].Int("old man elsewhere every")];
        fountainStage = [settings[1].Int("fountain every"), settings[1].Int("fountain elsewhere every")];
        sideQuestConfigs = sheets.Rows("dataDungeonMap/side-quests")
            .Select(static row => new SideQuestConfigData(
                row.Int("side quest") - 1, row.Int("difficulty") - 1,
                row.Int("hits or seconds"), row.Int("most enemies"), row.Int("health lost %", whenBlank: 0)))
            .DistinctBy(static quest => quest.id).ToDictionary(static quest => quest.id);   // the build reports a number that appears twice
        towerLBRewards = [.. sheets.Rows("dataTower/rank-rewards").Select(static row => new LeaderBoardRewardInfo(row["place"], row.Rewards("item 1")))];
    }
}
