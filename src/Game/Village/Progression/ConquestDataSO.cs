using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Progression;

/// <summary>The conquests: long-term objectives in groups, played one group after the other.</summary>
public sealed class ConquestDataSO : TableData
{
    public List<ConquestGroup> groups = [];

    /// <summary>Objectives that are open at the same time.</summary>
    /// <param name="groups">The objectives, not groups.</param>
    public sealed record ConquestGroup(List<ConquestData> groups);

    /// <summary>An objective: to clear a stage of a dungeon.</summary>
    /// <param name="configs">The stage, counted from 1, and the id of the dungeon.</param>
    public sealed record ConquestData(int[] configs, List<RewardInfo> rewards);

    protected internal override void Read(Spreadsheets sheets)
    {
        var read = new List<ConquestGroup>();
        string? name = null;
        var dungeon = 0;
        foreach (var row in sheets.Rows("dataConquest/conquests"))
        {
            if (name == null || !row.IsBlank("group") && row["group"] != name)
            {
                (name, dungeon) = (row["group"], row.Int("dungeon"));
                read.Add(new ConquestGroup([]));
            }
            read[^1].groups.Add(new ConquestData([row.Int("stage"), dungeon], row.Rewards("item 1")));
        }
        groups = read;
    }
}
