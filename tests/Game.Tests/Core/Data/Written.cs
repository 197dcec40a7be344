using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Tests.Core.Data;

/// <summary>Tables that are just large enough to show something. Bars stand between the cells, and rows may end early.</summary>
static class Written
{
    public static Spreadsheets And(this Spreadsheets sheets, string place, params IEnumerable<string> rows)
    {
        var (sheet, tab) = (place[..place.IndexOf('/')], Tab(place, rows));
        sheets[sheet] = [.. sheets.GetValueOrDefault(sheet, []), tab];
        return sheets;
    }

    public static Spreadsheets Table(string place, params IEnumerable<string> rows) => new Spreadsheets().And(place, rows);

    public static GSheetData Tab(string place, params IEnumerable<string> rows)
    {
        var cells = rows.Select(static row => row.Split('|')).ToArray();
        var width = cells.Max(static row => row.Length);
        var filled = cells.Select(row => row.Concat(Enumerable.Repeat("", width - row.Length)).ToArray());
        return new GSheetData { Name = place[(place.IndexOf('/') + 1)..], GSheetCells = [.. filled] };
    }

    /// <summary>A configuration object as the game would read it from these tables.</summary>
    public static T Read<T>(this Spreadsheets sheets) where T : TableData
    {
        var tables = new SheetDataManager { OnFault = static (what, error) => Assert.False(what == typeof(T).Name, error.ToString()) };
        tables.Build(sheets);
        return tables.Table<T>();
    }
}
