using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;

namespace Game.Village.Blacksmith.Tables;

/// <summary>How much of one material a recipe needs.</summary>
/// <param name="rank">The recipe's quality. Not used.</param>
public readonly record struct RecipeRequirement(int amount, EquipRank rank);

/// <summary>
/// The costs of crafting a weapon or an armour piece of one quality. Evolving such a piece needs the same materials.
/// </summary>
public sealed class CraftingRecipeDataSO
{
    public EquipRank outputRank;   // the quality of the crafted piece
    public int type;   // 0 weapon, 1 armour
    public int goldRequirement;   // in coins; gold bars are a material

    /// <summary>The amounts of steel, wood, gold bars and diamonds.</summary>
    public RecipeRequirement[] resourceRequirements = new RecipeRequirement[4];
}

/// <summary>The recipes for weapons by quality, then those for armour.</summary>
public sealed class CraftingRecipeCollectionSO : TableData
{
    const int Ranks = EquipmentDataSO.Ranks;   // recipes for weapons, and as many for armour

    static readonly string[] Materials = ["steel", "wood", "gold bars", "diamonds"];   // headings of the table

    public CraftingRecipeDataSO[] recipes = [];

    /// <param name="blueprintType">0 for weapons, anything else for armour.</param>
    public CraftingRecipeDataSO GetRecipe(int blueprintType, int blueprintRank) =>
        recipes[blueprintType == 0 ? blueprintRank : blueprintRank + Ranks];

    protected internal override void Read(Spreadsheets sheets) => recipes = [.. sheets.Rows("dataCraftingRecipe/recipes").Select(ReadRecipe)];

    static CraftingRecipeDataSO ReadRecipe(RowData row)
    {
        var rank = (EquipRank)((row.Number - 1) % Ranks);
        return new CraftingRecipeDataSO
        {
            outputRank = rank,
            type = row.Int("type"),
            goldRequirement = row.Int("coins"),
            resourceRequirements = [.. Materials.Select(material => new RecipeRequirement(row.Int(material), rank))],
        };
    }
}
