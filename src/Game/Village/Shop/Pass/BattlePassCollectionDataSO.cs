using Engine.Templates;
using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Shop.Pass;

/// <summary>The two passes. Each has its own seasons, quests and rewards.</summary>
public enum BattlePassType { Free, Premium }

/// <summary>One season of a pass. Banner and number come from the asset, the rest from the table.</summary>
public sealed class BattlePassSeasonData
{
    /// <summary>The name of the drawing of the emblem on the banner.</summary>
    [NamesDrawing] public string bannerIcon = "";

    /// <summary>The name of the drawing of the ribbon behind the season's name. The name itself is not on it.</summary>
    [NamesDrawing] public string bannerTitle = "";

    /// <summary>The name of the drawing behind the season's rewards.</summary>
    [NamesDrawing] public string scenery = "";

    /// <summary>The season's number, from 0. Players see it counted from 1.</summary>
    public int seasonId;

    /// <summary>The rewards by level. Entry i belongs to level i + 1.</summary>
    public List<RewardInfo[]> rewards = [];

    /// <summary>In the order of the days. All seasons of a pass have the same quests.</summary>
    public List<QuestPackage> quests = [];

    /// <summary>A quest: a task that brings experience for the pass.</summary>
    /// <param name="id">The id of the task.</param>
    /// <param name="config">The task's target.</param>
    /// <param name="xp">The experience that the quest brings.</param>
    public readonly record struct QuestPackage(int id, int[] config, int xp);
}

/// <summary>A pass as the tables describe it.</summary>
public sealed class BattlePassData
{
    /// <summary>The seasons in their order.</summary>
    public List<BattlePassSeasonData> data = [];

    /// <summary>Entry i is the experience needed from level i to i + 1.</summary>
    public int[] xpRequires = [];
}

/// <summary>The free pass and the premium pass.</summary>
public sealed class BattlePassCollectionDataSO : TableData
{
    public const int Levels = 30;   // in each season

    /// <summary>In the order of <see cref="BattlePassType"/>.</summary>
    public List<BattlePassData> data = [new(), new()];

    public BattlePassData GetData(BattlePassType type) => data[(int)type];

    protected internal override void Read(Spreadsheets sheets)
    {
        Read(GetData(BattlePassType.Free), sheets.Rows("dataBattlePass/free-rewards"), sheets.Rows("dataBattlePass/free-quests"));
        Read(GetData(BattlePassType.Premium), sheets.Rows("dataBattlePass/premium-rewards"), sheets.Rows("dataBattlePass/premium-quests"));
    }

    /// <summary>Reads levels, rewards and quests of all seasons of a pass.</summary>
    static void Read(BattlePassData pass, IEnumerable<RowData> rewards, IEnumerable<RowData> quests)
    {
        var levels = rewards.Take(Levels).ToList();
        pass.xpRequires = [.. levels.Select(static row => row.Int("experience"))];

        var tasks = quests.Select(static row => new BattlePassSeasonData.QuestPackage(row.Int("task"), [row.Int("target")], row.Int("experience"))).ToList();
        foreach (var (index, season) in pass.data.Index())
        {
            season.rewards = [.. levels.Select(row => Rewards(row, row.Column($"season {index + 1}")))];
            season.quests = tasks;
        }
    }

    /// <summary>Reads a cell with item ids and the next one with their amounts.</summary>
    static RewardInfo[] Rewards(RowData row, int column)
    {
        var amounts = row[column + 1].Split(',');
        return
        [
            .. row[column].Split(',').Select((id, i) => i < amounts.Length
                ? new RewardInfo(id, row.ParseInt(amounts[i], column + 1))
                : throw row.Fault(column + 1, "there are fewer amounts than items")),
        ];
    }
}
