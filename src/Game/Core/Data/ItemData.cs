using Game.Core.Data.Items;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Data;

/// <summary>
/// An entry of the item dictionary. Its id is TTSSRRKK (type, set, rank, kind), or one of the short ids "100" to "108"
/// for currencies.
/// </summary>
public sealed class ItemData : IconInf
{
    public string id;   // as in the table: for currencies, it can be a short one, unlike GetId()

    /// <summary>The English name. Players see the text with the item's key instead, if there is one.</summary>
    public string itemName = "";
    public SetEffect setType;   // as in the table; GetSetType also reads the id
    public EquipRank quality;   // as in the table; GetEquipRank also reads the id

    /// <summary>The name of the item's picture.</summary>
    public string? icon;

    /// <summary>The entry for an item id. Throws if there is none.</summary>
    public static ItemData Of(string id) => SheetDataManager.Instance.itemDictionaryData.GetById(id);

    public ItemData(string id)
    {
        this.id = id;
        if (id.Length >= 8) (id1, id2, id3, id4) = (DigitsOfId(0, 2), DigitsOfId(2, 2), DigitsOfId(4, 2), DigitsOfId(6, 2));
        else (id1, id4) = ((int)ItemType.Currency, DigitsOfId(2, 1));
        setType = GetSetType();
        quality = GetEquipRank();
    }

    public override int GetTypeID() => id1;
    public override int GetSetID() => id2;
    public override int GetRankID() => id3;
    public override int GetItemTypeID() => id4;

    public override ItemData GetItem() => this;

    /// <summary>Does nothing: this is the dictionary entry itself.</summary>
    public override void Init() { }

    /// <summary>How many the player owns.</summary>
    public override int GetRemainingValue() => CurrencyKind.ById(GetId())?.Amount ?? DataManager.Instance.playerInventory.FindItem(this)?.amount ?? 0;
    public override string? ToIcon() => icon;

    /// <summary>A new object with only what follows from the id.</summary>
    public override IconInf Clone() => new ItemData(id);

    /// <summary>The number formed by the id's first two characters: 10 for the short ids.</summary>
    public int GetItemType() => DigitsOfId(0, 2);

    /// <summary>The set from the table. If it has none, armour and armour scrolls take it from their id.</summary>
    public SetEffect GetSetType() =>
        setType != SetEffect.none ? setType
        : GetItemType() is 1 or 3 ? (SetEffect)(DigitsOfId(2, 2) + 1)
        : SetEffect.none;

    /// <summary>The quality from the table. If it has none, equipment, scrolls and materials take it from their id.</summary>
    public EquipRank GetEquipRank() =>
        quality != EquipRank.Common ? quality
        : GetItemType() is >= 0 and <= 4 ? (EquipRank)DigitsOfId(4, 2)
        : EquipRank.Common;

    /// <summary>The number formed by some digits of the id.</summary>
    int DigitsOfId(int from, int length) =>
        int.Parse(id.AsSpan(from, length), System.Globalization.NumberStyles.None, System.Globalization.CultureInfo.InvariantCulture);
}
