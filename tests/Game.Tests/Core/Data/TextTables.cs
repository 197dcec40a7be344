/*
 * Turns short text rows into the sheets that SheetDataManager builds from, so tests can state only
 * the cells they need. Table or And collects tabs, and Read builds the tables and returns the one
 * asked for.
 */
using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Tests.Core.Data;

/// <summary>Creates small tables from text. Bars separate the cells, and rows may end early.</summary>
static class TextTables
{
    public static Spreadsheets And(this Spreadsheets sheets, string place, params IEnumerable<string> rows)
    {
        // The first slash divides the place: "Items/List" is tab List in sheet Items.
        var (sheet, tab) = (place[..place.IndexOf('/')], Tab(place, rows));
        sheets[sheet] = [.. sheets.GetValueOrDefault(sheet, []), tab];
        return sheets;
    }

    public static Spreadsheets Table(string place, params IEnumerable<string> rows) => new Spreadsheets().And(place, rows);

    public static GSheetData Tab(string place, params IEnumerable<string> rows)
    {
        var cells = rows.Select(static row => row.Split('|')).ToArray();
        // Rows are padded to the widest one, so "a|b|c" and "d" both get three cells. At least one
        // row is needed, since Max throws on none.
        var width = cells.Max(static row => row.Length);
        var filled = cells.Select(row => row.Concat(Enumerable.Repeat("", width - row.Length)).ToArray());
        return new GSheetData { Name = place[(place.IndexOf('/') + 1)..], GSheetCells = [.. filled] };
    }

    /// <summary>Reads a configuration object from these tables, as the game does.</summary>
    public static T Read<T>(this Spreadsheets sheets) where T : TableData
    {
        // Only a fault in the requested table fails the test; the others may lack their sheets.
        var tables = new SheetDataManager { OnFault = static (what, error) => Assert.False(what == typeof(T).Name, error.ToString()) };
        tables.Build(sheets);
        return tables.Table<T>();
    }
}
