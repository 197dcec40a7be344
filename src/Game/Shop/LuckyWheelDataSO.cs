/*
 * Turns sheet rows into the wheel's reward options and free-spin interval; ApplyData overwrites
 * both from fixed cells.
 */
using Engine.Templates;
using Game.Data;

namespace Game.Shop;

/// <summary>The wheel's eight segments.</summary>
public sealed class LuckyWheelDataSO : DataAsset
{
    public const int Segments = 8;

    /// <summary>Game days between two free spins.</summary>
    public int dayClaim = 2;

    public List<LuckyWheelRewardOptionInfo> listOptions = [];

    /// <param name="rate">Chance in percent.</param>
    public readonly record struct LuckyWheelRewardOptionInfo(string id, float rate, int amount);

    public void ApplyData(List<RowData> rows)
    {
        var row = rows[1];
        // A segment takes three cells in the order rate, id, amount: k = 2 reads cells 6, 7 and 8,
        // so eight segments need 24 cells.
        listOptions = [.. Enumerable.Range(0, Segments).Select(k => new LuckyWheelRewardOptionInfo(row[3 * k + 1], row.Dec(3 * k), row.Int(3 * k + 2)))];
        dayClaim = rows[4].Int(1);
    }
}
