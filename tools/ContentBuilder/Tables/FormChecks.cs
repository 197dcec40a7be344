using Game.Core.Data;
using Game.Core.Registry;

namespace ContentBuilder.Tables;

/// <summary>Sizes that the readers count on.</summary>
static class FormChecks
{
    const string Equipment = "dataGameInfo";

    /// <summary>Rows of the equipment tabs: 18 for each variant of the main stat, three of them free.</summary>
    static readonly int[] EquipmentRows = [73, 19, 19, 55, 55, 55, 10];

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        foreach (var (tab, rows) in EquipmentRows.Index()) tables.RequireRows(Equipment, tab, rows);
        CheckBootsPacks(tables);

        foreach (var sheet in tables.Sheets.Keys.Where(static sheet => sheet != Equipment))
            for (var tab = 0; tab < tables.Sheets[sheet].Length; tab++)
            {
                var last = tables.Rows(sheet, tab)[^1];
                tables.Require(last.Number == 0 || last.list.Any(static cell => cell.Length > 0), last, 0, "delete the blank rows below the data");
            }
    }

    /// <summary>Enhancing reads the third variant of boots from the second, so both must be alike.</summary>
    static void CheckBootsPacks(TableFolder tables)
    {
        const int Boots = 5, Second = 19, Third = 37, Levels = 15;

        var rows = tables.Rows(Equipment, Boots);
        for (var level = 0; level < Levels; level++)
            tables.Require(rows[Third + level].list.SequenceEqual(rows[Second + level].list), rows[Third + level], 0, $"this row must equal row {Second + level + 1}");
    }
}
