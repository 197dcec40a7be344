using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Progression.Days;

/// <summary>What the forest watch can fetch while the player is away.</summary>
public sealed class OfflineRewardDataSO : TableData
{
    public List<OfflineRewardOptionInfo> listOptions = [];

    /// <param name="amount">By hunter rank.</param>
    /// <param name="num">How often it can be picked per game day.</param>
    /// <param name="timeClaim">Hours.</param>
    public sealed record OfflineRewardOptionInfo(string id, int[] amount, int num, int timeClaim);

    protected internal override void Read(Spreadsheets sheets) => listOptions =
    [
        .. sheets.Rows("dataGameConfig/idle-reward").Select(option => new OfflineRewardOptionInfo(
            option["item"], [.. sheets.Rows("dataGameConfig/idle-amounts").Select(rank => rank.Int(option["option"]))],
            option.Int("a day"), option.Int("hours"))),
    ];
}
