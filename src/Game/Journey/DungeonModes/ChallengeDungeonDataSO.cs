using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Dungeon.Rules;

namespace Game.Journey.DungeonModes;

/// <summary>
/// The three challenge tiers of every dungeon: their rules, how hard these are, and the rewards of the first clear.
/// </summary>
public sealed class ChallengeDungeonDataSO : TableData
{
    public const int Tiers = 3;

    /// <summary>The column names of the challenges, in the order of their ids.</summary>
    public static readonly string[] Challenges =
    [
        "hit limit", "health limit", "low critical chance", "weak fountain", "enemy attack", "enemy defence", "enemy health",
        "enemies regain health", "enemy speed", "time limit",
    ];

    int[][][] challengeIds = [];   // by dungeon and tier
    RewardInfo[][][] rewards = [];   // of the first clear, by dungeon and tier
    Strength[] strengths = [];   // by the first dungeon, ascending

    /// <summary>How hard the challenges are in some dungeons.</summary>
    /// <param name="FromDungeon">The first dungeon with these values; they last until the next entry's.</param>
    /// <param name="Challenges">How hard each challenge is, by its id.</param>
    /// <param name="Levels">Added to every enemy's level, by tier.</param>
    /// <param name="ShownLevels">Added to the level shown above an enemy's head, by tier.</param>
    sealed record Strength(int FromDungeon, int[] Challenges, int[] Levels, int[] ShownLevels);

    /// <summary>How many dungeons have challenges.</summary>
    public int Dungeons => challengeIds.Length;

    /// <summary>The ids of a tier's challenges, ascending.</summary>
    public int[] GetTierConfig(int dungeonId, int tier) => challengeIds[dungeonId][tier];

    /// <summary>A challenge's number in this dungeon: hits, seconds or percent.</summary>
    public int GetChallengeDifficulty(int dungeonId, int challengeId) => StrengthOf(dungeonId).Challenges[challengeId];

    /// <summary>Copies of a tier's rules for one run, each with its strength in this dungeon.</summary>
    public IEnumerable<DungeonChallengeDataSO> RulesOf(int dungeonId, int tier) => GetTierConfig(dungeonId, tier)
        .Select(id => SheetDataManager.Instance.dungeonChallengeDataSO[id].SetUp(GetChallengeDifficulty(dungeonId, id)));

    /// <summary>Levels that a tier adds to every enemy.</summary>
    public int GetMonsterIncreaseLevel(int dungeonId, int tier) => StrengthOf(dungeonId).Levels[tier];

    /// <summary>Levels that a tier adds to the one shown above enemies. This does not change their strength.</summary>
    public int GetShownIncrease(int dungeonId, int tier) => StrengthOf(dungeonId).ShownLevels[tier];

    /// <summary>The rewards of a tier's first clear.</summary>
    public RewardInfo[] GetTierRewards(int dungeonId, int tier) => rewards[dungeonId][tier];

    Strength StrengthOf(int dungeon) => strengths.Last(strength => strength.FromDungeon <= dungeon);

    protected internal override void Read(Spreadsheets sheets)
    {
        challengeIds = PerTier(sheets.Rows("dataChallengeDungeon/tiers"), static row =>
            Challenges.Index().Where(challenge => row[challenge.Item] == "x").Select(static challenge => challenge.Index).ToArray());
        rewards = PerTier(sheets.Rows("dataChallengeDungeon/tier-rewards"), static row => row.Rewards("item 1").ToArray());
        strengths =
        [
            .. sheets.Rows("dataChallengeDungeon/strengths").Select(static row => new Strength(
                row.Int("from dungeon"), [.. Challenges.Select(name => row.Int(name))],
                [.. Enumerable.Range(1, Tiers).Select(tier => row.Int($"enemy level at tier {tier}"))],
                [.. Enumerable.Range(1, Tiers).Select(tier => row.Int($"shown level at tier {tier}"))])),
        ];
    }

    /// <summary>Reads a table with a row for each tier of each dungeon. Returns the values by dungeon and tier.</summary>
    static T[][] PerTier<T>(IEnumerable<RowData> rows, Func<RowData, T> read) => [.. rows.Chunk(Tiers).Select(tiers => tiers.Select(read).ToArray())];
}
