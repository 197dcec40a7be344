using System.Text.Json.Serialization;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Objectives;

namespace Game.Village.Shop.Pass;

/// <summary>
/// A battle pass in its running season. Each game day opens further quests, their experience raises the level, each level
/// opens a row of rewards; when all rows are taken, the next season begins.
/// </summary>
public sealed class BattlePassSaveData : ISavePart
{
    /// <summary>How many this version of the game has.</summary>
    public const int Passes = 2;

    const string FreeKey = "UserData/FREEBP", PremiumKey = "UserData/PremiumBP";
    const int Levels = BattlePassCollectionDataSO.Levels, Days = 30;
    const int LeftOver = 70;   // experience held when a season without open quests is loaded

    /// <summary>A new day has opened new quests.</summary>
    public event Action? onDailyUpdate;

    /// <summary>A season was completed, and the next one has begun if there is one.</summary>
    public event Action? onSeasonEnded;

    public string key = "";
    public BattlePassType type;

    /// <summary>The season's place in the list of seasons.</summary>
    public int seasonId;

    public int level, currentXP;

    /// <summary>Day of the season, from 0.</summary>
    public int day;

    public bool isEnded;
    public long startDateByTick, lastQuestUpdateDateByTick;
    public bool isAllQuestUnlocked;

    /// <summary>The pass can be used: always for the free one, once bought for the premium one.</summary>
    public bool isBattlePassUnlocked;

    /// <summary>Null after the last season.</summary>
    public QuestSaveData? quests;

    /// <summary>One row for each level; null after the last season.</summary>
    public List<RewardData>? rewards;

    public List<QuestSaveData.QuestData> activeQuests = [];

    [JsonIgnore] public DateTime startDate, lastQuestUpdateDate;

    /// <summary>One level's row of rewards.</summary>
    public sealed class RewardData
    {
        /// <summary>From the tables, at every start.</summary>
        [JsonIgnore] public RewardPackage[] rewards = [];

        public bool isClaimed, isUnlock;
    }

    BattlePassData Data => SheetDataManager.Instance.battlePassCollectionData.GetData(type);

    /// <summary>
    /// What the tables say about the running season; null after the last one. Another version of the game may know it: all
    /// that was earned in it waits in the save, and nothing counts or pays.
    /// </summary>
    [JsonIgnore] public BattlePassSeasonData? Season => Data.data.ElementAtOrDefault(seasonId) is { rewards.Count: > 0 } season ? season : null;

    bool IsOpen => isBattlePassUnlocked && Season != null;

    /// <summary>Experience from this level to the next.</summary>
    [JsonIgnore] public int XpRequired => Data.xpRequires[Math.Min(level, Levels - 1)];

    /// <summary>Both passes, with a new one for each that the save lacks. Further ones are a later version's, and stay behind them.</summary>
    public static List<BattlePassSaveData> Complete(List<BattlePassSaveData>? saved)
    {
        return saved is { Count: >= Passes } ? saved : [Pass(BattlePassType.Free, FreeKey), Pass(BattlePassType.Premium, PremiumKey)];

        BattlePassSaveData Pass(BattlePassType type, string key) =>
            saved?.Find(pass => pass.type == type) ?? new BattlePassSaveData { key = key, type = type, isBattlePassUnlocked = type == BattlePassType.Free };
    }

    void ISavePart.Begin() => Init();
    void ISavePart.CheckTime() => UpdateStatus();
    void ISavePart.End() => quests?.Stop();

    void ISavePart.CorrectFutureStamps(DateTime now)
    {
        if (startDate > now) startDate = GameDay.StartOf(now);
        if (lastQuestUpdateDate > now) lastQuestUpdateDate = now;
    }

    void ISavePart.UpdateTicks() => (startDateByTick, lastQuestUpdateDateByTick) = (startDate.Ticks, lastQuestUpdateDate.Ticks);
    void ISavePart.ReadTicks() => (startDate, lastQuestUpdateDate) = (GameDay.FromTicks(startDateByTick), GameDay.FromTicks(lastQuestUpdateDateByTick));

    // The season

    /// <summary>After loading, and for a new season. The calendar of a pass that is not bought stands still at its first day.</summary>
    public void Init()
    {
        var now = TimeManager.GetCurrentTime();
        if (quests == null || startDate.Year == 1 || !isBattlePassUnlocked) (startDate, lastQuestUpdateDate) = (GameDay.StartOf(now), now);
        day = DayOf(now, last: Days - 1);
        if (Season is not { } season) return;
        SetUpQuests(season);
        quests!.Start(this);
        SetUpRewards(season);
        level = Math.Clamp(level, 0, Levels);
        AddXP(0);
    }

    int DayOf(DateTime now, int last) => Math.Clamp((int)(GameDay.StartOf(now) - startDate).TotalDays, 0, last);

    void SetUpQuests(BattlePassSeasonData season)
    {
        quests?.DropUnknown();
        if (quests is { questSaveData.Count: > 0 })
        {
            quests.Restore(this);
            if (level < Levels && currentXP != 0 && quests.questSaveData.TrueForAll(static quest => quest.isClaimed)) currentXP = LeftOver;
            return;
        }
        quests = QuestSaveData.Of(season, areLocked: type == BattlePassType.Free);
        if (!isAllQuestUnlocked) return;
        isAllQuestUnlocked = false;
        UnlockAllQuest();
    }

