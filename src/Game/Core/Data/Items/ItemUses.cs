namespace Game.Core.Data.Items;

/// <summary>What each kind of item is good for and where it is found, the most telling first. Every call gives a new list.</summary>
static class ItemUses
{
    const int Material = 4, Support = 5, Currency = 9;

    public static List<Purpose> Purposes(int type, int kind) => (type, kind) switch
    {
        (Currency, 0) => [Purpose.Enhance, Purpose.Craft, Purpose.Evol, Purpose.Reroll, Purpose.Combine],
        (Currency, 1) => [Purpose.BuyEnergy],
        (Currency, 2) => [Purpose.Play],
        (Currency, 3) => [Purpose.RankUp],
        (Currency, 4) => [Purpose.LevelUp],
        (Currency, 5) => [Purpose.Halloween],
        (Currency, 6) => [Purpose.LuckyWheel],
        (Support, 0 or 2) => [Purpose.Enhance],
        (Support, 1) => [Purpose.Reroll],
        (Support, 3 or 4) => [Purpose.UnlockChest],
        (Support, 5) => [Purpose.ResetPoint],
        (Material, _) => [Purpose.Craft, Purpose.Evol],
        _ => [],
    };

    public static List<Place> Places(int type, int kind) => (type, kind) switch
    {
        (Currency, 0) => [Place.Adventure, Place.Dungeon, Place.CoinShop],
        (Currency, 1) => [Place.Adventure, Place.Dungeon, Place.GemShop],
        (Currency, 2) => [Place.IAP, Place.EnergyShop],
        (Currency, 3) => [Place.Quest, Place.IAP],
        (Currency, 4) => [Place.Adventure, Place.Dungeon],
        (Currency, 5) => [Place.Halloween],
        (Currency, 6) => [Place.LuckyWheel],
        (Currency, 7) => [Place.Christmas],
        (Currency, 8) => [Place.TowerDungeon],
        (Support, 0) => [Place.Dungeon, Place.ShopEnhanceMaterial],
        (Support, 1) => [Place.Reroll],
        (Support, 2) => [Place.IAP, Place.ShopEnhanceMaterial],
        (Support, 3 or 4) => [Place.Quest, Place.Adventure, Place.IAP],
        (Support, 5) => [Place.IAP],
        (Material, _) => [Place.Dungeon, Place.Adventure, Place.ShopCraftMaterial],
        _ => [],
    };
}
