using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Journey.DungeonModes;

/// <summary>The three challenge tiers of every dungeon: which rules hold, how hard they are, what the first clear pays.</summary>
public sealed class ChallengeDungeonDataSO : TableData
{
    public const int Tiers = 3, Challenges = 10;

    int[][][] challengeIds = [];
    int[][] strengths = [];
    int[][] increaseLevel = [];
    RewardInfo[][][] rewards = [];

    /// <summary>How many dungeons share one column of strengths.</summary>
    public int difficultStep = 5;

    /// <summary>How many dungeons have challenges.</summary>
    public int Dungeons => challengeIds.Length;

    /// <summary>The challenges in force, ascending.</summary>
    public int[] GetTierConfig(int dungeonId, int tier) => challengeIds[dungeonId][tier];
    public int GetChallengeDifficulty(int dungeonId, int challengeId) => strengths[dungeonId / difficultStep][challengeId];

    /// <summary>Levels added to every enemy.</summary>
    public int GetMonsterIncreaseLevel(int dungeonId, int tier) => increaseLevel[dungeonId / difficultStep][tier];
    public RewardInfo[] GetTierRewards(int dungeonId, int tier) => rewards[dungeonId][tier];

    protected internal override void Read(Spreadsheets sheets)
    {
        var (tiers, difficulties, tierRewards) = (sheets.Tab("dataChallengeDungeon/tiers"), sheets.Tab("dataChallengeDungeon/strengths"), sheets.Tab("dataChallengeDungeon/tier-rewards"));
        challengeIds = PerTier((tiers[0].Count - 1) / Tiers, place =>
            Enumerable.Range(0, Challenges).Where(challenge => tiers[challenge + 2][place + 1] == "x").ToArray());

        difficultStep = difficulties[1].Int(1);
        var columns = Enumerable.Range(1, difficulties[0].Count - 1);
        strengths = [.. columns.Select(column => Column(difficulties, 4, Challenges, column))];
        increaseLevel = [.. columns.Select(column => Column(difficulties, 16, Tiers, column))];

        rewards = PerTier((tierRewards.Count - 1) / Tiers, place => Pairs(tierRewards[place + 1]));
    }

    static T[][] PerTier<T>(int dungeons, Func<int, T> read) =>
        [.. Enumerable.Range(0, dungeons).Select(dungeon => Enumerable.Range(0, Tiers).Select(tier => read(dungeon * Tiers + tier)).ToArray())];

    static int[] Column(GSheetData rows, int from, int count, int column) =>
        [.. Enumerable.Range(from, count).Select(row => rows[row].Int(column))];

    static RewardInfo[] Pairs(RowData row) =>
        [.. Enumerable.Range(1, row.Count / 2).Select(static pair => pair * 2).Where(column => !row.IsBlank(column)).Select(row.Reward)];
}
