using Game.Core.Data;

namespace Game.Core;

/// <summary>Small helpers that many features share.</summary>
public static partial class GameUtility
{
    /// <summary>The rows of a tab, heading rows included: every reader of a table skips its own headings.</summary>
    public static List<RowData> SetUp(GSheetData tab) => [.. tab.GSheetCells.Select((cells, number) => new RowData(cells, number, tab.Name))];
}
