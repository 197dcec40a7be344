namespace Game.Core.Data.Items;

/// <summary>Stones, amulets and scrolls that improve equipment or hunters.</summary>
public sealed class EnhanceItem : IconInf
{
    public EnhanceItemType itemType;
    public EquipRank rank;

    public override int GetTypeID() => 5;
    public override int GetSetID() => 0;
    public override int GetRankID() => (int)rank;
    public override int GetItemTypeID() => (int)itemType;

    public static EnhanceItem Create(int amount, int typeId, int setId, int rankId, int itemId)
    {
        var item = new EnhanceItem { amount = amount, rank = (EquipRank)rankId, itemType = (EnhanceItemType)itemId };
        item.InitID();
        return item;
    }
}

/// <summary>A chest key.</summary>
public sealed class KeyItem : IconInf
{
    public KeyType itemType;

    public override int GetTypeID() => 5;
    public override int GetSetID() => 0;
    public override int GetRankID() => 0;
    public override int GetItemTypeID() => (int)itemType;

    public static KeyItem Create(int amount, int itemId)
    {
        var item = new KeyItem { amount = amount, itemType = (KeyType)itemId };
        item.InitID();
        return item;
    }
}

/// <summary>What fits no other kind.</summary>
public sealed class OtherItem(OtherItemName name, int number) : IconInf
{
    public OtherItemName name = name;
    public int number = number;

    public override int GetTypeID() => 8;
    public override int GetSetID() => 0;
    public override int GetRankID() => 0;
    public override int GetItemTypeID() => 0;
}
