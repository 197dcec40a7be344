using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Progression.Days;

/// <summary>What the forest watch can fetch while the player is away.</summary>
public sealed class OfflineRewardDataSO : TableData
{
    public int totalOptionClaim = 4;
    public List<OfflineRewardOptionInfo> listOptions = [];

    /// <param name="amount">By hunter rank.</param>
    /// <param name="num">How often it can be picked per game day.</param>
    /// <param name="timeClaim">Hours.</param>
    public sealed record OfflineRewardOptionInfo(string id, int[] amount, int num, int timeClaim);

    protected internal override void Read(Spreadsheets sheets)
    {
        var rows = sheets.Tab("dataGameConfig/idle-reward");
        totalOptionClaim = rows[1].Int(0);
        listOptions =
        [
            .. Enumerable.Range(1, totalOptionClaim).Select(column => new OfflineRewardOptionInfo(
                rows[6][column], [.. rows.Rows.Skip(8).Select(row => row.Int(column))], rows[7].Int(column), rows[8].Int(column))),
        ];
    }
}
