using Game.Core.Data;
using Game.Core.Registry;
using Game.Village.Blacksmith;

namespace ContentBuilder.Tables;

/// <summary>Recipes, enhancing, conversions and costs.</summary>
static class BlacksmithChecks
{
    const string Sheet = "dataCraftingRecipe";
    const int Ranks = 8, Levels = 15;

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        tables.RequireRows(Sheet, 0, 2 * Ranks + 1);
        foreach (var row in tables.Rows(Sheet, 0).Skip(1))
        {
            tables.Require(row.Int(0) == (row.Number > Ranks ? 1 : 0), row, 0, "weapons (0) stand in the first eight rows, armour (1) in the others");
            tables.Require(row.Int(7) >= 1, row, 7, "crafting costs a coin or more");
            for (var column = 3; column < 7; column++)
                tables.Require(row.Int(column) >= 0 && row.Int(column) % 3 == 0, row, column, "evolving takes thirds of this: write a multiple of 3");
        }

        tables.RequireRows(Sheet, 1, 2 * Levels + 2);
        foreach (var row in tables.Rows(Sheet, 1).Skip(2))
        {
            var level = (row.Number - 2) % Levels + 1;
            tables.Require(row.Int(1) == level, row, 1, $"this is level {level}");
            tables.Require(level > 1 || row.Int(0) == (row.Number - 2) / Levels, row, 0, "weapons (0) come first, then armour (1)");
            tables.Require(row.Int(3) >= 1, row, 3, "enhancing costs a coin or more");
            tables.Require(row.Int(4) is >= 0 and <= 100, row, 4, "a chance is 0 to 100 percent");
            tables.Require(row.Number > 4 || !row.IsBlank(6), row, 6, "the first three rows name the amulets");
        }
        CheckTutorial(tables);

        var conversions = tables.Rows(Sheet, 2);
        string[] inputs = ["04000000", "04000001", "04000002", "05000000"];
        tables.Require(data.convertData.configs.Select(static config => config.from).Order().SequenceEqual(inputs), conversions[0], 0, $"each of {string.Join(", ", inputs)} is converted once");
        foreach (var row in conversions.Skip(1))
            tables.Require(row[1].StartsWith("04") || row[1].StartsWith("05"), row, 1, "conversions make materials or support items");

        for (var tab = 3; tab <= 5; tab++)
        {
            tables.RequireRows(Sheet, tab, Ranks + 1);
            foreach (var row in tables.Rows(Sheet, tab).Skip(1)) tables.Require(row.Int(1) >= 1, row, 1, "this costs a coin or more");
        }
    }

    /// <summary>The home tutorial gives materials for one piece of armour and one enhancement, no more.</summary>
    static void CheckTutorial(TableFolder tables)
    {
        var recipe = tables.Rows(Sheet, 0)[Ranks + 1];
        foreach (var (column, gift) in new[] { (3, 20), (4, 30), (5, 5), (6, 0), (7, 20000) })
            tables.Require(recipe.Int(column) <= gift, recipe, column, $"the tutorial gives only {gift}");

        var enhance = tables.Rows(Sheet, 1)[Levels + 2];
        tables.Require(enhance.Int(2) <= 30, enhance, 2, "the tutorial gives only 30 stones");
        tables.Require(enhance.Int(3) <= 1000, enhance, 3, "the tutorial leaves only 1000 coins");
    }
}
