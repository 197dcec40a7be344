using Game.Core.Data;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Dungeon;

/// <summary>One stage of a dungeon. Numbers count from 0, -1 is none.</summary>
public sealed record DungeonStageData(int stage, int difficulty, int shownLevel, int enemyLevel, int warning, int platformId, int sideQuestId);

/// <summary>What a stage pays, by its number from 1.</summary>
public sealed record DungeonStageReward(int stage, List<RewardInfo> rewardInfos);

/// <summary>One dungeon: its stages, what they pay and what the first full clear pays.</summary>
public sealed class DungeonGroupData
{
    public List<DungeonStageData> stages = [];

    /// <summary>One entry per stage.</summary>
    public List<DungeonStageReward> rewardData = [];
    public List<RewardInfo> clearRewards = [];

    /// <summary>The enemies' attack in percent.</summary>
    public int enemyNeftAttack = 100;
}

/// <summary>The line-ups of one difficulty; a stage draws a group, then one of its arenas.</summary>
public sealed class DungeonLevelConfig
{
    public List<DungeonGroupConfig> configs = [];

    /// <summary>A group at random, but not the one at the index given, unless it is the only one.</summary>
    public DungeonGroupConfig GetRandom(int exclude)
    {
        if (configs.Count <= 1) return configs[0];
        var index = Engine.Dice.Range(0, configs.Count);
        while (index == exclude) index = Engine.Dice.Range(0, configs.Count);
        return configs[index];
    }
}

public sealed class DungeonGroupConfig
{
    public int id;

    /// <summary>Seconds, -1 for no limit.</summary>
    public int timeLimit;

    /// <summary>Alternative line-ups.</summary>
    public List<LevelArena> configs = [];

    public LevelArena GetRandom() => configs[Engine.Dice.Range(0, configs.Count)];
}

/// <summary>The numbers of one side quest. Ids and difficulties count from 0.</summary>
public sealed record SideQuestConfigData(int id, int difficulty, int config, int maxEnemy, int hpFine);

/// <summary>What a place on the tower's board pays; the rank is shown as written.</summary>
public sealed record LeaderBoardRewardInfo(string rank, List<RewardInfo> rewards)
{
    const int Everybody = 1000;

    /// <summary>"4" and "4-10" are for those places, "1000" is for all others: the first row that takes somebody is theirs.</summary>
    public bool Takes(int place)
    {
        var bounds = rank.Split('-');
        var (first, last) = (int.Parse(bounds[0]), int.Parse(bounds[^1]));
        return first == Everybody || first <= place && place <= last;
    }
}
