using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Shop;

/// <summary>A pack of items that is sold or given away.</summary>
public sealed class ShopButtonData(CurrencyType currencyType)
{
    /// <summary>
    /// The product id if the store sells the pack. Also names the pack's drawing, and limited purchases are counted under it.
    /// </summary>
    public string? id;

    public List<ItemPack> listItem = [];

    /// <summary>What the pack costs: a currency, nothing (free), or what the store asks for it (IAP).</summary>
    public CurrencyType currencyType = currencyType;

    /// <summary>The price in <see cref="currencyType"/>. Not used if the store sells the pack: it sets the price.</summary>
    public int price;

    /// <summary>Honour granted with the pack.</summary>
    public int honor;

    /// <summary>How often the pack can ever be bought, in shops that limit it.</summary>
    public int limit;

    /// <summary>How often the player can still buy a pack with a <see cref="limit"/>.</summary>
    public int PurchasesLeft => limit - DataManager.Instance.userProgressSaveData.GetPurchaseTime(id!);

    public int packEffect = -1;   // in percent; read from the table, but not used

    /// <summary>An item of the pack, and how many of it the pack contains.</summary>
    public readonly record struct ItemPack(string id, int quantity);
}
