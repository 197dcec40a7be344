namespace Game.Core.Data.Items;

/// <summary>Changes the look of a hunter or a weapon.</summary>
public abstract class Skin : IconInf
{
    public SkinType type;
    public SkinEquipName equipName;
    public EquipRank rank;

    /// <summary>The skin's number, which is the last part of its item id.</summary>
    public int skinName;

    /// <summary>The hunter or weapon that the skin is for: skins belong to no set.</summary>
    public override int GetSetID() => (int)equipName;
    public override int GetRankID() => (int)rank;
    public override int GetItemTypeID() => skinName;

    protected static T Create<T>(SkinType type, int amount, int setId, int rankId, int itemId) where T : Skin, new()
    {
        var skin = new T { type = type, amount = amount, equipName = (SkinEquipName)setId, rank = (EquipRank)rankId, skinName = itemId };
        skin.InitID();
        return skin;
    }
}

public sealed class WeaponSkin : Skin
{
    public override int GetTypeID() => (int)ItemType.WeaponSkin;

    /// <summary>Creates a skin from the parts of an item id. Ignores the type.</summary>
    public static WeaponSkin Create(int amount, int typeId, int setId, int rankId, int itemId) =>
        Create<WeaponSkin>(SkinType.weapon, amount, setId, rankId, itemId);
}

public sealed class OutfitSkin : Skin
{
    public override int GetTypeID() => (int)ItemType.Outfit;

    /// <summary>Creates a skin from the parts of an item id. Ignores the type.</summary>
    public static OutfitSkin Create(int amount, int typeId, int setId, int rankId, int itemId) =>
        Create<OutfitSkin>(SkinType.outfit, amount, setId, rankId, itemId);
}
