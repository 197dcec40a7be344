using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Core.Data.Wallet;

/// <summary>Item ids whose amount is counted in the wallet or in the profile, not in the inventory.</summary>
public static class Balances
{
    public const string Coin = "09000000", Gem = "09000001", Energy = "09000002", Honour = "09000003", Experience = "09000004", TowerTicket = "09000008";
    public const string NormalWish = "05000003", LegendWish = "05000004";

    /// <summary>What the player has of it; null for an id that is counted elsewhere.</summary>
    public static int? Of(string id) => id switch
    {
        Coin => Wallet.coin,
        Gem => Wallet.gem,
        Energy => Wallet.energy,
        Honour => DataManager.Instance.userSaveData.honorPoint,
        Experience => DataManager.Instance.userSaveData.exp,
        TowerTicket => Wallet.towerTicket,
        NormalWish => Wallet.normalWish,
        LegendWish => Wallet.legendWish,
        _ => null,
    };

    static Currency Wallet => DataManager.Instance.currency;
}
