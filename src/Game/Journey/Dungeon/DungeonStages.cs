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

/// <summary>The settings of a side quest. Ids and difficulties count from 0.</summary>
/// <param name="config">The hits that the person or cage can take, or the seconds to survive.</param>
/// <param name="maxEnemy">How many enemies may be alive at the same time.</param>
/// <param name="hpFine">Percent of health that a failure costs.</param>
public sealed record SideQuestConfigData(int id, int difficulty, int config, int maxEnemy, int hpFine);

/// <summary>The rewards of one or more places on the tower's leaderboard. The rank is shown as written.</summary>
public sealed record LeaderBoardRewardInfo(string rank, List<RewardInfo> rewards)
{
    const int AllOtherPlaces = 1000;   // the rank that stands for all places without an entry

    /// <summary>
    /// Whether the rewards are for a place, counted from 1. The rank "4-10" means a range, "1000" all other places; the first
    /// match counts.
    /// </summary>
    public bool Includes(int place)
    {
        var bounds = rank.Split('-');
        var (first, last) = (int.Parse(bounds[0]), int.Parse(bounds[^1]));
        return first == AllOtherPlaces || first <= place && place <= last;
    }
}
