namespace Game.Shell.Features;

/// <summary>What a tap in the village, on the map of the world or on a counter can lead to.</summary>
public enum Door
{
    // the village
    Profile, NameEditor, Inventory, Shop, BlackSmith, DiduzaClan, Gacha, DailyReward, Inbox, HolidayEvent, Conquest, OfflineReward,
    LuckyWheel, BattlePassFree, BattlePassPremium, GrowPack1, GrowPack2, PurchasePack,

    // the map of the world
    Campaign, Dungeons, Challenges, Tower, Arena,

    /// <summary>Work at the smithy, with the piece that was brought along.</summary>
    Craft, Enhance, Evolve, Combine, Reforge,
}
