namespace Game.Core.Data.Wallet;

/// <summary>The one way to charge a price that is not real money.</summary>
public static class PurchaseHandler
{
    /// <summary>After each price that was paid.</summary>
    public static event Action? onPaid;

    /// <summary>What the player could pay in that currency; 0 for those that nobody can be charged in here.</summary>
    public static int BalanceOf(CurrencyType currencyType) => CurrencyKind.Of(currencyType)?.Amount ?? 0;

    /// <summary>
    /// Pays and answers true, or changes nothing and answers false: for a short balance, for a price below 1 and for
    /// currencies that nobody can be charged in here.
    /// </summary>
    public static bool Purchase(int price, CurrencyType currencyType, Place place)
    {
        if (price < 1 || CurrencyKind.Of(currencyType) is not { } currency || currency.Amount < price) return false;

        currency.Spend(price, place);
        onPaid?.Invoke();
        return true;
    }
}
