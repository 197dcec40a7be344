using Game.Core.Data;

namespace Game.Journey.Dungeon;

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
