using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Blacksmith.Tables;

/// <summary>The prices of a kind of smith's work in coins, by quality.</summary>
public abstract class BlackSmithCostDataSO(string tab) : TableData
{
    public int[] cost = [];

    protected internal override void Read(Spreadsheets sheets) => cost = [.. sheets.Rows("dataCraftingRecipe/" + tab).Select(static row => row.Int("coins"))];
}

public sealed class CombineCosts() : BlackSmithCostDataSO("combine");
public sealed class EvolveCosts() : BlackSmithCostDataSO("evolve");
public sealed class ReforgeCosts() : BlackSmithCostDataSO("reforge");
