using System.Reflection;
using Engine;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Shell.Features;

namespace Game.Journey.Objectives;

/// <summary>Who owns a running task.</summary>
public enum TaskOwner { Star, ClanDaily, ClanChallenge, RankTrial, BattlePass, Conquest }

/// <summary>
/// Something to reach: defeat so many, win in time. The collection holds one template of each kind; features start copies
/// with numbers of their own: SetUp, then what was saved, then Init. A copy counts until it is cleared.
/// </summary>
public abstract class TaskDataSO
{
    /// <summary>Raised for every task that is reached.</summary>
    public static event Action<TaskDataSO>? onFinished;

    /// <summary>Set by the owner, who keeps the progress.</summary>
    public Action<int>? onProgressChanged;

    readonly ObjectiveAttribute kind;

    protected TaskDataSO() => kind = GetType().GetCustomAttribute<ObjectiveAttribute>()
        ?? throw new InvalidOperationException($"{GetType().Name} has no number");

    /// <summary>Its number in tables and saves; names its title.</summary>
    public int id => kind.Id;

    public int rewardXP;
    public bool isFinished;
    protected int[] configs = [];
    public int target;
    public TaskOwner type { get; private set; }

    int taskProgress;

    /// <summary>0 is reported only if the task is finished with it.</summary>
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
    public virtual TaskDataSO SetUp(int[] configs, TaskOwner type = TaskOwner.Star)
    {
        var copy = (TaskDataSO)MemberwiseClone();
        (copy.configs, copy.type, copy.target, copy.taskProgress) = (configs, type, configs[0], 0);
        (copy.isFinished, copy.onProgressChanged) = (false, null);
        return copy;
    }

    /// <summary>Goes on from what its owner has saved, and lets him keep all that follows.</summary>
    public TaskDataSO Resume(int saved, bool isReached, Action<int, bool> keep)
    {
        (progress, isFinished) = (saved, isReached);
        onProgressChanged = count => keep(count, isFinished);
        return this;
    }

    /// <summary>Starts counting. A second call changes nothing.</summary>
    public TaskDataSO Init()
    {
        Unsubscribe();
        Subscribe();
        return this;
    }

    /// <summary>Stops counting.</summary>
    public void Clear() => Unsubscribe();

    protected abstract void Subscribe();
    protected abstract void Unsubscribe();

    public virtual string GetTitle() => GameUtility.Pluralize(Title, GetTargetPoint());
    public virtual int GetProgress() => taskProgress;
    public virtual int GetTargetPoint() => target;

    /// <summary>How many of its target are done, as players read it: one that is reached is full, whatever it measures.</summary>
    public (int Done, int Of) Share(bool isReached) => (isReached ? GetTargetPoint() : Math.Min(GetProgress(), GetTargetPoint()), GetTargetPoint());

    /// <summary>The name of the drawing that stands for it.</summary>
    public string Sign => kind.Sign;

    /// <summary>The figure on its posters, if it is about enemies.</summary>
    public string? Figure => kind.Figure;

    /// <summary>Leads the player to where it can be done.</summary>
    public void GoThere() => Door.Parse(kind.Door).Open();

    protected string Title => LocalizationHandler.GetText($"Quest/QuestTitle{id}");

    /// <summary>True if this call finished it.</summary>
    public bool Check()
    {
        if (isFinished || !IsReached) return false;
        Finish();
        return true;
    }

    /// <summary>The target must not be passed; only the end tells.</summary>
    public virtual bool IsLimit => false;

    protected virtual bool IsReached => GetProgress() >= GetTargetPoint();

    protected void CountOne()
    {
        progress++;
        Check();
    }

    void Finish()
    {
        Log.Info("FINISH " + GetTitle());
        isFinished = true;
        onProgressChanged?.Invoke(taskProgress);   // the owner's record is true before anybody hears of it
        onFinished?.Invoke(this);
    }

    void UpdateProgress()
    {
        if (taskProgress != 0) onProgressChanged?.Invoke(taskProgress);
    }
}
