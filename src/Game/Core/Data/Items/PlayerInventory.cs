using System.Text.Json.Serialization;
using Game.Core.Data.Saves;

namespace Game.Core.Data.Items;

/// <summary>
/// Everything the player owns that is no wallet balance. Stackable items have one entry per item id, which stays when
/// it is used up; every piece of equipment is an entry of its own.
/// </summary>
public sealed class PlayerInventory : ISavePart
{
    public Equipments weaps = new();
    public Equipments equips = new();
    public List<ScrollBlueprint> scrolls = [];
    public List<CraftMaterial> craftMaterials = [];
    public List<EnhanceItem> supportItems = [];
    public List<WeaponSkin> listWeaponSkin = [];
    public List<OutfitSkin> listOutfitSkin = [];
    public List<CurrencyItem> currencyItems = [];

    /// <summary>All of them by unique id, in the order in which they came.</summary>
    [JsonIgnore] public OrderedDictionary<string, IconInf> allItems = [];

    bool ISavePart.Mend()
    {
        var isMended = false;
        foreach (var item in GetAllItem()) isMended |= SaveGaps.Lift(ref item.amount);
        return isMended;
    }

    void ISavePart.Begin()
    {
        Init();
        Verify();
    }

    /// <summary>Indexes what is not indexed yet.</summary>
    public void Init()
    {
        foreach (var item in GetAllItem())
        {
            if (string.IsNullOrEmpty(item.uniqueId)) item.InitID();
            allItems.TryAdd(item.uniqueId!, item);
        }
    }

    public List<IconInf> GetAllItem() =>
        [.. scrolls, .. craftMaterials, .. supportItems, .. weaps.list, .. listWeaponSkin, .. listOutfitSkin, .. currencyItems, .. equips.list];

    /// <summary>After loading: takes today's main stats and puts back what an operation that never ended had set aside.</summary>
    public void Verify()
    {
        foreach (var piece in equips.list)
        {
            piece.RecheckMainStat();
            piece.RecheckStat();
        }
        foreach (var weapon in weaps.list) weapon.RecheckMainStat();

        foreach (var item in (IEnumerable<IconInf>)[.. weaps.list, .. equips.list, .. scrolls])
        {
            if (item.processingQuantity <= 0) continue;
            item.amount += item.processingQuantity;
            item.processingQuantity = 0;
        }
    }

    public IconInf? FindItem(string? uniqueId) =>
        string.IsNullOrEmpty(uniqueId) ? null : allItems.GetValueOrDefault(uniqueId);

    /// <summary>The entry of an item id, also when none is left.</summary>
    public IconInf? FindItem(int typeId, int setId, int rankId, int itemId)
    {
        foreach (var (_, item) in allItems)
            if (item.GetTypeID() == typeId && item.GetItemTypeID() == itemId && item.GetSetID() == setId && item.GetRankID() == rankId)
                return item;
        return null;
    }

    /// <summary>The one entry of a stackable item, made if there is none yet.</summary>
    public IconInf Stack(int typeId, int setId, int rankId, int itemId)
    {
        return FindItem(typeId, setId, rankId, itemId) ?? (ItemType)typeId switch
        {
            ItemType.WeaponScroll or ItemType.ArmourScroll => New(scrolls, ScrollBlueprint.Create),
            ItemType.Material => New(craftMaterials, CraftMaterial.Create),
            ItemType.Support => New(supportItems, EnhanceItem.Create),
            ItemType.Outfit => New(listOutfitSkin, OutfitSkin.Create),
            ItemType.WeaponSkin => New(listWeaponSkin, WeaponSkin.Create),
            ItemType.Currency => New(currencyItems, CurrencyItem.Create),
            _ => throw new ArgumentException($"items of type {typeId} do not lie in stacks"),
        };

        IconInf New<T>(List<T> list, Func<int, int, int, int, int, T> create) where T : IconInf
        {
            var made = create(0, typeId, setId, rankId, itemId);
            AddItem(list, made);
            return made;
        }
    }

    /// <summary>Puts a new item into one of the lists above.</summary>
    public void AddItem<T>(List<T> list, T item) where T : IconInf
    {
        item.isNew = true;
        allItems.Add(item.uniqueId!, item);
        list.Add(item);
    }
}

/// <summary>A list of equipment pieces.</summary>
public sealed class Equipments
{
    public List<Equipment> list = [];

    public bool AddEquipment(Equipment piece)
    {
        Registry.DataManager.Instance.playerInventory.AddItem(list, piece);
        return true;
    }
}
