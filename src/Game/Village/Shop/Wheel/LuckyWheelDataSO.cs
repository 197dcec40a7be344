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

    public List<LuckyWheelRewardOptionInfo> listOptions = [];

    /// <param name="rate">Chance in percent.</param>
    public readonly record struct LuckyWheelRewardOptionInfo(string id, float rate, int amount);

    /// <summary>When the next free spin is available: at the start of the game day <c>dayClaim</c> days after the last one, or at once if there was none yet.</summary>
    /// <param name="lastTicks">The time of the last free spin in ticks; 0 if there was none.</param>
    public DateTime NextFree(long lastTicks) => lastTicks == 0 ? DateTime.MinValue : GameDay.StartOf(GameDay.FromTicks(lastTicks)).AddDays(dayClaim);

    protected internal override void Read(Spreadsheets sheets)
    {
        var tab = sheets.Tab("dataChallengeDungeon/wheel");
        listOptions = [.. tab.Rows.Select(static row => new LuckyWheelRewardOptionInfo(row["item"], row.Dec("chance %"), row.Int("amount")))];
        CellFields.Fill(this, tab);
    }
}
