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
    public const int None = -1;   // the id of a quest without a task

    /// <summary>A quest's reward has been claimed.</summary>
    public static event Action<DiduzaQuest>? onQuestFinished;

    /// <summary>The id of the task.</summary>
    public int id = None;

    public int[] configs = [];   // the task's parameters, with the target first
    public int progress;   // toward the target

    public bool isFinished;   // the target is reached
    public bool isLocked;   // the time is up
    public bool isClaimed;   // the reward is claimed

    /// <summary>The feature that the quest belongs to: a <see cref="TaskOwner"/>.</summary>
    public int type;

    public int rewardXP;   // saved, but not used

    public long startDateByTick;   // startDate in the saved file. Only correct after UpdateTicks
    public long expireDateByTick;   // expireDate in the saved file. Only correct after UpdateTicks
    public RewardInfo[] rewardDatas = [];

    [JsonIgnore] public DateTime startDate;   // start of the game day on which the quest began
    [JsonIgnore] public DateTime expireDate;   // when the time is up. Rank trials and conquests ignore it

    TaskDataSO? task;   // counts the progress; null until GetQuest and after Stop

    public DiduzaQuest() { }

    /// <summary>An objective that begins today.</summary>
    /// <param name="expireDate">When its time is up; null for the end of the game day.</param>
    public DiduzaQuest(TaskOwner type, int id, int[] configs, IEnumerable<RewardInfo> rewards, DateTime? expireDate = null)
    {
        (this.type, this.id, this.configs, rewardDatas) = ((int)type, id, configs, [.. rewards]);
        startDate = GameDay.StartOf(TimeManager.GetCurrentTime());
        this.expireDate = expireDate ?? startDate.AddDays(1);
    }

    /// <summary>The player can still reach the target.</summary>
    [JsonIgnore] public bool IsOpen => !isFinished && !isLocked;
    [JsonIgnore] public bool CanClaim => isFinished && !isClaimed;

    /// <summary>Whether the saved data are valid: the task exists and has parameters.</summary>
    [JsonIgnore] public bool IsWhole => id >= 0 && id < CampaignTaskCollectionSO.Count && configs is { Length: > 0 };

    /// <summary>Progress and target as players see them.</summary>
    [JsonIgnore] public (int Done, int Of) Progress => GetQuest().ShownProgress(isFinished);

    /// <summary>A number for sorting lists, the highest first: claimable, open, expired, claimed.</summary>
    public int GetWeight()
    {
        if (isClaimed) return 0;
        if (isFinished) return 5;
        return isLocked ? 1 : 4;
    }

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

    /// <summary>Ends the quest because its time is up.</summary>
    public void Lock()
    {
        Stop();
        isLocked = true;
    }

    /// <summary>Grants the reward once, saves, and returns what was granted. Empty if the player cannot claim it.</summary>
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

    /// <summary>Converts the dates to the ticks that are saved.</summary>
    internal void UpdateTicks() => (startDateByTick, expireDateByTick) = (startDate.Ticks, expireDate.Ticks);

    /// <summary>Converts the saved ticks back to dates.</summary>
    internal void ReadTicks() => (startDate, expireDate) = (GameDay.FromTicks(startDateByTick), GameDay.FromTicks(expireDateByTick));
}
