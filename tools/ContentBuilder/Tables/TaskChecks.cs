using Game.Core.Data;
using Game.Journey.Objectives;

namespace ContentBuilder.Tables;

/// <summary>Checks tasks that tables ask players for.</summary>
static class TaskChecks
{
    /// <summary>Reports a task that does not exist or cannot be used there, see <see cref="TaskDataSO.Uses"/>.</summary>
    public static void RequireTask(this TableFolder tables, RowData row, string heading, TaskUse use)
    {
        var id = row.Int(heading);
        var isUsable = id >= 0 && id < CampaignTaskCollectionSO.Count && CampaignTaskCollectionSO.GetTask(id).Uses.HasFlag(use);
        tables.Require(isUsable, row, heading, $"task {row[heading]} cannot be used here");
    }
}
