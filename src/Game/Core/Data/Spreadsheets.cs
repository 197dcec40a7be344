namespace Game.Core.Data;

/// <summary>All tables as they are written: the tabs of each by its name.</summary>
public sealed class Spreadsheets : Dictionary<string, GSheetData[]>
{
    /// <summary>A tab by its place, such as "dataShop/merchant".</summary>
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
