using System.Text.Json.Serialization;
using Engine.Drawing;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Data.Items;

/// <summary>
/// Everything that a player can own, and every definition of the item dictionary. Its item id TTSSRRKK is made of four
/// parts (type, set, rank, kind) that each kind of item derives from its own fields.
/// </summary>
public abstract class IconInf
{
    /// <summary>The identity of this copy in the inventory; null for definitions and for throwaway views.</summary>
    public string? uniqueId;

    public int amount = 1;

    /// <summary>Running sums of every gain and every loss.</summary>
    public int totalEarn, totalSpend;

    /// <summary>Taken out of <see cref="amount"/> while the item lies in a selection slot; loading a save puts it back.</summary>
    public int processingQuantity;

    /// <summary>The player has not looked at it yet.</summary>
    public bool isNew;

    /// <summary>The id's parts as read from an id text; only definitions fill them.</summary>
    public int id1, id2, id3, id4;

    [JsonIgnore] public ItemData? itemData;

    // The id

    public abstract int GetTypeID();
    public abstract int GetSetID();
    public abstract int GetRankID();
    public abstract int GetItemTypeID();

    public virtual string GetId() => $"{GetTypeID():00}{GetSetID():00}{GetRankID():00}{GetItemTypeID():00}";

    public void InitID() => uniqueId = Guid.NewGuid().ToString();

    /// <summary>Looks its definition up anew.</summary>
    public virtual void Init()
    {
        itemData = null;
        GetItem();
    }

    /// <summary>Its definition. What only a later version of the game knows has no picture here.</summary>
    public virtual ItemData GetItem() =>
        itemData ??= SheetDataManager.Instance.itemDictionaryData.TryGet(GetId(), out var known) ? known : new ItemData(GetId());

    /// <summary>The name of its picture.</summary>
    public virtual string? ToIcon() => GetItem().ToIcon();

    public Sprite? Picture => ToIcon() is { } icon ? SpriteLibrary.Get(icon) : null;

    /// <summary>Another item like this one, or this one itself where nobody needs two.</summary>
    public virtual IconInf Clone() => this;

    public IReadOnlyList<Purpose> GetPurpose() => ItemUses.Of(this).Purposes;
    public IReadOnlyList<Place> GetPlaceToFind() => ItemUses.Of(this).Places;

    // Gaining and spending

    /// <summary>What the player owns of this id, wherever that is counted.</summary>
    public int GetRemainingValue() => CurrencyKind.ById(GetId())?.Amount ?? amount;

    /// <summary>A stack that is full stays full.</summary>
    public void Achieve(int value)
    {
        amount = (int)Math.Clamp((long)amount + value, int.MinValue, int.MaxValue);
        totalEarn = (int)Math.Clamp((long)totalEarn + value, int.MinValue, int.MaxValue);
    }

    public void Achieve(int value, Place place, Place adLocation, string? productId)
    {
        var before = GetRemainingValue();
        Achieve(value);
        if (productId != null) ResourceLog.Current.LogBuyResource(productId, GetId(), value, place);
        else ResourceLog.Current.LogItemEarn(GetId(), value, place, before, totalEarn, adLocation);
    }

    /// <summary>Never leaves less than nothing.</summary>
    public void Spend(int value)
    {
        amount = Math.Max(0, amount - value);
        totalSpend = (int)Math.Min((long)totalSpend + Math.Abs((long)value), int.MaxValue);
    }

    public void Spend(int value, Place place)
    {
        var before = GetRemainingValue();
        Spend(value);
        ResourceLog.Current.LogItemSpend(GetId(), value, place, before, totalSpend);
    }

    public override string ToString() => $"{GetTypeID()}{GetSetID()}{GetRankID()}{GetItemTypeID()}";
}
