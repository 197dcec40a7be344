using System.Text.Json.Serialization;
using Game.Data;
using Game.Shell;

namespace Game.Progression;

/// <summary>A saved list of objectives of one type: 1 clan daily, 2 clan challenge, 5 conquest.</summary>
public sealed class DiduzaQuestSaveData
{
    public List<DiduzaQuest> quests = [];
    public int type;

    public DiduzaQuestSaveData() { }
    public DiduzaQuestSaveData(int type) => this.type = type;
}

/// <summary>One saved objective.</summary>
public sealed class DiduzaQuest
{
    public const int None = -1;

    /// <summary>The task it was made from.</summary>
    public int id = None;

    public int[] configs = [];
    public int progress;
    public bool isFinished, isLocked, isClaimed;
    public int type;
    public int rewardXP;
    public long startDateByTick, expireDateByTick;
    public RewardInfo[] rewardDatas = [];

    [JsonIgnore] public DateTime startDate, expireDate;

    public DiduzaQuest() { }

    /// <summary>An objective of the current game day.</summary>
    public DiduzaQuest(int type, int id, int target, IEnumerable<RewardInfo> rewards, DateTime? expireDate = null)
    {
        (this.type, this.id, configs, rewardDatas) = (type, id, [target], [.. rewards]);
        startDate = GameDay.StartOf(TimeManager.GetCurrentTime());
        this.expireDate = expireDate ?? startDate.AddDays(1);
    }

    public bool IsOpen => !isFinished && !isLocked;

    /// <summary>One that begins only in the future begins today.</summary>
    internal void TurnBack(DateTime now)
    {
        if (startDate <= now) return;
        var ahead = startDate - GameDay.StartOf(now);
        (startDate, expireDate) = (startDate - ahead, expireDate - ahead);
    }

    internal void UpdateTicks() => (startDateByTick, expireDateByTick) = (startDate.Ticks, expireDate.Ticks);
    internal void ReadTicks() => (startDate, expireDate) = (GameDay.FromTicks(startDateByTick), GameDay.FromTicks(expireDateByTick));
}
