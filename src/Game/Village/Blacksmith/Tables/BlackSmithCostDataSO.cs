using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Blacksmith.Tables;

/// <summary>The prices of a kind of smith's work in coins, by quality.</summary>
/// <param name="tab">The tab of the spreadsheet with the prices.</param>
public abstract class BlackSmithCostDataSO(string tab) : TableData
{
    public int[] cost = [];   // in coins, by quality

    protected internal override void Read(Spreadsheets sheets) => cost = [.. sheets.Rows("dataCraftingRecipe/" + tab).Select(static row => row.Int("coins"))];
}

/// <summary>The prices for combining scrolls into one of the next quality, in coins. Combining materials is free.</summary>
public sealed class CombineCosts() : BlackSmithCostDataSO("combine");

/// <summary>The prices for evolving a piece to the next quality, in coins. The materials are in the recipes.</summary>
public sealed class EvolveCosts() : BlackSmithCostDataSO("evolve");

/// <summary>The price for reforging in coins. Only the first entry counts, for all qualities.</summary>
public sealed class ReforgeCosts() : BlackSmithCostDataSO("reforge");
