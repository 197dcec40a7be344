namespace Game.Core.Data.Items;

/// <summary>Candies and wheel tickets: currencies that are kept in the inventory, not in the wallet.</summary>
public sealed class CurrencyItem : IconInf
{
    public CurrencyItemType currencyType;

    public override int GetTypeID() => (int)ItemType.Currency;
    public override int GetSetID() => 0;
    public override int GetRankID() => 0;
    public override int GetItemTypeID() => (int)currencyType;

    /// <summary>Creates an item from the parts of an item id. Only the last part counts.</summary>
    public static CurrencyItem Create(int amount, int typeId, int setId, int rankId, int itemId)
    {
        var item = new CurrencyItem { amount = amount, currencyType = (CurrencyItemType)itemId };
        item.InitID();
        return item;
    }
}
