namespace Game.Core.Data.Items;

/// <summary>A scroll, from which the smith makes a weapon or an armour piece.</summary>
public sealed class ScrollBlueprint : IconInf
{
    /// <summary>The slot of the piece that the scroll makes.</summary>
    public EquipName equipName;

    /// <summary>The weapon that the scroll makes; none for an armour scroll.</summary>
    public WeaponName weaponName;

    public SetEffect setEffect;
    public EquipRank rank;

    bool MakesWeapon => equipName == EquipName.weapon;

    public override int GetTypeID() => (int)(MakesWeapon ? ItemType.WeaponScroll : ItemType.ArmourScroll);

    /// <summary>0 for the first set, and also for none.</summary>
    public override int GetSetID() => setEffect == SetEffect.none ? 0 : (int)setEffect - 1;
    public override int GetRankID() => (int)rank;

    /// <summary>The kind of weapon, or the slot of the armour piece, both from 0.</summary>
    public override int GetItemTypeID() => MakesWeapon ? (int)weaponName - 1 : (int)equipName - 1;

    /// <summary>Creates a scroll from the parts of an item id.</summary>
    public static ScrollBlueprint Create(int amount, int typeId, int setId, int rankId, int itemId)
    {
        var scroll = CreateNonUniqueID(amount, typeId, setId, rankId, itemId);
        scroll.InitID();
        return scroll;
    }

    /// <summary>Creates a scroll of a set. The item id's last part decides which weapon or armour piece it makes.</summary>
    public static ScrollBlueprint Create(int amount, int typeId, SetEffect set, EquipRank rank, int itemId)
    {
        var scroll = CreateNonUniqueID(amount, typeId, 0, (int)rank, itemId);
        scroll.setEffect = set;
        scroll.InitID();
        return scroll;
    }

    /// <summary>Creates a scroll for a piece. Ignores the set of a weapon, and the weapon of an armour piece.</summary>
    public static ScrollBlueprint Create(int amount, WeaponName weapon, SetEffect set, EquipRank rank, EquipName slot) =>
        slot == EquipName.weapon
            ? Create(amount, (int)ItemType.WeaponScroll, SetEffect.none, rank, (int)weapon - 1)
            : Create(amount, (int)ItemType.ArmourScroll, set, rank, (int)slot - 1);

    /// <summary>Creates a scroll without a unique id, for one that is not in the inventory.</summary>
    public static ScrollBlueprint CreateNonUniqueID(int amount, int typeId, int setId, int rankId, int itemId) => new()
    {
        amount = amount,
        equipName = typeId == (int)ItemType.ArmourScroll ? (EquipName)(itemId + 1) : EquipName.weapon,
        weaponName = typeId == (int)ItemType.WeaponScroll ? (WeaponName)(itemId + 1) : WeaponName.none,
        setEffect = typeId == (int)ItemType.ArmourScroll ? (SetEffect)(setId + 1) : SetEffect.none,
        rank = (EquipRank)rankId,
    };

    /// <summary>Creates a scroll that is only shown and not in the inventory.</summary>
    public static ScrollBlueprint Preview(ItemData item) =>
        CreateNonUniqueID(1, item.GetTypeID(), item.GetSetID(), item.GetRankID(), item.GetItemTypeID());

    /// <summary>A copy with a unique id of its own.</summary>
    public override IconInf Clone() => Create(amount, GetTypeID(), GetSetID(), GetRankID(), GetItemTypeID());
}
