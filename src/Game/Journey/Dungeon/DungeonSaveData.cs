using System.Text.Json.Serialization;
using Game.Core.Data;

namespace Game.Journey.Dungeon;

/// <summary>How far a stage had come when its run was left.</summary>
public enum StageStep
{
    Begin,       // before its cards
    Ready,       // before or during its fight
    Cleared,     // after its fight, before the hunters left it
    Fountain,    // at the fountain that follows it
    SideQuest,   // at the side quest that follows it
}

/// <summary>One dungeon, challenge tier or tower: whether it is open and cleared, and the run in progress.</summary>
public sealed class DungeonSaveData
{
    /// <summary>The value of <see cref="fastestClearTime"/> before the first clear.</summary>
    public const int NeverCleared = 999999999;

    /// <summary>Identifies the run in progress. Empty if there is none.</summary>
    [JsonPropertyName("bid")] public string? battleId;

    public int id;   // of the dungeon or tower; for a challenge, its tier from 0

    /// <summary>Progress by challenge id.</summary>
    [JsonPropertyName("cPrgs")] public Dictionary<int, int>? challengeProgress;

    /// <summary>Auto-play is allowed for the rest of the run.</summary>
    [JsonPropertyName("at")] public bool isAuto;

    public bool isUnlocked;   // the player may enter it
    public bool isFinished;   // the player has cleared it at least once
    public bool isPlayed;   // the player has begun a run at least once

    /// <summary>Revivals in the current stage.</summary>
    public int reviveCount;

    /// <summary>The hunters are dead, and the player has not yet decided about a revival.</summary>
    [JsonPropertyName("bt")] public bool isBeaten;

    /// <summary>That fight was lost because its time was up.</summary>
    [JsonPropertyName("tu")] public bool isTimeUp;

    /// <summary>The id of the challenge rule that was broken in that fight; null if none was.</summary>
    [JsonPropertyName("br")] public int? brokenRule;

    /// <summary>The current stage, from 0. In a tower: how many floors are cleared.</summary>
    public int stage;

    /// <summary>The progress within the current stage.</summary>
    [JsonPropertyName("sp")] public StageStep step;

    /// <summary>The platform set of each stage. Kept after the run, so that the next one begins with other sets.</summary>
    public int[]? sets;

    /// <summary>The number of stages won in the best run.</summary>
    public int bestStage;

    /// <summary>Health of Zeduz and Rovo in the current run.</summary>
    public int[]? currentHP = new int[2];

    public DungeonBuffSaveData[]? buffs;   // the cards that the hunters hold

    public int[]? offer;   // ids of the cards on offer
    public int offerDeals;   // how often the player has exchanged the cards on offer
    [JsonPropertyName("rw")] public List<RewardInfo> allReward = [];   // of the current run; already granted
    public long startTimeTick;   // when the current run began, in ticks

    /// <summary>Seconds played in the current run.</summary>
    public int timePlay;

    /// <summary>Seconds of the fastest cleared run.</summary>
    [JsonPropertyName("best")] public int fastestClearTime = NeverCleared;

    /// <summary>When the last stage was won, in ticks.</summary>
    public long clearDate;

    public DungeonSaveData() { }
    public DungeonSaveData(int id, bool isUnlocked) => (this.id, this.isUnlocked) = (id, isUnlocked);

    /// <summary>A run has begun and can be continued.</summary>
    [JsonIgnore] public bool IsRunning => stage > 0 || !string.IsNullOrEmpty(battleId);

    /// <summary>Ends the run in progress. Best results stay.</summary>
    public void Clear()
    {
        battleId = "";
        startTimeTick = 0;
        timePlay = stage = reviveCount = 0;
        isAuto = false;
        ForgetDefeat();
        step = StageStep.Begin;
        challengeProgress?.Clear();
        allReward.Clear();
        currentHP = null;
        buffs = null;
        offer = null;
        offerDeals = 0;
    }

    /// <summary>Forgets the last defeat and its reasons.</summary>
    public void ForgetDefeat() => (isBeaten, isTimeUp, brokenRule) = (false, false, null);

    public DungeonSaveData Clone()
    {
        var copy = (DungeonSaveData)MemberwiseClone();
        copy.challengeProgress = new Dictionary<int, int>(challengeProgress ?? []);
        copy.currentHP = (int[]?)currentHP?.Clone();
        copy.buffs = buffs?.Select(static buff => buff.Clone()).ToArray();
        copy.allReward = [.. allReward];
        return copy;
    }

    /// <summary>Adds rewards to the run's list, which has one entry per item id. Does not grant them.</summary>
    public void AddReward(List<RewardInfo> rewardInfos)
    {
        foreach (var reward in rewardInfos)
        {
            var known = allReward.FindIndex(one => one.id == reward.id);
            if (known < 0) allReward.Add(reward);
            else allReward[known] = new RewardInfo(reward.id, allReward[known].amount + reward.amount);
        }
    }
}

/// <summary>A buff card that the hunters hold.</summary>
public sealed class DungeonBuffSaveData
{
    public int id;
    public int level;   // from 0

    /// <summary>The card's one-time effect has been applied.</summary>
    public bool isUsed;

    public DungeonBuffSaveData() { }
    public DungeonBuffSaveData(int id, int level, bool isUsed) => (this.id, this.level, this.isUsed) = (id, level, isUsed);

    public DungeonBuffSaveData Clone() => new(id, level, isUsed);
}

/// <summary>The three challenge tiers of a dungeon.</summary>
public sealed class ChallengeDungeonSaveData
{
    /// <summary>The id of the dungeon.</summary>
    public int level;

    /// <summary>The highest open tier; -1 for none.</summary>
    public int currentTier = -1;

    public DungeonSaveData[]? dungeonSaveDatas;   // by tier

    /// <summary>Creates the records of the tiers if there are none, and returns this object.</summary>
    public ChallengeDungeonSaveData Init()
    {
        if (dungeonSaveDatas is not { Length: > 0 }) dungeonSaveDatas = [new(0, false), new(1, false), new(2, false)];
        return this;
    }
}
