namespace Game.Core.Data.Items;

/// <summary>Stones, amulets and scrolls that improve equipment or hunters.</summary>
public sealed class EnhanceItem : IconInf
{
    public EnhanceItemType itemType;
    public EquipRank rank;

    public override int GetTypeID() => (int)ItemType.Support;
    public override int GetSetID() => 0;
    public override int GetRankID() => (int)rank;
    public override int GetItemTypeID() => (int)itemType;

    /// <summary>Creates an item from the parts of an item id. Ignores type and set.</summary>
    public static EnhanceItem Create(int amount, int typeId, int setId, int rankId, int itemId)
    {
        var item = new EnhanceItem { amount = amount, rank = (EquipRank)rankId, itemType = (EnhanceItemType)itemId };
        item.InitID();
        return item;
    }
}
