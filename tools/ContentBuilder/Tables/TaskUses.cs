using Game.Core.Data;

namespace ContentBuilder.Tables;

/// <summary>The features that ask players for tasks.</summary>
[Flags]
enum TaskUse { None, Campaign = 1, Clan = 2, Pass = 4 }

/// <summary>Where each task can be used: a campaign level cannot ask for crafting, and a clan quest not for the time of a level.</summary>
static class TaskUses
{
    /// <summary>The features in which a task can be used, by its id.</summary>
    public static TaskUse Of(int task) => task switch
    {
        >= 0 and <= 14 => TaskUse.Campaign | TaskUse.Clan | TaskUse.Pass,
        15 or 32 or 33 => TaskUse.Campaign,
        >= 17 and <= 30 => TaskUse.Clan | TaskUse.Pass,
        _ => TaskUse.None,
    };

    /// <summary>Reports a task that cannot be used there.</summary>
    public static void RequireTask(this TableFolder tables, RowData row, string heading, TaskUse use)
    {
        tables.Require(Of(row.Int(heading)).HasFlag(use), row, heading, $"task {row[heading]} cannot be used here");
    }
}
