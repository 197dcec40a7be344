using Game.Journey.Objectives;

namespace Game.Journey.Campaign.Stage;

/// <summary>The three star tasks of the running level.</summary>
public static class CampaignTaskManager
{
    /// <summary>
    /// Raised after a win for each star of the level, also if it was earned earlier: there are only so many new ones.
    /// </summary>
    public static event Action<TaskDataSO>? onCompaignTaskCompleted;

    static readonly List<TaskDataSO> tasks = [];

    public static IReadOnlyList<TaskDataSO> currentTasks => tasks;

    /// <summary>Stops counting and removes all tasks.</summary>
    public static void Clear()
    {
        foreach (var task in tasks) task.Clear();
        tasks.Clear();
    }

    /// <summary>Adds a task. It counts only after <see cref="InitTask"/>.</summary>
    public static void AddTask(TaskDataSO task) => tasks.Add(task);

    /// <summary>All tasks start to count.</summary>
    public static void InitTask()
    {
        foreach (var task in tasks) task.Init();
    }

    /// <summary>
    /// Checks the tasks after a win, and raises <see cref="onCompaignTaskCompleted"/>. Returns how many were finished for the
    /// first time.
    /// </summary>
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
