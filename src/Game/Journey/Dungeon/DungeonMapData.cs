using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Journey.Dungeon;

/// <summary>Every dungeon with its stages, the line-ups of all difficulties, and the numbers of runs, side quests and towers.</summary>
public sealed class DungeonMapData : TableData
{
    const int FirstSpecialDungeon = 100;

    /// <summary>The dungeons by id.</summary>
    public Dictionary<int, DungeonGroupData> dungeonStageData = [];

    /// <summary>Line-ups by a stage's difficulty.</summary>
    public List<DungeonLevelConfig> levelDifficultyConfig = [], towerLevelDifficultyConfig = [];

    public Dictionary<int, SideQuestConfigData> sideQuestConfigs = [];
    public LeaderBoardRewardInfo[] towerLBRewards = [];

    /// <summary>Gems for new cards or styles.</summary>
    [Cell("settings", "new cards gems")] public int rerollCardCost;

    /// <summary>Stages from old man to old man and from fountain to fountain: normal dungeons, then all others.</summary>
    public int[] stageBuff = [0, 0], fountainStage = [2, 1];

    /// <summary>How many normal dungeons there are.</summary>
    public int totalDungeon;

    /// <summary>Seconds of a raid.</summary>
    [Cell("settings", "raid s")] public int raidTime;

    /// <summary>The number, from 1, of the first dungeon that opens with a choice of style.</summary>
    [Cell("settings", "styles from dungeon", MayBeBlank = true)] public int styleStartDungeon = 4;

    /// <summary>Days of a tower season, and the ticks at which the first one began.</summary>
    [Cell("season", "days")] public int towerResetTime;
    [Cell("season", "first season began ticks")] public string towerSeasonStartDate = "";

    public DungeonLevelConfig GetConfig(int level, bool isTower) => (isTower ? towerLevelDifficultyConfig : levelDifficultyConfig)[level];
    public int GetBuffStage(int id) => stageBuff[id >= FirstSpecialDungeon ? 1 : 0];
    public int GetFountainStage(int id) => fountainStage[id >= FirstSpecialDungeon ? 1 : 0];
    public int GetTotalLevel(int id) => dungeonStageData[id].stages.Count;

    protected internal override void Read(Spreadsheets sheets)
    {
        Part(() => ReadSettings(sheets));
        Part(() => levelDifficultyConfig = DungeonSheets.ReadDifficulties(sheets, "dataDungeonMap"));
        Part(() => towerLevelDifficultyConfig = DungeonSheets.ReadDifficulties(sheets, "dataTower"));
        foreach (var (id, tab) in DungeonSheets.StageTabs(sheets)) Part(() => dungeonStageData[id] = DungeonSheets.ReadStages(tab));
        totalDungeon = dungeonStageData.Keys.Count(static id => id < FirstSpecialDungeon);
    }

    void ReadSettings(Spreadsheets sheets)
    {
        var settings = sheets.Tab("dataDungeonMap/settings");
        Cells.Fill(this, settings, sheets.Tab("dataTower/season"));
        stageBuff = [settings[1].Int("old man every"), settings[1].Int("old man elsewhere every")];
        fountainStage = [settings[1].Int("fountain every"), settings[1].Int("fountain elsewhere every")];
        sideQuestConfigs = sheets.Rows("dataDungeonMap/side-quests")
            .Select(static row => new SideQuestConfigData(
                row.Int("side quest") - 1, row.Int("difficulty") - 1,
                row.Int("hits or seconds"), row.Int("most enemies"), row.Int("health lost %", whenBlank: 0)))
            .ToDictionary(static quest => quest.id);
        towerLBRewards = [.. sheets.Rows("dataTower/rank-rewards").Select(static row => new LeaderBoardRewardInfo(row["place"], row.Rewards("item 1")))];
    }
}