    void SetUpRewards(BattlePassSeasonData season)
    {
        var stored = rewards;
        rewards = RowsOf(season);
        for (var i = 0; i < rewards.Count; i++) (rewards[i].isClaimed, rewards[i].isUnlock) = (stored?.ElementAtOrDefault(i)?.isClaimed == true, i < level);
    }

    /// <summary>A season's rows, none reached yet.</summary>
    public static List<RewardData> RowsOf(BattlePassSeasonData season) =>
        [.. season.rewards.Select(static row => new RewardData { rewards = [.. RewardPackage.Of(row)] })];

    /// <summary>The periodic look at the calendar: ends a season that is played out, opens the quests of a new day.</summary>
    public void UpdateStatus()
    {
        if (Season == null || quests == null || rewards == null) return;
        if (rewards.TrueForAll(static row => row.isClaimed))
        {
            SetUpNewSeason();
            onSeasonEnded?.Invoke();
            DataManager.Instance.fullSavePackage.SaveSoon();
            return;
        }
        var before = day;
        day = DayOf(TimeManager.GetCurrentTime(), last: Days);
        if (day <= before || !isBattlePassUnlocked) return;
        quests.Start(this);
        onDailyUpdate?.Invoke();
    }

    void SetUpNewSeason()
    {
        quests!.Stop();
        seasonId++;
        (level, currentXP, day, isAllQuestUnlocked, isBattlePassUnlocked) = (0, 0, 0, false, type == BattlePassType.Free);
        (quests, rewards) = (null, null);
        Init();
    }

    // Experience and levels

    /// <summary>What is left over at the last level stays.</summary>
    void AddXP(int xp)
    {
        if (level >= Levels) return;
        currentXP += xp;
        while (level < Levels && currentXP >= XpRequired)
        {
            currentXP -= XpRequired;
            level++;
        }
        for (var i = 0; i < rewards!.Count; i++) rewards[i].isUnlock = i < level;
    }

    // Quests

    public bool CanClaim(QuestSaveData.QuestData quest) => IsOpen && quest is { isFinished: true, isClaimed: false, isLocked: false };

    /// <summary>The task counts for a quest of this pass.</summary>
    public bool Owns(TaskDataSO task) => quests?.questSaveData.Exists(quest => quest.IsCountedBy(task)) == true;

    /// <summary>Takes the experience of one or several quests and writes the save; answers how much it was.</summary>
    public int Claim(params IEnumerable<QuestSaveData.QuestData> done)
    {
        var xp = 0;
        foreach (var quest in done.Where(CanClaim).ToList())
        {
            quest.isClaimed = true;
            quest.Stop();
            xp += quest.rewardXP;
        }
        if (xp == 0) return 0;
        AddXP(xp);
        DataManager.Instance.fullSavePackage.SaveSoon();
        return xp;
    }

    /// <summary>The quests of one day, see <see cref="QuestSaveData.DayToShow"/>; all of them once everything is open.</summary>
    public IReadOnlyList<QuestSaveData.QuestData> GetAvailableQuests() =>
        Season == null || quests == null ? []
        : isAllQuestUnlocked ? quests.questSaveData
        : quests.DayToShow(day).Quests;

    /// <summary>The day, from 0, whose quests those are; the calendar's once everything is open.</summary>
    [JsonIgnore] public int ShownDay => isAllQuestUnlocked || quests == null ? Math.Min(day, Days - 1) : quests.DayToShow(day).Day;

    /// <summary>Everything so far is claimed: the quests that are shown are tomorrow's, and count nothing yet.</summary>
    [JsonIgnore] public bool ShowsTomorrow => ShownDay > day;

    /// <summary>Some quests are locked, or wait for their day.</summary>
    [JsonIgnore] public bool HasClosedQuests => !isAllQuestUnlocked && (day < Days - 1 || quests?.questSaveData.Exists(static quest => quest.isLocked) == true);

    /// <summary>Opens one locked quest of the free pass.</summary>
    public void Unlock(QuestSaveData.QuestData quest)
    {
        quest.isLocked = false;
        DataManager.Instance.fullSavePackage.SaveSoon();
    }

    /// <summary>Opens every quest of the season. Nothing happens the second time.</summary>
    public void UnlockAllQuest()
    {
        if (isAllQuestUnlocked || Season == null || quests == null) return;
        quests.Join();
        isAllQuestUnlocked = true;
        quests.Start(this);
    }

    /// <summary>The premium pass is paid; the quests of the days so far open at once.</summary>
    public void UnlockBattlePass()
    {
        isBattlePassUnlocked = true;
        day = DayOf(TimeManager.GetCurrentTime(), last: Days);
        if (Season != null) quests?.Start(this);
    }

    // Rewards

    public bool CanClaim(RewardData row) => IsOpen && row is { isUnlock: true, isClaimed: false };

    /// <summary>Grants the rows that can be taken and writes the save; answers what was granted.</summary>
    public List<RewardPackage> Claim(params IEnumerable<RewardData> rows)
    {
        var granted = new List<RewardPackage>();
        foreach (var row in rows.Where(CanClaim).ToList())
        {
            row.isClaimed = true;
            granted.AddRange(row.rewards);
        }
        if (granted.Count > 0) RewardHandleController.Instance.ApplyReward(granted, Place.BattlePass);
        return granted;
    }

    /// <summary>How many quests and rewards can be taken now.</summary>
    public int CountPay() => (quests?.questSaveData.Count(CanClaim) ?? 0) + (rewards?.Count(CanClaim) ?? 0);
}
