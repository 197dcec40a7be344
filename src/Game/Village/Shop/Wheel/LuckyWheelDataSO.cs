using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Shop.Wheel;

/// <summary>The prizes of the lucky wheel.</summary>
public sealed class LuckyWheelDataSO : TableData
{
    public const int Segments = 8;

    /// <summary>Game days between two free spins.</summary>
    [Cell("days between free spins")] public int dayClaim = 2;

    /// <summary>The prizes of the segments, counter-clockwise.</summary>
    public List<LuckyWheelRewardOptionInfo> listOptions = [];

    /// <summary>A prize of the wheel: an item and its amount.</summary>
    /// <param name="rate">Chance in percent.</param>
    public readonly record struct LuckyWheelRewardOptionInfo(string id, float rate, int amount);

    /// <summary>When the next free spin is available: <see cref="dayClaim"/> game days after the last one.</summary>
    /// <param name="lastTicks">The time of the last free spin in ticks. 0 if there was none: then one is available now.</param>
    public DateTime NextFree(long lastTicks) => lastTicks == 0 ? DateTime.MinValue : GameDay.StartOf(GameDay.FromTicks(lastTicks)).AddDays(dayClaim);

    protected internal override void Read(Spreadsheets sheets)
    {
        var tab = sheets.Tab("dataChallengeDungeon/wheel");
        listOptions = [.. tab.Rows.Select(static row => new LuckyWheelRewardOptionInfo(row["item"], row.Dec("chance %"), row.Int("amount")))];
        CellFields.Fill(this, tab);
    }
}
