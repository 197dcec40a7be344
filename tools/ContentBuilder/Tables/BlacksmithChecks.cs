/*
 * Checks the smith's tables in the order recipes, enhancing, the lesson's costs, conversions and
 * service prices. Most checks read the raw rows, so that a problem can name its row and column;
 * only the set of conversion inputs is taken from the loaded data. Recipes and enhancing hold
 * weapons in their first half and armour in the second, and both Run and CheckTutorial find rows
 * by that layout.
 */
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Village.Blacksmith;

namespace ContentBuilder.Tables;

/// <summary>Checks the tables of the smith: recipes, enhancing, conversions and prices.</summary>
static class BlacksmithChecks
{
    const string Sheet = "dataCraftingRecipe/";
    const int Ranks = EquipmentDataSO.Ranks, Levels = EquipmentDataSO.Levels;   // of equipment

    static readonly string[] Materials = ["steel", "wood", "gold bars", "diamonds"];   // headings in the recipes

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        tables.RequireRows(Sheet + "recipes", 2 * Ranks);
        foreach (var row in tables.Rows(Sheet + "recipes"))
        {
            // Row numbers start at 1, so rows 1 to Ranks are weapons and the next one is the first
            // armour.
            tables.Require(row.Int("type") == (row.Number > Ranks ? 1 : 0), row, "type",
                "must be 0 (weapons) in the first eight rows, 1 (armour) in the others");
            tables.Require(row.Int("coins") >= 1, row, "coins", "must be 1 or more");
            foreach (var material in Materials)
                tables.Require(row.Int(material) >= 0 && row.Int(material) % 3 == 0, row, material,
                    "must be a multiple of 3, since evolving needs a third of it");
        }

        tables.RequireRows(Sheet + "enhance", 2 * Levels);
        foreach (var row in tables.Rows(Sheet + "enhance"))
        {
            // Levels start again at 1 in the second half. If Levels were 10, row 10 would give 9 %
            // 10 + 1 = 10 and row 11 would give 10 % 10 + 1 = 1.
            var level = (row.Number - 1) % Levels + 1;
            tables.Require(row.Int("from level") == level, row, "from level", $"must be {level}");
            // The type is only checked at level 1, where the division gives 0 for row 1 and 1 for
            // row Levels + 1. It would not work for row Levels, which is still a weapon but also
            // gives 1.
            tables.Require(level > 1 || row.Int("type") == row.Number / Levels, row, "type", "must be 0 (weapons) in the first half, 1 (armour) in the second");
            tables.Require(row.Int("coins") >= 1, row, "coins", "must be 1 or more");
            tables.Require(row.Int("chance %") is >= 0 and <= 100, row, "chance %", "must be from 0 to 100");
            tables.Require(row.Number > 3 || !row.IsBlank("amulet adds %"), row, "amulet adds %",
                "must not be blank in the first three rows, which are for the amulets");
        }
        CheckTutorial(tables);

        var conversions = tables.Tab(Sheet + "convert");
        string[] inputs = ["04000000", "04000001", "04000002", "05000000"];
        // Sorting makes the order of the rows irrelevant, while a missing, extra or repeated input
        // still makes the sequences differ.
        var isComplete = data.convertData.configs.Select(static config => config.from).Order().SequenceEqual(inputs);
        tables.Require(isComplete, conversions[1], "from", $"there must be one row for each of {string.Join(", ", inputs)}");
        foreach (var row in conversions.Rows)
        {
            tables.Require(row["to"].StartsWith("04") || row["to"].StartsWith("05"), row, "to", "must be a material or a support item");
            tables.Require(row.Int("needs") >= 1, row, "needs", "must be 1 or more");
            tables.Require(row.Int("gives") >= 1 && row.Int("gives") <= row.Int("needs"), row, "gives",
                $"must be from 1 to {row["needs"]}: a conversion cannot give more than it takes");
        }

        foreach (var service in (string[])["combine", "evolve", "reforge"])
        {
            tables.RequireRows(Sheet + service, Ranks);
            foreach (var row in tables.Rows(Sheet + service)) tables.Require(row.Int("coins") >= 1, row, "coins", "must be 1 or more");
        }
    }

    /// <summary>The village's lessons give materials for one piece of armour and one enhancement. These must not cost more.</summary>
    static void CheckTutorial(TableFolder tables)
    {
        // Index 0 is the heading row, so this is the first recipe for armour.
        var recipe = tables.Tab(Sheet + "recipes")[Ranks + 1];
        foreach (var (need, gift) in new[] { ("steel", 20), ("wood", 30), ("gold bars", 5), ("diamonds", 0), ("coins", 20000) })
            tables.Require(recipe.Int(need) <= gift, recipe, need, $"must be {gift} or less, which is what the lesson gives");

        // The first enhancement of armour, from level 1, found in the same way.
        var enhance = tables.Tab(Sheet + "enhance")[Levels + 1];
        tables.Require(enhance.Int("stones") <= 30, enhance, "stones", "must be 30 or less, which is what the lesson gives");
        tables.Require(enhance.Int("coins") <= 1000, enhance, "coins", "must be 1000 or less, which is what the lesson leaves");
    }
}
