using System.Text.Json.Serialization;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Journey.Objectives;

namespace Game.Village.Shop.Pass;

/// <summary>
/// A battle pass in its current season. Each game day starts more quests. Their experience raises the level, and each level
/// unlocks a row of rewards. When all rows are claimed, the next season begins.
/// </summary>
public sealed class BattlePassSaveData : ISavePart
{
    /// <summary>How many passes this version of the game has.</summary>
    public const int Passes = 2;

    const string FreeKey = "UserData/FREEBP", PremiumKey = "UserData/PremiumBP";   // saved in "key", but not used
    const int Levels = BattlePassCollectionDataSO.Levels;
    const int Days = 30;   // length of a season
    const int LeftOverXP = 70;   // the experience towards the next level after loading, if all quests are claimed

    /// <summary>Raised when a new day starts more quests.</summary>
    public event Action? onDailyUpdate;

    /// <summary>Raised when a season is completed, after the next one has begun, if there is one.</summary>
    public event Action? onSeasonEnded;

    public string key = "";   // saved, but not used
    public BattlePassType type;

    /// <summary>The index of the season in the tables.</summary>
    public int seasonId;

    /// <summary>The reached level, from 0 to 30.</summary>
    public int level;

    /// <summary>The experience towards the next level.</summary>
    public int currentXP;

    /// <summary>Day of the season, from 0.</summary>
    public int day;

    public bool isEnded;   // saved, but not used

    /// <summary><see cref="startDate"/> in ticks, as it is saved.</summary>
    public long startDateByTick;
    public long lastQuestUpdateDateByTick;   // saved, but not used

    /// <summary>The player has bought the unlocking of all quests of the season.</summary>
    public bool isAllQuestUnlocked;

    /// <summary>The player owns the pass. Always true for the free one.</summary>
    public bool isBattlePassUnlocked;

    /// <summary>Null after the last season.</summary>
    public QuestSaveData? quests;

    /// <summary>One row for each level; null after the last season.</summary>
    public List<RewardData>? rewards;

    public List<QuestSaveData.QuestData> activeQuests = [];   // saved, but not used

    /// <summary>The start of the game day on which the season began.</summary>
    [JsonIgnore] public DateTime startDate;
    [JsonIgnore] public DateTime lastQuestUpdateDate;   // saved, but not used

    /// <summary>The rewards of a level.</summary>
    public sealed class RewardData
    {
        /// <summary>Read from the tables at every start.</summary>
        [JsonIgnore] public RewardPackage[] rewards = [];

        public bool isClaimed;
        public bool isUnlock;   // the player has reached the level
    }

    BattlePassData Data => SheetDataManager.Instance.battlePassCollectionData.GetData(type);

    /// <summary>
    /// The current season in the tables; null after the last one. A later version of the game may know it: until then the save
    /// keeps what was earned, and nothing counts or can be claimed.
    /// </summary>
    [JsonIgnore] public BattlePassSeasonData? Season => Data.data.ElementAtOrDefault(seasonId) is { rewards.Count: > 0 } season ? season : null;

    /// <summary>The player owns the pass, and this version of the game has its season.</summary>
    bool IsInUse => isBattlePassUnlocked && Season != null;

    /// <summary>The experience needed from this level to the next.</summary>
    [JsonIgnore] public int XpRequired => Data.xpRequires[Math.Min(level, Levels - 1)];

    /// <summary>The passes of a save, with a new one for each that is missing. Passes of later versions are kept.</summary>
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

    /// <summary>
    /// Prepares quests, rewards and level. Called after loading and for a new season. A pass that the player does not own stays
    /// at its first day.
    /// </summary>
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

    /// <summary>The day of the season at a time: from 0 to the given last one.</summary>
    int DayOf(DateTime now, int last) => Math.Clamp((int)(GameDay.StartOf(now) - startDate).TotalDays, 0, last);

    /// <summary>Continues the saved quests, or creates those of the season.</summary>
    void SetUpQuests(BattlePassSeasonData season)
    {
        quests?.RemoveUnknown();
        if (quests is { questSaveData.Count: > 0 })
        {
            quests.UnlockOpenQuests(this);
            if (level < Levels && currentXP != 0 && quests.questSaveData.TrueForAll(static quest => quest.isClaimed)) currentXP = LeftOverXP;
            return;
        }
        quests = QuestSaveData.Of(season, areLocked: type == BattlePassType.Free);
        if (!isAllQuestUnlocked) return;
        isAllQuestUnlocked = false;
        UnlockAllQuest();
    }

    /// <summary>Reads the rewards from the tables, and keeps which ones were claimed.</summary>
    void SetUpRewards(BattlePassSeasonData season)
    {
        var stored = rewards;
        rewards = RewardsOf(season);
        for (var i = 0; i < rewards.Count; i++) (rewards[i].isClaimed, rewards[i].isUnlock) = (stored?.ElementAtOrDefault(i)?.isClaimed == true, i < level);
    }

