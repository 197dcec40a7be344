using System.Reflection;
using Engine;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Shell.Features;

namespace Game.Journey.Objectives;

/// <summary>The feature that owns a running task.</summary>
public enum TaskOwner
{
    Star,            // a star of a campaign level
    ClanDaily,       // a clan quest of the day
    ClanChallenge,   // a clan quest with a time limit
    RankTrial,       // the trial for the next hunter rank
    BattlePass,
    Conquest,        // a long-term objective
}

/// <summary>The tables that can ask players for a task.</summary>
[Flags]
public enum TaskUse
{
    None,
    Campaign = 1,   // the stars of levels
    Clan = 2,
    Pass = 4,
}

/// <summary>
/// An objective, such as defeating enemies or winning in time. The collection holds a template of each kind. Features start
/// copies with their own numbers: SetUp, then the saved progress, then Init. A copy counts until Clear.
/// </summary>
public abstract class TaskDataSO
{
    /// <summary>Raised for every task that is reached.</summary>
    public static event Action<TaskDataSO>? onFinished;

    /// <summary>Called with the new progress. Set by the owner, which saves it.</summary>
    public Action<int>? onProgressChanged;

    readonly ObjectiveAttribute kind;

    protected TaskDataSO() => kind = GetType().GetCustomAttribute<ObjectiveAttribute>()
        ?? throw new InvalidOperationException($"{GetType().Name} has no ObjectiveAttribute");

    /// <summary>The number of its kind in tables and saves, also in the key of its title.</summary>
    public int id => kind.Id;

    /// <summary>
    /// The tables that can ask for it; the build reports any others. For example, a level cannot ask for crafting, nor a clan
    /// quest for the time of a level.
    /// </summary>
    public virtual TaskUse Uses => TaskUse.Clan | TaskUse.Pass;

    /// <summary>Not used: each feature holds the rewards of its own quests.</summary>
    public int rewardXP;
    public bool isFinished;

    /// <summary>The task's numbers from its table. The first is usually the target.</summary>
    protected int[] configs = [];
    public int target;   // the progress that finishes the task, or its limit: see IsLimit

    /// <summary>The feature that owns the task.</summary>
    public TaskOwner type { get; private set; }

    int taskProgress;

    /// <summary>
    /// Reported to the owner at each change, but not at 0 unless that finishes the task. Setting it never finishes the
    /// task: see <see cref="Check"/>.
    /// </summary>
    public int progress
    {
        get => taskProgress;
        set
        {
            taskProgress = value;
            UpdateProgress();
        }
    }

    /// <summary>A copy with its own target, not counting yet.</summary>
    /// <param name="configs">The task's numbers from its table. The first is the target.</param>
    /// <param name="type">The feature that owns the copy.</param>
    public virtual TaskDataSO SetUp(int[] configs, TaskOwner type = TaskOwner.Star)
    {
        var copy = (TaskDataSO)MemberwiseClone();
        (copy.configs, copy.type, copy.target, copy.taskProgress) = (configs, type, configs[0], 0);
        (copy.isFinished, copy.onProgressChanged) = (false, null);
        return copy;
    }

    /// <summary>Sets the saved progress, and passes every later change to the owner. Counting starts with <see cref="Init"/>.</summary>
    /// <param name="keep">Called with the new progress and whether the task is finished.</param>
    public TaskDataSO Resume(int saved, bool isReached, Action<int, bool> keep)
    {
        (progress, isFinished) = (saved, isReached);
        onProgressChanged = count => keep(count, isFinished);
        return this;
    }

    /// <summary>Starts counting. After a second call, nothing is counted twice.</summary>
    public TaskDataSO Init()
    {
        Unsubscribe();
        Subscribe();
        return this;
    }

    /// <summary>Stops counting.</summary>
    public void Clear() => Unsubscribe();

    /// <summary>Subscribes to the events that the task counts.</summary>
    protected abstract void Subscribe();

    protected abstract void Unsubscribe();

    /// <summary>The title in the current language, with the target.</summary>
    public virtual string GetTitle() => GameUtility.Pluralize(Title, GetTargetPoint());

    public virtual int GetProgress() => taskProgress;
    public virtual int GetTargetPoint() => target;

    /// <summary>Progress and target as players see them. The progress of a finished task is always shown as the target.</summary>
    public virtual (int Done, int Of) ShownProgress(bool isReached) =>
        (isReached ? GetTargetPoint() : Math.Min(GetProgress(), GetTargetPoint()), GetTargetPoint());

    /// <summary>The icon in lists.</summary>
    public string Icon => kind.Icon;

    /// <summary>The figure on its posters, if it is about enemies.</summary>
    public string? Figure => kind.Figure;

    /// <summary>Opens the door that leads to where it can be done.</summary>
    public void OpenDoor() => Door.Parse(kind.Door).Open();

    /// <summary>The title in the current language, with {0} in place of the target.</summary>
    protected string Title => LocalizationHandler.GetText($"Quest/QuestTitle{id}");

    /// <summary>Finishes the task if its target is reached. Returns true only for the call that finished it.</summary>
    public bool Check()
    {
        if (isFinished || !IsReached) return false;
        Finish();
        return true;
    }

    /// <summary>The target is a limit that must not be exceeded, so only the end of the stage decides.</summary>
    public virtual bool IsLimit => false;

    /// <summary>Whether the target is reached or, if it is a limit, has not been exceeded.</summary>
    protected virtual bool IsReached => GetProgress() >= GetTargetPoint();

    /// <summary>Raises the progress by one, which may finish the task.</summary>
    protected void CountOne()
    {
        progress++;
        Check();
    }

    /// <summary>Marks the task as finished, and tells the owner, then all other listeners.</summary>
    void Finish()
    {
        Log.Info("FINISH " + GetTitle());
        isFinished = true;
        onProgressChanged?.Invoke(taskProgress);   // the owner saves it before others react
        onFinished?.Invoke(this);
    }

    /// <summary>Reports the progress to the owner, but not at 0.</summary>
    void UpdateProgress()
    {
        if (taskProgress != 0) onProgressChanged?.Invoke(taskProgress);
    }
}
