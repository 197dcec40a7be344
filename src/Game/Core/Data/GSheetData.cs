namespace Game.Core.Data;

/// <summary>One tab of a table: a row of headings, then the rows of data.</summary>
public sealed class GSheetData
{
    const int Duplicate = -1;   // instead of a column number: the heading appears twice

    Dictionary<string, int>? columns;   // column numbers by heading, null until they are first needed

    /// <summary>The name of the tab's file without its number and extension: "combat".</summary>
    public string Name { get; init; } = "";

    /// <summary>The tab's name or file in error messages.</summary>
    public string Source { get; init; } = "";

    /// <summary>The texts of all cells by row and column. Row 0 holds the headings, and all rows are equally long.</summary>
    public string[][] GSheetCells { get; init; } = [];

    /// <summary>Number of rows, the headings included.</summary>
    public int Count => GSheetCells.Length;

    /// <summary>A row by its number. Row 0 holds the headings. Throws if the tab has fewer rows.</summary>
    public RowData this[int row] =>
        row < Count ? new RowData(GSheetCells[row], row, this) : throw new CellException(Source, Count, 0, $"row {row} is missing");

    /// <summary>The rows below the headings.</summary>
    public IEnumerable<RowData> Rows => Enumerable.Range(1, Math.Max(0, Count - 1)).Select(row => this[row]);

    /// <summary>The number of the column with this heading. Throws if there is none or more than one.</summary>
    public int Column(string heading) =>
        !(columns ??= FindColumns()).TryGetValue(heading, out var column) ? throw new CellException(Source, 0, 0, $"there is no column \"{heading}\"")
        : column == Duplicate ? throw new CellException(Source, 0, 0, $"the column \"{heading}\" appears twice")
        : column;

    /// <summary>Whether a column has this heading, even if it appears twice.</summary>
    public bool Has(string heading) => (columns ??= FindColumns()).ContainsKey(heading);

    Dictionary<string, int> FindColumns()
    {
        var found = new Dictionary<string, int>();
        if (Count == 0) return found;
        foreach (var (column, heading) in GSheetCells[0].Index())
            if (!found.TryAdd(heading, column)) found[heading] = Duplicate;
        return found;
    }
}
