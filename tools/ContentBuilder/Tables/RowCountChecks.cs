using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;

namespace ContentBuilder.Tables;

/// <summary>Checks the number of rows in the tables of equipment, and that no table ends with blank rows.</summary>
static class RowCountChecks
{
    const int Levels = EquipmentDataSO.Levels;   // of equipment; each variant has a row for each

    /// <summary>How many variants of the main stat each slot has.</summary>
    static readonly (EquipName Slot, int Packs)[] Equipment =
        [(EquipName.weapon, 4), (EquipName.helmet, 1), (EquipName.armor, 1), (EquipName.pendant, 3), (EquipName.ring, 3), (EquipName.boots, 3)];

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        foreach (var (slot, packs) in Equipment)
        {
            tables.RequireRows($"dataGameInfo/{slot}", packs * Levels);
            foreach (var row in tables.Rows($"dataGameInfo/{slot}"))
            {
                var level = (row.Number - 1) % Levels + 1;
                tables.Require(row.Int("level") == level, row, "level", $"must be {level}");
            }
        }
        tables.RequireRows("dataGameInfo/substats", Enum.GetValues<SubstatBonusType>().Length);
        foreach (var row in tables.Rows("dataGameInfo/substats"))
            tables.Require(row.Int("min") >= 1 && row.Int("max") >= row.Int("min"), row, "max", "min must be 1 or more, and max at least min");
        CheckBootsPacks(tables);

        foreach (var tab in tables.Sheets.Values.SelectMany(static tabs => tabs))
            tables.Require(tab.Count == 1 || tab[^1].list.Any(static cell => cell.Length > 0), tab[^1], 0, "delete the blank rows below the data");
    }

    /// <summary>Enhancing uses the second variant of boots for the third one, too, so both must be equal.</summary>
    static void CheckBootsPacks(TableFolder tables)
    {
        const int Second = Levels + 1, Third = 2 * Levels + 1;

        var rows = tables.Tab("dataGameInfo/boots");
        for (var level = 0; level < Levels; level++)
            tables.Require(rows[Third + level].list.SequenceEqual(rows[Second + level].list), rows[Third + level], 0,
                $"this row must equal row {Second + level + 1}");
    }
}
