/*
 * Gives names to lookups by class: each property asks SheetDataManager.Table for the object of its
 * type and stores nothing itself. The first use creates the object, and during Build a TableData
 * is also read then, so using a property inside another table's Read puts the two in the right
 * order.
 */
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;

namespace Game.Core.Registry;

/// <summary>The tables that all parts of the game use, as properties of <see cref="SheetDataManager"/>.</summary>
public static class CoreTables
{
    extension(SheetDataManager tables)
    {
        public GameInfo gameInfo => tables.Table<GameInfo>();
        public FunctionUnlockDataSO functionUnlockData => tables.Table<FunctionUnlockDataSO>();
        public ItemDictionaryDataSO itemDictionaryData => tables.Table<ItemDictionaryDataSO>();
        public EquipmentDataSO equipmentData => tables.Table<EquipmentDataSO>();
        public EquipInfo equipInfo => tables.Table<EquipInfo>();
        public SubstatBonusSO substatBonusData => tables.Table<SubstatBonusSO>();
        public DiduzaRankCollectionSO rankCollection => tables.Table<DiduzaRankCollectionSO>();
        public LocalizationCollectionSO localizationData => tables.Table<LocalizationCollectionSO>();
    }
}
