using System.Text.Json.Serialization;
using Engine.Drawing;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Data.Items;

/// <summary>
/// Base class of all items that a player can own, and of the entries of the item dictionary. The item id TTSSRRKK has
/// four parts (type, set, rank, kind), which each class derives from its own fields.
/// </summary>
public abstract class IconInf
{
    /// <summary>Identifies this item in the inventory. Null for dictionary entries and for items that are only shown.</summary>
    public string? uniqueId;

    public int amount = 1;

    public int totalEarn;   // how many the player has ever gained
    public int totalSpend;   // how many the player has ever spent

    /// <summary>
    /// Older saves subtracted this from <see cref="amount"/> while an item was in a selection slot. Loading adds it again.
    /// </summary>
    public int processingQuantity;

    /// <summary>The player has not looked at the item yet.</summary>
    public bool isNew;

    /// <summary>Type, set, rank and kind: the four parts of the item id. Set only in dictionary entries.</summary>
    public int id1, id2, id3, id4;

    /// <summary>The dictionary entry, null until <see cref="GetItem"/> has looked it up.</summary>
    [JsonIgnore] public ItemData? itemData;

    // The id

    /// <summary>The first part of the item id: the number of an <see cref="ItemType"/>.</summary>
    public abstract int GetTypeID();

    /// <summary>The second part of the item id: the set from 0, or for skins the hunter or weapon.</summary>
    public abstract int GetSetID();

    /// <summary>The third part of the item id: the number of an <see cref="EquipRank"/>.</summary>
    public abstract int GetRankID();

    /// <summary>The last part of the item id: the kind of item within its type.</summary>
    public abstract int GetItemTypeID();

    /// <summary>The item id with its eight digits, also for currencies that have a short id.</summary>
    public virtual string GetId() => $"{GetTypeID():00}{GetSetID():00}{GetRankID():00}{GetItemTypeID():00}";

    /// <summary>Gives the item a new random <see cref="uniqueId"/>.</summary>
    public void InitID() => uniqueId = Guid.NewGuid().ToString();

    /// <summary>Looks up the item's dictionary entry again.</summary>
    public virtual void Init()
    {
        itemData = null;
        GetItem();
    }

    /// <summary>
    /// The item's dictionary entry. An id that only a later version knows gets an entry without name and picture.
    /// </summary>
    public virtual ItemData GetItem() =>
        itemData ??= SheetDataManager.Instance.itemDictionaryData.TryGet(GetId(), out var known) ? known : new ItemData(GetId());

    /// <summary>The name of the item's picture.</summary>
    public virtual string? ToIcon() => GetItem().ToIcon();

    public Sprite? Picture => ToIcon() is { } icon ? SpriteLibrary.Get(icon) : null;

    /// <summary>A copy of this item. Classes whose items are never copied return the item itself.</summary>
    public virtual IconInf Clone() => this;

    /// <summary>What the item can be used for, the most important first.</summary>
    public IReadOnlyList<Purpose> GetPurpose() => ItemUses.Of(this).Purposes;

    /// <summary>Where the item is found, the most important place first.</summary>
    public IReadOnlyList<Place> GetPlaceToFind() => ItemUses.Of(this).Places;

    // Gaining and spending

    /// <summary>How many the player owns: the balance if this is a currency, else <see cref="amount"/>.</summary>
    public virtual int GetRemainingValue() => CurrencyKind.ById(GetId())?.Amount ?? amount;

    /// <summary>Adds to the amount, without logging it.</summary>
    public void Achieve(int value)
    {
        amount = int.CreateSaturating((long)amount + value);
        totalEarn = int.CreateSaturating((long)totalEarn + value);
    }

    /// <summary>Adds to the amount and logs where the items came from.</summary>
    /// <param name="adLocation">Where the player has watched an advertisement for the items; None without one.</param>
    /// <param name="productId">The product, if the items were bought in the store.</param>
    public void Achieve(int value, Place place, Place adLocation, string? productId)
    {
        var before = GetRemainingValue();
        Achieve(value);
        ResourceLog.LogChange(GetId(), value, place, before, totalSpend, totalEarn, adLocation, productId);
    }

    /// <summary>Subtracts from the amount, down to 0, without logging it.</summary>
    public void Spend(int value)
    {
        amount = Math.Max(0, amount - value);
        totalSpend = int.CreateSaturating(totalSpend + Math.Abs((long)value));
    }

    /// <summary>Subtracts from the amount, down to 0, and logs what the items were spent on.</summary>
    public void Spend(int value, Place place)
    {
        var before = GetRemainingValue();
        Spend(value);
        ResourceLog.LogChange(GetId(), -value, place, before, totalSpend, totalEarn);
    }

    /// <summary>The parts of the item id without leading zeros. For the id itself, see <see cref="GetId"/>.</summary>
    public override string ToString() => $"{GetTypeID()}{GetSetID()}{GetRankID()}{GetItemTypeID()}";
}
