namespace Game.Journey.Objectives;

/// <summary>Holds a template of each kind of task by its id. Finds all classes with an <see cref="ObjectiveAttribute"/>.</summary>
public static class CampaignTaskCollectionSO
{
    static readonly Dictionary<int, TaskDataSO> tasks = typeof(TaskDataSO).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(TaskDataSO)) && !type.IsAbstract)
        .Select(static type => (TaskDataSO)Activator.CreateInstance(type)!)
        .ToDictionary(static task => task.id);

    /// <summary>Number of kinds of tasks in the whole game: star tasks, and those of passes and the clan.</summary>
    public static int Count => tasks.Count;

    /// <summary>The shared template of a kind. Its SetUp returns a copy to use.</summary>
    public static TaskDataSO GetTask(int id) =>
        tasks.GetValueOrDefault(id) ?? throw new ArgumentException($"there is no task {id}");
}
