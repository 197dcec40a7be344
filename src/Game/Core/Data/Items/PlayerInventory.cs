using System.Text.Json.Serialization;
using Game.Core.Data.Saves;

namespace Game.Core.Data.Items;

/// <summary>
/// Everything the player owns except the balances in the wallet. Stackable items have one entry per item id, which stays
/// when its amount is 0; each piece of equipment has its own entry. Used-up pieces stay until the next start.
/// </summary>
public sealed class PlayerInventory : ISavePart
{
    public Equipments weaps = new();

    /// <summary>Only armour pieces, pendants, rings and boots. Weapons are in <see cref="weaps"/>.</summary>
    public Equipments equips = new();
    public List<ScrollBlueprint> scrolls = [];
    public List<CraftMaterial> craftMaterials = [];
    public List<EnhanceItem> supportItems = [];
    public List<WeaponSkin> listWeaponSkin = [];
    public List<OutfitSkin> listOutfitSkin = [];
    public List<CurrencyItem> currencyItems = [];

    /// <summary>All items by unique id, in the order in which they were added.</summary>
    [JsonIgnore] public OrderedDictionary<string, IconInf> allItems = [];

    bool ISavePart.Repair()
    {
        var isRepaired = false;
        foreach (var item in GetAllItem()) isRepaired |= SaveRepair.RaiseToZero(ref item.amount);
        return isRepaired;
    }

    /// <summary>Fills <see cref="allItems"/>, and updates all items to the current tables.</summary>
    void ISavePart.Begin()
    {
        Init();
        Verify();
    }

    /// <summary>Adds missing items to <see cref="allItems"/>, and gives a unique id to items without one.</summary>
    public void Init()
    {
        foreach (var item in GetAllItem())
        {
            if (string.IsNullOrEmpty(item.uniqueId)) item.InitID();
            allItems.TryAdd(item.uniqueId!, item);
        }
    }

    /// <summary>A new list of all items, including those whose amount is 0.</summary>
    public List<IconInf> GetAllItem() =>
        [.. scrolls, .. craftMaterials, .. supportItems, .. weaps.list, .. listWeaponSkin, .. listOutfitSkin, .. currencyItems, .. equips.list];

    /// <summary>
    /// Updates loaded items: main stats get the values of the current tables, and <see cref="IconInf.processingQuantity"/> is
    /// added to amounts.
    /// </summary>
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

    /// <summary>Removes used-up pieces of equipment, which would otherwise make the save longer and longer.</summary>
    internal void RemoveUsedUpPieces()
    {
        foreach (var pieces in (Equipments[])[weaps, equips]) pieces.list.RemoveAll(static piece => piece.amount <= 0);
        allItems.Clear();
        Init();
    }

    /// <summary>The item with a unique id; null if there is none.</summary>
    public IconInf? FindItem(string? uniqueId) =>
        string.IsNullOrEmpty(uniqueId) ? null : allItems.GetValueOrDefault(uniqueId);

    /// <summary>The player's entry for an item id, even if its amount is 0; null if there is none.</summary>
    public IconInf? FindItem(int typeId, int setId, int rankId, int itemId)
    {
        foreach (var (_, item) in allItems)
            if (item.GetTypeID() == typeId && item.GetItemTypeID() == itemId && item.GetSetID() == setId && item.GetRankID() == rankId)
                return item;
        return null;
    }

    /// <summary>The player's entry with the same item id as another item or dictionary entry; null if there is none.</summary>
    public IconInf? FindItem(IconInf item) => FindItem(item.GetTypeID(), item.GetSetID(), item.GetRankID(), item.GetItemTypeID());

    /// <summary>The entry of a stackable item. Creates it if there is none.</summary>
    public IconInf GetOrAddStack(IconInf item) => GetOrAddStack(item.GetTypeID(), item.GetSetID(), item.GetRankID(), item.GetItemTypeID());

    /// <summary>The entry of a stackable item. Creates it if there is none. Throws for equipment.</summary>
    public IconInf GetOrAddStack(int typeId, int setId, int rankId, int itemId)
    {
        return FindItem(typeId, setId, rankId, itemId) ?? (ItemType)typeId switch
        {
            ItemType.WeaponScroll or ItemType.ArmourScroll => New(scrolls, ScrollBlueprint.Create),
            ItemType.Material => New(craftMaterials, CraftMaterial.Create),
            ItemType.Support => New(supportItems, EnhanceItem.Create),
            ItemType.Outfit => New(listOutfitSkin, OutfitSkin.Create),
            ItemType.WeaponSkin => New(listWeaponSkin, WeaponSkin.Create),
            ItemType.Currency => New(currencyItems, CurrencyItem.Create),
            _ => throw new ArgumentException($"items of type {typeId} cannot be stacked"),
        };

        IconInf New<T>(List<T> list, Func<int, int, int, int, int, T> create) where T : IconInf
        {
            var made = create(0, typeId, setId, rankId, itemId);
            AddItem(list, made);
            return made;
        }
    }

    /// <summary>Adds a new item to one of the inventory's lists and to all items, and marks it as not looked at yet.</summary>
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

    /// <summary>Adds a new piece to this list and to the inventory's list of all items. Always returns true.</summary>
    public bool AddEquipment(Equipment piece)
    {
        Registry.DataManager.Instance.playerInventory.AddItem(list, piece);
        return true;
    }
}
