using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Shop;

/// <summary>One pack that is sold or given away.</summary>
public sealed class ShopButtonData(CurrencyType currencyType)
{
    /// <summary>The store's product id where real money is paid.</summary>
    public string? id;

    public List<ItemPack> listItem = [];
    public CurrencyType currencyType = currencyType;

    /// <summary>0 for real money: the store names that price.</summary>
    public int price;

    /// <summary>Honour granted with the pack.</summary>
    public int honor;

    /// <summary>Purchases ever, where the tab has limits.</summary>
    public int limit;

    public int PurchasesLeft => limit - DataManager.Instance.userProgressSaveData.GetPurchaseTime(id!);

    public int packEffect = -1;

    public readonly record struct ItemPack(string id, int quantity);
}
