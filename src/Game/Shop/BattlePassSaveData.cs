using System.Text.Json.Serialization;
using Game.Data;
using Game.Data.Saves;
using Game.Shell;

namespace Game.Shop;

/// <summary>A battle pass in its running season.</summary>
public sealed class BattlePassSaveData : ISavePart
{
    public const string FreeKey = "UserData/FREEBP", PremiumKey = "UserData/PremiumBP";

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

    public QuestSaveData? quests;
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

    /// <summary>The pass of a new profile.</summary>
    public static BattlePassSaveData Load(string key)
    {
        var type = key.Contains("PremiumBP") ? BattlePassType.Premium : BattlePassType.Free;
        var pass = new BattlePassSaveData { key = key, type = type, isBattlePassUnlocked = type == BattlePassType.Free };
        pass.Init();
        return pass;
    }

    void ISavePart.Begin() => Init();

    void ISavePart.TurnBack(DateTime now)
    {
        if (startDate > now) startDate = GameDay.StartOf(now);
        if (lastQuestUpdateDate > now) lastQuestUpdateDate = now;
    }

    /// <summary>After loading: starts the season's calendar where none runs.</summary>
    public void Init()
    {
        var now = TimeManager.GetCurrentTime();
        if (quests == null || startDate.Year == 1 || !isBattlePassUnlocked) (startDate, lastQuestUpdateDate) = (GameDay.StartOf(now), now);
        UpdateStatus();
    }

    /// <summary>The periodic look at the calendar.</summary>
    public void UpdateStatus() =>
        day = Math.Clamp((int)(GameDay.StartOf(TimeManager.GetCurrentTime()) - startDate).TotalDays, 0, 29);

    void ISavePart.UpdateTicks() => (startDateByTick, lastQuestUpdateDateByTick) = (startDate.Ticks, lastQuestUpdateDate.Ticks);
    void ISavePart.ReadTicks() => (startDate, lastQuestUpdateDate) = (GameDay.FromTicks(startDateByTick), GameDay.FromTicks(lastQuestUpdateDateByTick));
}

/// <summary>The quests of a pass and season.</summary>
public sealed class QuestSaveData
{
    public List<QuestData> questSaveData = [];

    public sealed class QuestData
    {
        /// <summary>The task.</summary>
        public int id;

        public int[] configs = [];
        public int progress;
        public bool isFinished, isLocked, isClaimed;
        public int rewardXP;
        public long startTime, lastUpdateTime;
    }
}
