using Game.Core.Registry;
using Game.Village.Shop.Pass;
using Game.Village.Shop.Wheel;

namespace Game.Village.Shop;

/// <summary>The tables of shop, passes and wheel, as properties of <see cref="SheetDataManager"/>.</summary>
public static class ShopTables
{
    extension(SheetDataManager tables)
    {
        public ShopItemScriptableObject shopItemData => tables.Table<ShopItemScriptableObject>();
        public BattlePassCollectionDataSO battlePassCollectionData => tables.Table<BattlePassCollectionDataSO>();
        public LuckyWheelDataSO luckyWheelDataSO => tables.Table<LuckyWheelDataSO>();
    }
}
