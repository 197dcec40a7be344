using Engine.Templates;
using Game.Core.Data;

namespace Game.Village.Blacksmith.Tables;

/// <summary>Coins that a service of the blacksmith costs, by rank.</summary>
public sealed class BlackSmithCostDataSO : DataAsset
{
    public int[] cost = [];

    public void Apply(List<RowData> rows) => cost = [.. rows.Skip(1).Select(static row => row.Int(1))];
}
