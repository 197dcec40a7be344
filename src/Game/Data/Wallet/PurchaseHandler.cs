using Game.Data.Saves;
using Game.Registry;

namespace Game.Data.Wallet;

/// <summary>The one way to charge a price that is not real money.</summary>
public static class PurchaseHandler
{
    /// <summary>
    /// Pays and answers true, or changes nothing and answers false: for a short balance, for a price below 1 and for
    /// currencies that nobody can be charged in here.
    /// </summary>
    public static bool Purchase(int price, CurrencyType currencyType, Place place)
    {
        if (price < 1) return false;

        var manager = CurrencyManager.Instance;
        var wallet = manager.currency;
        return currencyType switch
        {
            CurrencyType.energy => Pay(wallet.energy, manager.ChangeEnergyValue),
            CurrencyType.coin => Pay(wallet.coin, manager.ChangeCoinValue),
            CurrencyType.gem => Pay(wallet.gem, manager.ChangeGemValue),
            CurrencyType.legendWish => Pay(wallet.legendWish, manager.ChangePremiumGacha),
            CurrencyType.towerTicket => Pay(wallet.towerTicket, manager.ChangeTicketValue),
            CurrencyType.candy => PayFromInventory(CurrencyItemType.Candy),
            CurrencyType.ticket => PayFromInventory(CurrencyItemType.Ticket),
            CurrencyType.xmasCandy => PayFromInventory(CurrencyItemType.XmasCandy),
            _ => false,
        };

        bool Pay(int balance, Action<int, Place, Place, string?> change)
        {
            if (balance < price) return false;
            change(-price, place, Place.None, null);
            return true;
        }

        bool PayFromInventory(CurrencyItemType kind)
        {
            if (DataManager.Instance.playerInventory.FindItem(9, 0, 0, (int)kind) is not { } item || item.amount < price) return false;
            item.Spend(price, place);
            return true;
        }
    }
}
