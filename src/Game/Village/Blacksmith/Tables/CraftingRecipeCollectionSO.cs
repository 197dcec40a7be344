using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Blacksmith.Tables;

public readonly record struct RecipeRequirement(int amount, EquipRank rank);

/// <summary>What it takes to make a weapon or a piece of armour of one rank.</summary>
public sealed class CraftingRecipeDataSO
{
    public EquipRank outputRank;

    /// <summary>0 for weapons.</summary>
    public int type;
    public int goldRequirement;

    /// <summary>Steel, wood, gold bars, diamonds.</summary>
    public RecipeRequirement[] resourceRequirements = new RecipeRequirement[4];
}

/// <summary>The recipes: weapons by rank, then armour by rank.</summary>
public sealed class CraftingRecipeCollectionSO : TableData
{
    const int Ranks = 8;

    static readonly string[] Materials = ["steel", "wood", "gold bars", "diamonds"];

    public CraftingRecipeDataSO[] recipes = [];

    /// <param name="blueprintType">The slot of the blueprint; 0 is a weapon.</param>
    public CraftingRecipeDataSO GetRecipe(int blueprintType, int blueprintRank) =>
        recipes[blueprintType == 0 ? blueprintRank : blueprintRank + Ranks];

    protected internal override void Read(Spreadsheets sheets) => recipes = [.. sheets.Rows("dataCraftingRecipe/recipes").Select(Recipe)];

    static CraftingRecipeDataSO Recipe(RowData row)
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