    /// <summary>The rewards of a season by level, all still locked.</summary>
    public static List<RewardData> RewardsOf(BattlePassSeasonData season) =>
        [.. season.rewards.Select(static row => new RewardData { rewards = [.. RewardPackage.Of(row)] })];

    /// <summary>Ends the season if all rewards are claimed, and starts the quests of a new day. Called every second.</summary>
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

    /// <summary>Begins the next season at level 0. The player must buy the premium pass again.</summary>
    void SetUpNewSeason()
    {
        quests!.Stop();
        seasonId++;
        (level, currentXP, day, isAllQuestUnlocked, isBattlePassUnlocked) = (0, 0, 0, false, type == BattlePassType.Free);
        (quests, rewards) = (null, null);
        Init();
    }

    // Experience and levels

    /// <summary>Adds experience, raises the level and unlocks its rewards. Does nothing at the last level.</summary>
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

    public bool CanClaim(QuestSaveData.QuestData quest) => IsInUse && quest is { isFinished: true, isClaimed: false, isLocked: false };

    /// <summary>Whether the task belongs to a quest that cannot be claimed yet: the pass is not bought, or the quest is locked.</summary>
    public bool HasLockedQuestFor(TaskDataSO task) =>
        quests?.questSaveData.Exists(quest => (quest.isLocked || !isBattlePassUnlocked) && quest.CountsWith(task)) == true;

    /// <summary>
    /// Whether the task belongs to a quest that is left over from an earlier day and not shown. After a long break there are dozens.
    /// </summary>
    public bool HasLeftOverQuestFor(TaskDataSO task) =>
        quests?.DayOf(task) is { } begun && begun < day && !GetAvailableQuests().Any(quest => quest.CountsWith(task));

    /// <summary>Claims the experience of those quests that can be claimed, and saves. Returns how much it was.</summary>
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

    /// <summary>
    /// The quests to show: those of one day, see <see cref="QuestSaveData.DayToShow"/>, or all once they are unlocked.
    /// </summary>
    public IReadOnlyList<QuestSaveData.QuestData> GetAvailableQuests() =>
        Season == null || quests == null ? []
        : isAllQuestUnlocked ? quests.questSaveData
        : quests.DayToShow(day).Quests;

    /// <summary>The day of the shown quests, from 0; today once all quests are unlocked.</summary>
    [JsonIgnore] public int ShownDay => isAllQuestUnlocked || quests == null ? Math.Min(day, Days - 1) : quests.DayToShow(day).Day;

    /// <summary>The shown quests begin tomorrow, since all others are claimed.</summary>
    [JsonIgnore] public bool ShowsTomorrow => ShownDay > day;

    /// <summary>Some quests are locked, or begin on a later day.</summary>
    [JsonIgnore] public bool HasClosedQuests => !isAllQuestUnlocked && (day < Days - 1 || quests?.questSaveData.Exists(static quest => quest.isLocked) == true);

    /// <summary>Unlocks a single quest, and saves.</summary>
    public void Unlock(QuestSaveData.QuestData quest)
    {
        quest.isLocked = false;
        DataManager.Instance.fullSavePackage.SaveSoon();
    }

    /// <summary>
    /// Unlocks and starts all quests of the season. Removes claimed ones, and joins those to defeat enemies into one.
    /// </summary>
    public void UnlockAllQuest()
    {
        if (isAllQuestUnlocked || Season == null || quests == null) return;
        quests.JoinEnemyQuests();
        isAllQuestUnlocked = true;
        quests.Start(this);
    }

    /// <summary>Called when the player has bought the premium pass: starts the quests of all days up to today.</summary>
    public void UnlockBattlePass()
    {
        isBattlePassUnlocked = true;
        day = DayOf(TimeManager.GetCurrentTime(), last: Days);
        if (Season != null) quests?.Start(this);
    }

    // Rewards

    public bool CanClaim(RewardData row) => IsInUse && row is { isUnlock: true, isClaimed: false };

    /// <summary>Grants the rewards that can be claimed, and saves. Returns what was granted.</summary>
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

    /// <summary>How many quests and rows of rewards can be claimed now.</summary>
    public int CountClaimable() => (quests?.questSaveData.Count(CanClaim) ?? 0) + (rewards?.Count(CanClaim) ?? 0);

    /// <summary>Like <see cref="CountClaimable"/>, but also counts the shown quests that are finished and need a gift of the day to be claimed.</summary>
    public int CountClaimableWithGifts() => CountClaimable()
        + Math.Min(GiftsOfTheDay.Left(BattlePassDetailPanel.Gift), GetAvailableQuests().Count(static quest => quest is { isFinished: true, isLocked: true }));
}
