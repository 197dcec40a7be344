using System.Text.Json.Serialization;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Journey.Objectives;

namespace Game.Village.Progression;

/// <summary>
/// A saved objective: a clan quest, a rank trial or a conquest. While it is open, a task object counts its progress.
/// </summary>
public sealed class DiduzaQuest
{
    public const int None = -1;

    /// <summary>A quest's reward has been claimed.</summary>
    public static event Action<DiduzaQuest>? onQuestFinished;

    /// <summary>The id of the task.</summary>
    public int id = None;

    public int[] configs = [];   // the task's parameters, with the target first
    public int progress;

    /// <summary>The target is reached; the time is up; the reward is claimed.</summary>
    public bool isFinished, isLocked, isClaimed;

    /// <summary>See <see cref="TaskOwner"/>.</summary>
    public int type;

    public int rewardXP;   // saved, but not used

    /// <summary>The dates in the saved file. The game uses <see cref="startDate"/> and <see cref="expireDate"/>.</summary>
    public long startDateByTick, expireDateByTick;
    public RewardInfo[] rewardDatas = [];

    [JsonIgnore] public DateTime startDate, expireDate;

    TaskDataSO? task;

    public DiduzaQuest() { }

    /// <summary>An objective of the current game day.</summary>
    public DiduzaQuest(TaskOwner type, int id, int[] configs, IEnumerable<RewardInfo> rewards, DateTime? expireDate = null)
    {
        (this.type, this.id, this.configs, rewardDatas) = ((int)type, id, configs, [.. rewards]);
        startDate = GameDay.StartOf(TimeManager.GetCurrentTime());
        this.expireDate = expireDate ?? startDate.AddDays(1);
    }

    [JsonIgnore] public bool IsOpen => !isFinished && !isLocked;
    [JsonIgnore] public bool CanClaim => isFinished && !isClaimed;

    /// <summary>Whether the saved data are valid: the task exists and has parameters.</summary>
    [JsonIgnore] public bool IsWhole => id >= 0 && id < CampaignTaskCollectionSO.Count && configs is { Length: > 0 };

    [JsonIgnore] public (int Done, int Of) Progress => GetQuest().ShownProgress(isFinished);

    /// <summary>Sorts lists, highest first: claimable, open, expired, claimed.</summary>
    public int GetWeight() => isClaimed ? 0 : isFinished ? 5 : isLocked ? 1 : 4;

    /// <summary>The task that counts the progress, created on first use.</summary>
    public TaskDataSO GetQuest() => task ??= CampaignTaskCollectionSO.GetTask(id).SetUp(configs, (TaskOwner)type)
        .Resume(progress, isFinished, (count, isReached) => (progress, isFinished) = (count, isReached));

    /// <summary>Starts counting if the quest is open.</summary>
    public void Start()
    {
        if (!IsOpen) return;
        GetQuest().Init();
        GetQuest().Check();   // the target may have been reached before the save recorded the quest as finished
    }

    /// <summary>Stops counting. The progress stays.</summary>
    public void Stop()
    {
        task?.Clear();
        task = null;
    }

    /// <summary>The quest's time is up.</summary>
    public void Lock()
    {
        Stop();
        isLocked = true;
    }

    /// <summary>Grants the reward once, saves, and returns what was granted. Empty if there is nothing to claim.</summary>
    public List<RewardPackage> Claim(Place place = Place.DiduzaQuest)
    {
        if (!CanClaim) return [];
        var pay = GetReward();
        isClaimed = true;
        Stop();
        RewardHandleController.Instance.ApplyReward(pay, place);
        onQuestFinished?.Invoke(this);
        return pay;
    }

    /// <summary>The rewards, without granting them.</summary>
    public List<RewardPackage> GetReward() => ToPackages(rewardDatas);

    /// <summary>
    /// Converts rewards of a table or save so that they can be granted. Skips items that this version of the game does not have.
    /// </summary>
    internal static List<RewardPackage> ToPackages(RewardInfo[] infos)
    {
        var lines = new List<RewardPackage>();
        foreach (var line in infos)
            if (SheetDataManager.Instance.itemDictionaryData.TryGet(line.id, out var item)) lines.Add(new RewardPackage(item, line.amount));
        return lines;
    }

    /// <summary>After the clock was set back: a quest that would begin in the future begins today.</summary>
    internal void CorrectFutureStamps(DateTime now)
    {
        if (startDate <= now) return;
        var ahead = startDate - GameDay.StartOf(now);
        (startDate, expireDate) = (startDate - ahead, expireDate - ahead);
    }

    internal void UpdateTicks() => (startDateByTick, expireDateByTick) = (startDate.Ticks, expireDate.Ticks);
    internal void ReadTicks() => (startDate, expireDate) = (GameDay.FromTicks(startDateByTick), GameDay.FromTicks(expireDateByTick));
}
