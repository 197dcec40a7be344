using Engine.Templates;
using Game.Core.Data;

namespace ContentBuilder.Tables;

/// <summary>Reads the files of all tables, and reports mistakes with file, line and column.</summary>
sealed class TableFolder
{
    readonly string folder;
    readonly Packing packing;

    /// <summary>By file: the line on which each row begins.</summary>
    readonly Dictionary<string, int[]> lines = [];

    TableFolder(string folder, Packing packing) => (this.folder, this.packing) = (folder, packing);

    public Spreadsheets Sheets { get; } = [];

    /// <summary>Reads the files and reports all mistakes in their format.</summary>
    public static TableFolder Read(string folder, Packing packing)
    {
        var tables = new TableFolder(folder, packing);
        foreach (var table in Directory.GetDirectories(folder).Order(StringComparer.Ordinal))
            tables.Sheets[Path.GetFileName(table)] = tables.ReadSheet(table);
        return tables;
    }

    /// <summary>Whether there is an SVG drawing with this name.</summary>
    public bool HasDrawing(string name) => File.Exists(Path.Combine(packing.Source, "art", name + ".svg"));

    /// <summary>A tab by the names of table and tab, such as "dataShop/merchant".</summary>
    public GSheetData Tab(string place) => Sheets.Tab(place);

    /// <summary>The rows of a tab below its headings.</summary>
    public IEnumerable<RowData> Rows(string place) => Sheets.Rows(place);

    /// <summary>Reports a mistake unless the condition holds.</summary>
    public void Require(bool condition, RowData row, int column, string reason)
    {
        if (!condition) Problem(row, column, reason);
    }

    /// <summary>Reports a mistake unless the condition holds.</summary>
    public void Require(bool condition, RowData row, string heading, string reason)
    {
        if (!condition) Problem(row.Fault(heading, reason));
    }

    /// <summary>Reports a mistake unless the tab has this number of rows below its headings.</summary>
    public void RequireRows(string place, int count)
    {
        var tab = Tab(place);
        Require(tab.Count - 1 == count, tab[^1], 0, $"the tab must have {count} rows, not {tab.Count - 1}");
    }

    /// <summary>Reports a mistake in a cell.</summary>
    public void Problem(RowData row, int column, string reason) => Problem(row.Fault(column, reason));

    /// <summary>Reports a mistake in a cell.</summary>
    public void Problem(RowData row, string heading, string reason) => Problem(row.Fault(heading, reason));

    public void Problem(CellException fault) => Problem(fault.Tab, fault.Row, fault.Column, fault.Reason);

    /// <summary>Reports a mistake in a template, in the first line that contains a text.</summary>
    public void Problem(string template, string text, string reason) => packing.Problem(Assets.Template(template).File, text, reason);

    void Problem(string file, int row, int column, string reason)
    {
        if (!lines.TryGetValue(file, out var known)) packing.Problem(Path.Combine(folder, file), 1, reason);   // the tab is missing
        else packing.Problem(file, row < known.Length ? known[row] : 1, $"column {ColumnName(column)}: {reason}");
    }

    /// <summary>The column's letters in spreadsheet programs: A, B, ... AA.</summary>
    static string ColumnName(int column) => (column >= 26 ? ColumnName(column / 26 - 1) : "") + (char)('A' + column % 26);

    GSheetData[] ReadSheet(string folder)
    {
        var files = Directory.GetFiles(folder, "*.csv").Order(StringComparer.Ordinal).ToList();
        if (files.Count == 0) packing.Problem(folder, 1, "the table has no tabs");
        GSheetData[] tabs = [.. files.Select(file => new GSheetData { Name = TabName(file), Source = file, GSheetCells = ReadTab(file) })];
        foreach (var twin in tabs.GroupBy(static tab => tab.Name).SelectMany(static same => same.Skip(1)))
            packing.Problem(twin.Source, 1, $"another tab also has the name \"{twin.Name}\"");
        return tabs;
    }

    /// <summary>The file's name without extension and without its number, which only determines the order.</summary>
    static string TabName(string file) => Path.GetFileNameWithoutExtension(file).TrimStart("0123456789".ToCharArray()).TrimStart('-');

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
        if (csv.Rows.Length < 2) packing.Problem(file, 1, "a tab needs a row of headings and at least one more");
        if (csv.Rows is [[var headings], ..] && headings.Contains(';'))
            packing.Problem(file, 1, "the cells are separated by semicolons: save the file with commas");
        if (Array.FindIndex(csv.Rows, static row => row.Any(static cell => cell.Contains('\uFFFD'))) is >= 0 and var foreign)
            packing.Problem(file, csv.Lines[foreign], "this text is not UTF-8: save the file in that encoding");
        for (var row = 0; row < csv.Rows.Length; row++)
        {
            var (cells, width) = (csv.Rows[row].Length, csv.Rows[0].Length);
            if (cells != width) Problem(file, row, cells, $"the row has {cells} cells, but the first one has {width}");
        }
        return csv.Rows;
    }
}
