namespace Game.Core.Data;

/// <summary>The cells of all tables: the tabs of each table by its name.</summary>
public sealed class Spreadsheets : Dictionary<string, GSheetData[]>
{
    /// <summary>A tab by the names of table and tab, such as "dataShop/merchant". Throws if it is missing.</summary>
    public GSheetData Tab(string place)
    {
        var slash = place.IndexOf('/');
        return TryGetValue(place[..slash], out var tabs) && Array.Find(tabs, tab => place.AsSpan(slash + 1).SequenceEqual(tab.Name)) is { } found
            ? found
            : throw new CellException(place + ".csv", 0, 0, "this tab is missing");
    }

    /// <summary>The rows of a tab below its headings.</summary>
    public IEnumerable<RowData> Rows(string place) => Tab(place).Rows;
}
