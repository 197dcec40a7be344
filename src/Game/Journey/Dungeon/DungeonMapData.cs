using Engine.Templates;
using Game.Core;
using Game.Core.Data;

namespace Game.Journey.Dungeon;

/// <summary>Every dungeon with its stages, the line-ups of all difficulties, and the numbers of runs, side quests and towers.</summary>
public sealed class DungeonMapData : DataAsset
{
    const int FirstStageTab = 3, SettingsTab = 2, FirstTowerDifficulty = 6;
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

    /// <summary>A fault in one part leaves that part as it was; the others are read all the same.</summary>
    public void ApplyData(GSheetData[] dungeons, GSheetData[] events, GSheetData[] tower, Action<Exception> fault)
    {
        void Guarded(Action read)
        {
            try { read(); }
            catch (Exception error) { fault(error); }
        }

        Guarded(() => ReadSettings(GameUtility.SetUp(dungeons[SettingsTab])));
        Guarded(() => levelDifficultyConfig = DungeonSheets.ReadDifficulties(dungeons.Skip(FirstStageTab + totalDungeon)));
        Guarded(() => ReadTower(tower));
        Guarded(() =>
        {
            var stages = new Dictionary<int, DungeonGroupData>();
            for (var id = 0; id < totalDungeon; id++) stages[id] = DungeonSheets.ReadStages(dungeons[FirstStageTab + id]);
            foreach (var (index, id) in EventDungeons.Index()) stages[id] = DungeonSheets.ReadStages(events[index]);
            foreach (var (index, id) in Towers.Index()) stages[id] = DungeonSheets.ReadStages(tower[FirstStageTab + index]);
            dungeonStageData = stages;
        });
    }

    void ReadSettings(List<RowData> rows)
    {
        rerollCardCost = rows[10].Int(1);
        styleStartDungeon = rows[10].Int(3, whenBlank: 4);
        stageBuff = [rows[6].Int(2), rows[6].Int(3)];
        fountainStage = [rows[8].Int(2), rows[8].Int(3)];
        totalDungeon = rows[11].Int(1);
        raidTime = rows[12].Int(1);
        sideQuestConfigs = rows.Skip(1).Take(4)
            .Select(static row => new SideQuestConfigData(row.Int(13) - 1, row.Int(14) - 1, row.Int(15), row.Int(16), row.Int(17, whenBlank: 0)))
            .ToDictionary(static quest => quest.id);
    }

    void ReadTower(GSheetData[] tower)
    {
        var season = GameUtility.SetUp(tower[0]);
        towerResetTime = season[1].Int(1);
        towerSeasonStartDate = season[3][1];
        towerLBRewards = [.. GameUtility.SetUp(tower[1]).Skip(1).Select(static row => new LeaderBoardRewardInfo(row[0], row.Rewards(1)))];
        towerLevelDifficultyConfig = DungeonSheets.ReadDifficulties(tower.Skip(FirstTowerDifficulty));
    }
}
