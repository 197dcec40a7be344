using Game.Core.Data;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Dungeon;

/// <summary>One stage of a dungeon. Stage, difficulty and ids count from 0; id -1 means none.</summary>
/// <param name="platformId">The platform stage between this stage and the next.</param>
/// <param name="sideQuestId">The side quest that follows this stage.</param>
/// <param name="shownLevel">The level that the player sees above all enemies. Their real one is <c>enemyLevel</c>.</param>
/// <param name="warning">The banner at the start: 0 normal, 1 warning of new enemies, 2 boss. In a tower, 1 marks a gift.</param>
public sealed record DungeonStageData(int stage, int difficulty, int shownLevel, int enemyLevel, int warning, int platformId, int sideQuestId);

/// <summary>The rewards of a stage, whose number counts from 1.</summary>
public sealed record DungeonStageReward(int stage, List<RewardInfo> rewardInfos);

/// <summary>A dungeon's or tower's stages and rewards.</summary>
public sealed class DungeonGroupData
{
    public List<DungeonStageData> stages = [];

    /// <summary>One entry per stage.</summary>
    public List<DungeonStageReward> rewardData = [];
    public List<RewardInfo> clearRewards = [];   // for the first time that the whole dungeon is cleared

    /// <summary>The enemies' attack, in percent of the usual one.</summary>
    public int enemyNeftAttack = 100;
}

/// <summary>The enemies of one difficulty, in groups. A stage picks a random group, and one of its sets of enemies.</summary>
public sealed class DungeonLevelConfig
{
    public List<DungeonGroupConfig> configs = [];

    /// <summary>A random group other than the one at the given index, unless there is only one.</summary>
    public DungeonGroupConfig GetRandom(int exclude)
    {
        if (configs.Count <= 1) return configs[0];
        var index = Engine.Dice.Range(0, configs.Count);
        while (index == exclude) index = Engine.Dice.Range(0, configs.Count);
        return configs[index];
    }
}

/// <summary>Alternative sets of enemies with the same time limit.</summary>
public sealed class DungeonGroupConfig
{
    /// <summary>Counts from 1.</summary>
    public int id;

    /// <summary>Seconds, -1 for no limit.</summary>
    public int timeLimit;

    /// <summary>Alternative sets of enemies.</summary>
    public List<LevelArena> configs = [];

    /// <summary>A random set of enemies.</summary>
    public LevelArena GetRandom() => configs[Engine.Dice.Range(0, configs.Count)];
}
