using Game.Core;
using Game.Core.Data;

namespace ContentBuilder.Tables;

/// <summary>All tables as they are written, with the means to answer a mistake with file, line and cell.</summary>
sealed class TableFolder
{
    readonly Packing packing;
    readonly Dictionary<string, int[]> lines = [];

    TableFolder(Packing packing) => this.packing = packing;

    public Spreadsheets Sheets { get; } = [];

    /// <summary>Reads the files and reports everything that is wrong with their form.</summary>
    public static TableFolder Read(string folder, Packing packing)
    {
        var tables = new TableFolder(packing);
        foreach (var table in Directory.GetDirectories(folder).Order(StringComparer.Ordinal))
            tables.Sheets[Path.GetFileName(table)] = tables.ReadSheet(table);
        return tables;
    }

    public List<RowData> Rows(string sheet, int tab) => [Sheets[sheet][tab][0], .. Sheets[sheet][tab].Rows];

    /// <summary>Reports a mistake unless the condition holds.</summary>
    public void Require(bool condition, RowData row, int column, string reason)
    {
        if (!condition) Problem(row, column, reason);
    }

    /// <summary>The tab must have so many rows, headings included.</summary>
    public void RequireRows(string sheet, int tab, int count)
    {
        var rows = Rows(sheet, tab);
        Require(rows.Count == count, rows[^1], 0, $"the tab has {rows.Count} rows, not {count}");
    }

    public void Problem(RowData row, int column, string reason) => Problem(row.Fault(column, reason));
    public void Problem(CellException fault) => Problem(fault.Tab, fault.Row, fault.Column, fault.Reason);

    void Problem(string file, int row, int column, string reason)
    {
        var known = lines.GetValueOrDefault(file, []);
        packing.Problem(file, row < known.Length ? known[row] : 1, $"column {ColumnName(column)}: {reason}");
    }

    /// <summary>The letters that spreadsheet programs show: A, B, ... AA.</summary>
    static string ColumnName(int column) => (column >= 26 ? ColumnName(column / 26 - 1) : "") + (char)('A' + column % 26);

    GSheetData[] ReadSheet(string folder)
    {
        var files = Directory.GetFiles(folder, "*.csv").Order(StringComparer.Ordinal).ToList();
        if (files.Count == 0) packing.Problem(folder, 1, "the table has no tabs");
        var tabs = new List<GSheetData>();
        foreach (var file in files)
        {
            if (!Path.GetFileName(file).StartsWith($"{tabs.Count:00}-", StringComparison.Ordinal))
                packing.Problem(file, 1, $"tab {tabs.Count} is missing, or the name does not begin with its number");
            tabs.Add(new GSheetData { Name = Path.GetFileNameWithoutExtension(file)[3..], Source = file, GSheetCells = ReadTab(file) });
        }
        return [.. tabs];
    }

    string[][] ReadTab(string file)
    {
        CsvFile csv;
        try { csv = CsvFile.Read(file); }
        catch (FormatException error)
        {
            packing.Problem(file, 1, error.Message);
            return [[""]];
        }

        lines[file] = csv.Lines;
        for (var row = 0; row < csv.Rows.Length; row++)
        {
            var (cells, width) = (csv.Rows[row].Length, csv.Rows[0].Length);
            if (cells != width) Problem(file, row, cells, $"the row has {cells} cells, the first one {width}");
        }
        return csv.Rows;
    }
}
