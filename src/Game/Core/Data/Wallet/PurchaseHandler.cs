using Game.Core.Data.Items;
using Game.Core.Registry;

namespace Game.Core.Data.Wallet;

/// <summary>The one way to charge a price that is not real money.</summary>
public static class PurchaseHandler
{
    /// <summary>After each price that was paid.</summary>
    public static event Action? onPaid;

    /// <summary>What the player could pay in that currency; 0 for those that nobody can be charged in here.</summary>
    public static int BalanceOf(CurrencyType currencyType)
    {
        var wallet = CurrencyManager.Instance.currency;
        return currencyType switch
        {
            CurrencyType.energy => wallet.energy,
            CurrencyType.coin => wallet.coin,
            CurrencyType.gem => wallet.gem,
            CurrencyType.normalWish => wallet.normalWish,
            CurrencyType.legendWish => wallet.legendWish,
            CurrencyType.towerTicket => wallet.towerTicket,
            _ => Stack(currencyType)?.amount ?? 0,
        };
    }

    /// <summary>
    /// Pays and answers true, or changes nothing and answers false: for a short balance, for a price below 1 and for
    /// currencies that nobody can be charged in here.
    /// </summary>
    public static bool Purchase(int price, CurrencyType currencyType, Place place)
    {
        if (price < 1 || BalanceOf(currencyType) < price) return false;

        var manager = CurrencyManager.Instance;
        switch (currencyType)
        {
            case CurrencyType.energy: manager.ChangeEnergyValue(-price, place); break;
            case CurrencyType.coin: manager.ChangeCoinValue(-price, place); break;
            case CurrencyType.gem: manager.ChangeGemValue(-price, place); break;
            case CurrencyType.normalWish: manager.ChangeNormalGacha(-price, place); break;
            case CurrencyType.legendWish: manager.ChangePremiumGacha(-price, place); break;
            case CurrencyType.towerTicket: manager.ChangeTicketValue(-price, place); break;
            default: Stack(currencyType)!.Spend(price, place); break;
        }
        onPaid?.Invoke();
        return true;
    }

    /// <summary>Currencies that lie in the bag.</summary>
    static IconInf? Stack(CurrencyType currencyType) => currencyType switch
    {
        CurrencyType.candy => Find(CurrencyItemType.Candy),
        CurrencyType.ticket => Find(CurrencyItemType.Ticket),
        CurrencyType.xmasCandy => Find(CurrencyItemType.XmasCandy),
        _ => null,
    };

    static IconInf? Find(CurrencyItemType kind) => DataManager.Instance.playerInventory.FindItem(9, 0, 0, (int)kind);
}
