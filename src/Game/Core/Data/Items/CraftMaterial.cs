namespace Game.Core.Data.Items;

/// <summary>Materials that the blacksmith needs, such as wood and steel.</summary>
public sealed class CraftMaterial : IconInf
{
    public EquipRank rank;
    public MaterialType materialType;

    public override int GetTypeID() => (int)ItemType.Material;
    public override int GetSetID() => 0;
    public override int GetRankID() => (int)rank;
    public override int GetItemTypeID() => (int)materialType;

    /// <summary>Creates a material from the parts of an item id. Ignores type and set.</summary>
    public static CraftMaterial Create(int amount, int typeId, int setId, int rankId, int itemId)
    {
        var item = CreateNonUniqueID(amount, typeId, setId, rankId, itemId);
        item.InitID();
        return item;
    }

    /// <summary>Creates a material without a unique id, for one that is not in the inventory. Ignores type and set.</summary>
    public static CraftMaterial CreateNonUniqueID(int amount, int typeId, int setId, int rankId, int itemId) =>
        new() { amount = amount, rank = (EquipRank)rankId, materialType = (MaterialType)itemId };

    /// <summary>A copy with a unique id of its own.</summary>
    public override IconInf Clone() => Create(amount, GetTypeID(), GetSetID(), GetRankID(), GetItemTypeID());
}
