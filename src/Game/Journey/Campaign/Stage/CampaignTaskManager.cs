using Game.Journey.Objectives;

namespace Game.Journey.Campaign.Stage;

/// <summary>The three star tasks of the running level.</summary>
public static class CampaignTaskManager
{
    /// <summary>Raised for each star that stands over a won level, also one that was earned in an earlier play: there are only so many new ones.</summary>
    public static event Action<TaskDataSO>? onCompaignTaskCompleted;

    static readonly List<TaskDataSO> tasks = [];

    public static IReadOnlyList<TaskDataSO> currentTasks => tasks;

    public static void Clear()
    {
        foreach (var task in tasks) task.Clear();
        tasks.Clear();
    }

    public static void AddTask(TaskDataSO task) => tasks.Add(task);

    /// <summary>From now on they count.</summary>
    public static void InitTask()
    {
        foreach (var task in tasks) task.Init();
    }

    /// <summary>The level is won: the last look at them. Answers how many are new.</summary>
    public static int CheckTask()
    {
        var finished = 0;
        foreach (var task in tasks)
        {
            if (task.Check()) finished++;
            if (task.isFinished) onCompaignTaskCompleted?.Invoke(task);
        }
        return finished;
    }
}
