using System.Diagnostics.CodeAnalysis;
using Game.Core.Registry;

namespace Game.Core.Data;

/// <summary>The entries for all item ids of the game.</summary>
public sealed class ItemDictionaryDataSO : TableData
{
    const string ArmourIdStart = "01";   // each armour piece has its own picture, named after its id

    Dictionary<string, ItemData> items = [];

    public IReadOnlyCollection<ItemData> Items => items.Values;

    /// <summary>The entry for an item id. Throws for an unknown one; <see cref="TryGet"/> does not.</summary>
    public ItemData GetById(string id) =>
        items.TryGetValue(id, out var item) ? item : throw new KeyNotFoundException($"there is no item \"{id}\"");

    public bool TryGet(string? id, [NotNullWhen(true)] out ItemData? item)
    {
        item = null;
        return id != null && items.TryGetValue(id, out item);
    }

    /// <summary>Reads the rows up to the first one without an id.</summary>
    protected internal override void Read(Spreadsheets sheets)
    {
        items = [];
        foreach (var row in sheets.Rows("dataItemDictionary/items").TakeWhile(static row => !row.IsBlank("id"))) Add(row);
    }

    void Add(RowData row)
    {
        if (row["id"] is not { Length: 3 or 8 } id || !id.All(char.IsAsciiDigit)) throw row.Fault("id", $"\"{row["id"]}\" is not an item id");

        var item = new ItemData(id)
        {
            itemName = row["name"],
            setType = ParseOrDefault<SetEffect>(row["set"]),
            quality = ParseOrDefault<EquipRank>(row["quality"]),
            icon = id.StartsWith(ArmourIdStart) ? $"icons/armour/{id}" : $"icons/items/{row.Int("icon")}",
        };
        if (!items.TryAdd(item.id, item)) throw row.Fault("id", $"item \"{item.id}\" appears twice");
    }

    /// <summary>The value with exactly this name, else the default: none or Common.</summary>
    static T ParseOrDefault<T>(string name) where T : struct, Enum => Enum.IsDefined(typeof(T), name) ? Enum.Parse<T>(name) : default;
}
