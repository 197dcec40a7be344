using Game.Core.Registry;
using Game.Village.Blacksmith;

namespace ContentBuilder.Tables;

/// <summary>Checks the tables of the smith: recipes, enhancing, conversions and prices.</summary>
static class BlacksmithChecks
{
    const string Sheet = "dataCraftingRecipe/";
    const int Ranks = 8, Levels = 15;

    static readonly string[] Materials = ["steel", "wood", "gold bars", "diamonds"];

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        tables.RequireRows(Sheet + "recipes", 2 * Ranks);
        foreach (var row in tables.Rows(Sheet + "recipes"))
        {
            tables.Require(row.Int("type") == (row.Number > Ranks ? 1 : 0), row, "type", "weapons (0) stand in the first eight rows, armour (1) in the others");
            tables.Require(row.Int("coins") >= 1, row, "coins", "crafting costs a coin or more");
            foreach (var material in Materials)
                tables.Require(row.Int(material) >= 0 && row.Int(material) % 3 == 0, row, material, "evolving takes thirds of this: write a multiple of 3");
        }

        tables.RequireRows(Sheet + "enhance", 2 * Levels);
        foreach (var row in tables.Rows(Sheet + "enhance"))
        {
            var level = (row.Number - 1) % Levels + 1;
            tables.Require(row.Int("from level") == level, row, "from level", $"this is level {level}");
            tables.Require(level > 1 || row.Int("type") == row.Number / Levels, row, "type", "weapons (0) come first, then armour (1)");
            tables.Require(row.Int("coins") >= 1, row, "coins", "enhancing costs a coin or more");
            tables.Require(row.Int("chance %") is >= 0 and <= 100, row, "chance %", "a chance is 0 to 100 percent");
            tables.Require(row.Number > 3 || !row.IsBlank("amulet adds %"), row, "amulet adds %", "the first three rows name the amulets");
        }
        CheckTutorial(tables);

        var conversions = tables.Tab(Sheet + "convert");
        string[] inputs = ["04000000", "04000001", "04000002", "05000000"];
        var isComplete = data.convertData.configs.Select(static config => config.from).Order().SequenceEqual(inputs);
        tables.Require(isComplete, conversions[1], "from", $"each of {string.Join(", ", inputs)} is converted once");
        foreach (var row in conversions.Rows)
        {
            tables.Require(row["to"].StartsWith("04") || row["to"].StartsWith("05"), row, "to", "conversions make materials or support items");
            tables.Require(row.Int("needs") >= 1, row, "needs", "nothing is made of nothing: write 1 or more");
            tables.Require(row.Int("gives") >= 1 && row.Int("gives") <= row.Int("needs"), row, "gives",
                $"this is 1 to {row["needs"]}: a conversion gives no more than it takes");
        }

        foreach (var service in (string[])["combine", "evolve", "reforge"])
        {
            tables.RequireRows(Sheet + service, Ranks);
            foreach (var row in tables.Rows(Sheet + service)) tables.Require(row.Int("coins") >= 1, row, "coins", "this costs a coin or more");
        }
    }

    /// <summary>The village's lessons give materials for one piece of armour and one enhancement. These must not cost more.</summary>
    static void CheckTutorial(TableFolder tables)
    {
        var recipe = tables.Tab(Sheet + "recipes")[Ranks + 1];
        foreach (var (need, gift) in new[] { ("steel", 20), ("wood", 30), ("gold bars", 5), ("diamonds", 0), ("coins", 20000) })
            tables.Require(recipe.Int(need) <= gift, recipe, need, $"the tutorial gives only {gift}");

        var enhance = tables.Tab(Sheet + "enhance")[Levels + 1];
        tables.Require(enhance.Int("stones") <= 30, enhance, "stones", "the tutorial gives only 30 stones");
        tables.Require(enhance.Int("coins") <= 1000, enhance, "coins", "the tutorial leaves only 1000 coins");
    }
}
