using Game.Core.Registry;

namespace Game.Core.Data.Saves;

/// <summary>Tells whether the weekly and the monthly card are active: for 7 or 30 days after their latest purchase.</summary>
public static class Subscriptions
{
    public const string Weekly = "subpack_weekly_beta_4.99", Monthly = "subpack_monthly_beta_14.99";   // product ids

    const int WeeklyDays = 7, MonthlyDays = 30;   // how long a card is active

    public static bool IsActive(string card) => EndOf(card) > TimeManager.GetCurrentTime();

    /// <summary>When a card expires or has expired. Null for a card that was never bought.</summary>
    public static DateTime? EndOf(string card) =>
        DataManager.Instance.userSaveData.transactionData.GetLatestReceipt(card) is { } receipt
            ? GameDay.FromTicks(receipt.purchaseDateTick).AddDays(card == Weekly ? WeeklyDays : MonthlyDays)
            : null;
}

/// <summary>What an active card does besides its gifts.</summary>
public sealed class CardEffects : TableData
{
    /// <summary>Extra coins with the weekly card, in percent.</summary>
    public int WeeklyCoins { get; private set; }

    protected internal override void Read(Spreadsheets sheets) => WeeklyCoins = sheets.Rows("dataShop/sub-weekly").First().Int("effect %");
}
