using System.Text.Json.Serialization;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Journey.Objectives;

namespace Game.Village.Progression;

/// <summary>One saved objective: of the clan, its rank trial, or a conquest. While it is open a live task counts for it.</summary>
public sealed class DiduzaQuest
{
    public const int None = -1;

    /// <summary>Somebody has taken a quest's pay.</summary>
    public static event Action<DiduzaQuest>? onQuestFinished;

    /// <summary>The task it was made from.</summary>
    public int id = None;

    public int[] configs = [];
    public int progress;
    public bool isFinished, isLocked, isClaimed;

    /// <summary>See <see cref="TaskOwner"/>.</summary>
    public int type;

    public int rewardXP;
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
    [JsonIgnore] public bool IsWhole => id >= 0 && id < CampaignTaskCollectionSO.Count && configs is { Length: > 0 };

    [JsonIgnore] public (int Done, int Of) Progress => GetQuest().Share(isFinished);

    /// <summary>In lists the highest come first: what can be claimed, what runs, what is too late, what is done.</summary>
    public int GetWeight() => isClaimed ? 0 : isFinished ? 5 : isLocked ? 1 : 4;

    /// <summary>The live task, made on first use.</summary>
    public TaskDataSO GetQuest() => task ??= CampaignTaskCollectionSO.GetTask(id).SetUp(configs, (TaskOwner)type)
        .Resume(progress, isFinished, (count, isReached) => (progress, isFinished) = (count, isReached));

    /// <summary>Counts from now on, if there is anything left to count.</summary>
    public void Start()
    {
        if (!IsOpen) return;
        GetQuest().Init();
        GetQuest().Check();   // the last count may just have missed its end
    }

    public void Stop()
    {
        task?.Clear();
        task = null;
    }

    /// <summary>Too late.</summary>
    public void Lock()
    {
        Stop();
        isLocked = true;
    }

    /// <summary>Grants its pay and writes the save, once. Answers what was granted; nothing if there is nothing to claim.</summary>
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

    public List<RewardPackage> GetReward() => Lines(rewardDatas);

    /// <summary>Lines of a table or record as they can be granted. An item that this version does not know is left out.</summary>
    internal static List<RewardPackage> Lines(RewardInfo[] infos)
    {
        var lines = new List<RewardPackage>();
        foreach (var line in infos)
            if (SheetDataManager.Instance.itemDictionaryData.TryGet(line.id, out var item)) lines.Add(new RewardPackage(item, line.amount));
        return lines;
    }

    /// <summary>One that begins only in the future begins today.</summary>
    internal void CorrectFutureStamps(DateTime now)
    {
        if (startDate <= now) return;
        var ahead = startDate - GameDay.StartOf(now);
        (startDate, expireDate) = (startDate - ahead, expireDate - ahead);
    }

    internal void UpdateTicks() => (startDateByTick, expireDateByTick) = (startDate.Ticks, expireDate.Ticks);
    internal void ReadTicks() => (startDate, expireDate) = (GameDay.FromTicks(startDateByTick), GameDay.FromTicks(expireDateByTick));
}
