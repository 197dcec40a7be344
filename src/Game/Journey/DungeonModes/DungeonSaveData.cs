using System.Text.Json.Serialization;
using Game.Core.Data;

namespace Game.Journey.DungeonModes;

/// <summary>How far a stage had come when its run was left.</summary>
public enum StageStep { Begin, Ready, Cleared, Fountain, SideQuest }

/// <summary>One dungeon, challenge tier or tower: whether it is open and cleared, and the run in progress.</summary>
public sealed class DungeonSaveData
{
    /// <summary>The value of <see cref="fastestClearTime"/> before the first clear.</summary>
    public const int NeverCleared = 999999999;

    /// <summary>The identity of the run in progress.</summary>
    [JsonPropertyName("bid")] public string? battleId;

    public int id;

    /// <summary>Progress by challenge id.</summary>
    [JsonPropertyName("cPrgs")] public Dictionary<int, int>? challengeProgress;

    /// <summary>Auto-play is allowed for the rest of the run.</summary>
    [JsonPropertyName("at")] public bool isAuto;

    /// <summary>The player may enter it; has cleared it at least once; has played it (the game only reads this).</summary>
    public bool isUnlocked, isFinished, isPlayed;
    /// <summary>Revivals in the current stage.</summary>
    public int reviveCount;

    /// <summary>The hunters are dead, and the player has not yet decided about a revival.</summary>
    [JsonPropertyName("bt")] public bool isBeaten;

    /// <summary>The current stage, from 0, and the progress within it.</summary>
    public int stage;
    [JsonPropertyName("sp")] public StageStep step;

    /// <summary>The platform set of each stage. Kept after the run, so that the next one begins with other sets.</summary>
    public int[]? sets;

    /// <summary>The number of stages won in the best run.</summary>
    public int bestStage;

    /// <summary>Health of the two hunters.</summary>
    public int[]? currentHP = new int[2];

    public DungeonBuffSaveData[]? buffs;

    /// <summary>The ids of the cards on offer, and how often the player has exchanged them.</summary>
    public int[]? offer;
    public int offerDeals;

    [JsonPropertyName("rw")] public List<RewardInfo> allReward = [];
    public long startTimeTick;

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
        isAuto = isBeaten = false;
        step = StageStep.Begin;
        challengeProgress?.Clear();
        allReward.Clear();
        currentHP = null;
        buffs = null;
        offer = null;
        offerDeals = 0;
    }

    public DungeonSaveData Clone()
    {
        var copy = (DungeonSaveData)MemberwiseClone();
        copy.challengeProgress = new Dictionary<int, int>(challengeProgress ?? []);
        copy.currentHP = (int[]?)currentHP?.Clone();
        copy.buffs = buffs?.Select(static buff => buff.Clone()).ToArray();
        copy.allReward = [.. allReward];
        return copy;
    }

    /// <summary>Adds rewards, one entry per item id.</summary>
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
    public int id, level;

    /// <summary>The card's one-time effect has been applied.</summary>
    public bool isUsed;

    public DungeonBuffSaveData() { }
    public DungeonBuffSaveData(int id, int level, bool isUsed) => (this.id, this.level, this.isUsed) = (id, level, isUsed);

    public DungeonBuffSaveData Clone() => new(id, level, isUsed);
}

/// <summary>The three challenge tiers of a dungeon.</summary>
public sealed class ChallengeDungeonSaveData
{
    /// <summary>The dungeon.</summary>
    public int level;

    /// <summary>The highest open tier; -1 for none.</summary>
    public int currentTier = -1;

    public DungeonSaveData[]? dungeonSaveDatas;

    /// <summary>Creates the records of the tiers if there are none, and returns this object.</summary>
    public ChallengeDungeonSaveData Init()
    {
        if (dungeonSaveDatas is not { Length: > 0 }) dungeonSaveDatas = [new(0, false), new(1, false), new(2, false)];
        return this;
    }
}
