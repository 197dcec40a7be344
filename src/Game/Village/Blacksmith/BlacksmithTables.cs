/*
 * Lets callers read a smithy table as a property of the manager; each property asks Table for one
 * asset class, which its return type names.
 */
using Game.Core.Registry;
using Game.Village.Blacksmith.Tables;

namespace Game.Village.Blacksmith;

/// <summary>The smithy's tables, as properties of <see cref="SheetDataManager"/>.</summary>
public static class BlacksmithTables
{
    /// <summary>
    /// These properties store nothing: every read calls Table again, with the type argument as the
    /// only key.
    /// </summary>
    extension(SheetDataManager tables)
    {
        public CraftingRecipeCollectionSO craftingRecipeCollection => tables.Table<CraftingRecipeCollectionSO>();
        public BlackSmithEnhanceConfigDataSO enhanceData => tables.Table<BlackSmithEnhanceConfigDataSO>();
        public BlackSmithConvertConfigDataSO convertData => tables.Table<BlackSmithConvertConfigDataSO>();
        public CombineCosts combineData => tables.Table<CombineCosts>();
        public EvolveCosts evolutionData => tables.Table<EvolveCosts>();
        public ReforgeCosts rerollData => tables.Table<ReforgeCosts>();
    }
}
