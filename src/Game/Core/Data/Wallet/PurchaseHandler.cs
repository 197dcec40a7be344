namespace Game.Core.Data.Wallet;

/// <summary>Charges prices in the game's currencies. All prices except real money are paid here.</summary>
public static class PurchaseHandler
{
    /// <summary>Raised after each payment.</summary>
    public static event Action? onPaid;

    /// <summary>How much of a currency the player has; 0 for real money.</summary>
    public static int BalanceOf(CurrencyType currencyType) => CurrencyKind.Of(currencyType)?.Amount ?? 0;

    /// <summary>
    /// Charges the price and returns true. Returns false, and charges nothing, if the balance is too low, the price is below
    /// 1, or it is in real money.
    /// </summary>
    public static bool Purchase(int price, CurrencyType currencyType, Place place)
    {
        if (price < 1 || CurrencyKind.Of(currencyType) is not { } currency || currency.Amount < price) return false;

        currency.Spend(price, place);
        onPaid?.Invoke();
        return true;
    }
}
