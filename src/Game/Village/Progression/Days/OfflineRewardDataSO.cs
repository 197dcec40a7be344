using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Progression.Days;

/// <summary>The choices of the forest watch, which earns rewards while the player is away.</summary>
public sealed class OfflineRewardDataSO : TableData
{
    public List<OfflineRewardOptionInfo> listOptions = [];

    /// <summary>A choice: one item as the reward for some hours.</summary>
    /// <param name="id">The id of the item.</param>
    /// <param name="amount">How many of the item, by hunter rank.</param>
    /// <param name="num">How often this choice can be made per game day.</param>
    /// <param name="timeClaim">Duration in hours.</param>
    public sealed record OfflineRewardOptionInfo(string id, int[] amount, int num, int timeClaim);

    protected internal override void Read(Spreadsheets sheets) => listOptions =
    [
        .. sheets.Rows("dataGameConfig/idle-reward").Select(option => new OfflineRewardOptionInfo(
            option["item"], [.. sheets.Rows("dataGameConfig/idle-amounts").Select(rank => rank.Int(option["option"]))],
            option.Int("a day"), option.Int("hours"))),
    ];
}
