using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Journey.Dungeon;

/// <summary>Every dungeon with its stages, the line-ups of all difficulties, and the numbers of runs, side quests and towers.</summary>
public sealed class DungeonMapData : TableData
{
    const int FirstStageTab = 3, FirstTowerDifficulty = 6;
    const int FirstSpecialDungeon = 100;

    static readonly int[] EventDungeons = [100, 101, 102, 200, 201, 202];
    static readonly int[] Towers = [100000, 100001, 100002];

    /// <summary>The dungeons by id.</summary>
    public Dictionary<int, DungeonGroupData> dungeonStageData = [];

    /// <summary>Line-ups by a stage's difficulty.</summary>
    public List<DungeonLevelConfig> levelDifficultyConfig = [], towerLevelDifficultyConfig = [];

    public Dictionary<int, SideQuestConfigData> sideQuestConfigs = [];
    public LeaderBoardRewardInfo[] towerLBRewards = [];

    /// <summary>Gems for new cards or styles.</summary>
    public int rerollCardCost;

    /// <summary>Stages from old man to old man and from fountain to fountain: normal dungeons, then all others.</summary>
    public int[] stageBuff = [0, 0], fountainStage = [2, 1];

    public int totalDungeon;

    /// <summary>Seconds of a raid.</summary>
    public int raidTime;

    /// <summary>The number, from 1, of the first dungeon that opens with a choice of style.</summary>
    public int styleStartDungeon = 4;

    /// <summary>Days of a tower season, and the ticks at which the first one began.</summary>
    public int towerResetTime;
    public string towerSeasonStartDate = "";

    public DungeonLevelConfig GetConfig(int level, bool isTower) => (isTower ? towerLevelDifficultyConfig : levelDifficultyConfig)[level];
    public int GetBuffStage(int id) => stageBuff[id >= FirstSpecialDungeon ? 1 : 0];
    public int GetFountainStage(int id) => fountainStage[id >= FirstSpecialDungeon ? 1 : 0];
    public int GetTotalLevel(int id) => dungeonStageData[id].stages.Count;

    protected internal override void Read(Spreadsheets sheets)
    {
        var (dungeons, tower) = (sheets["dataDungeonMap"], sheets["dataTower"]);
        Part(() => ReadSettings(sheets.Tab("dataDungeonMap/settings")));
        Part(() => levelDifficultyConfig = DungeonSheets.ReadDifficulties(dungeons.Skip(FirstStageTab + totalDungeon)));
        Part(() => ReadTower(sheets));
        Part(() =>
        {
            var stages = new Dictionary<int, DungeonGroupData>();
            for (var id = 0; id < totalDungeon; id++) stages[id] = DungeonSheets.ReadStages(dungeons[FirstStageTab + id]);
            foreach (var (index, id) in EventDungeons.Index()) stages[id] = DungeonSheets.ReadStages(sheets["dataDungeonHalloween"][index]);
            foreach (var (index, id) in Towers.Index()) stages[id] = DungeonSheets.ReadStages(tower[FirstStageTab + index]);
            dungeonStageData = stages;
        });
    }

    void ReadSettings(GSheetData rows)
    {
        rerollCardCost = rows[10].Int(1);
        styleStartDungeon = rows[10].Int(3, whenBlank: 4);
        stageBuff = [rows[6].Int(2), rows[6].Int(3)];
        fountainStage = [rows[8].Int(2), rows[8].Int(3)];
        totalDungeon = rows[11].Int(1);
        raidTime = rows[12].Int(1);
        sideQuestConfigs = rows.Rows.Take(4)
            .Select(static row => new SideQuestConfigData(row.Int(13) - 1, row.Int(14) - 1, row.Int(15), row.Int(16), row.Int(17, whenBlank: 0)))
            .ToDictionary(static quest => quest.id);
    }

    void ReadTower(Spreadsheets sheets)
    {
        var season = sheets.Tab("dataTower/season");
        towerResetTime = season[1].Int(1);
        towerSeasonStartDate = season[3][1];
        towerLBRewards = [.. sheets.Rows("dataTower/rank-rewards").Select(static row => new LeaderBoardRewardInfo(row[0], row.Rewards(1)))];
        towerLevelDifficultyConfig = DungeonSheets.ReadDifficulties(sheets["dataTower"].Skip(FirstTowerDifficulty));
    }
}
