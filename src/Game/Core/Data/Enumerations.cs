namespace Game.Core.Data;

// Item ids, tables and saves contain the numbers of these names: add new ones at the end, never renumber.

/// <summary>The first part of an item id. A surprise becomes a random scroll when it is granted.</summary>
public enum ItemType { Weapon, Armour, WeaponScroll, ArmourScroll, Material, Support, Outfit, WeaponSkin, Surprise, Currency }

/// <summary>The quality of an item, lowest first.</summary>
public enum EquipRank { Common, Uncommon, Rare, Epic, Legendary, Ultimate, UltimateS, UltimateSS }

/// <summary>The slot of a piece of equipment.</summary>
public enum EquipName { weapon, helmet, armor, pendant, ring, boots }

/// <summary>Kinds of weapons. Only katana and bow are in use.</summary>
public enum WeaponName { none, katana, axe, lance, bow, scythe, boomerang }

/// <summary>Sets of armour. Several worn pieces of one set give a bonus.</summary>
public enum SetEffect { none, Moonlight, Inferno, Nightmare }

/// <summary>
/// What a stat of an item raises: the first three by a number, the next three by a percentage, the last two by percentage
/// points.
/// </summary>
public enum StatName { attack, hp, def, attPercent, hpPercent, defPercent, critratePercent, critdmgPercent }

/// <summary>Kinds of crafting materials.</summary>
public enum MaterialType { Wood, Steel, GoldBar, DiamondStone }

/// <summary>Kinds of support items.</summary>
public enum EnhanceItemType
{
    EnhanceStone,   // spent to raise the level of equipment
    ReforceAmulet,   // the reforging stone, spent for new sub-stats
    EnhanceAmulet,   // raises the chance that enhancing succeeds
    SilverKey,   // a wish
    GoldenKey,   // a legend wish
    ResetScroll,   // lets the player spend ability points anew
}

/// <summary>Currencies that are kept as items in the inventory. The ticket is for the lucky wheel, Candy for Halloween.</summary>
public enum CurrencyItemType { Candy = 5, Ticket, XmasCandy }

public enum SkinType { weapon, outfit }

/// <summary>The hunter or the weapon that a skin is for.</summary>
public enum SkinEquipName { zeduz, rovo, katana, bow }

/// <summary>The currencies of prices. IAP is real money, and the ticket is for the lucky wheel.</summary>
public enum CurrencyType { energy, coin, gem, normalWish, legendWish, IAP, candy, ticket, xmasCandy, free, towerTicket }

/// <summary>Features that unlock at an account level.</summary>
public enum FunctionType
{
    DiduzaClan,   // the hunters' clan, with its ranks, salary and quests
    Shop,
    BlackSmith,
    Evolve,   // a higher quality for a piece of equipment
    Reroll,   // new sub-stats for a piece of equipment
    Combine,   // three equal scrolls or materials become a better one
    Enhance,   // a higher level for a piece of equipment
    Craft,
    Inventory,
    Gacha,   // wishes
    Tower,
    Challenges,   // dungeons under harder rules
}

/// <summary>What an item can be used for.</summary>
public enum Purpose
{
    Craft,
    Enhance,   // a higher level for equipment
    Evol,   // a higher quality for equipment
    Reroll,   // new sub-stats for equipment
    ResetPoint,   // spending ability points anew
    UnlockChest,   // making wishes
    Combine,
    BuyEnergy,
    Play,   // starting levels and dungeon runs, for which energy is spent
    RankUp,   // rising in hunter rank
    LevelUp,   // the account level: only experience has this purpose
    Halloween,   // buying in the Halloween shop
    LuckyWheel,
    Christmas,   // buying in the Christmas shop
    Tower,   // entering the tower
}

/// <summary>Where something is earned, spent or found.</summary>
public enum Place
{
    Dungeon,   // dungeon runs and raids
    Adventure,   // levels of the campaign
    IAP,   // what is paid to the store; as a place to find items, the whole shop
    Convert,   // not in use
    Quest,   // the clan's quests as a place to find items; their rewards come from DiduzaQuest
    CoinShop,
    GemShop,
    EnergyShop,
    Craft,
    Enhance,
    Evolve,
    Combine,
    Reroll,   // reforging; as a place to find items, the shop's page with reforging stones
    ChestReward,   // chests in levels, and the star chests of the campaign
    GiftCode,   // not in use
    Shop,   // pages of the shop without a place of their own
    MonthlySubPack,   // the purchase of the monthly card
    DailySubPack,   // the daily items of both cards
    WeeklySubPack,   // the purchase of the weekly card
    BattlePass,
    FirstPurchase,   // all three first offers
    DiduzaQuest,   // quests of the clan, and conquests
    ShopCraftMaterial,   // only a place to find items: purchases count as ShopMaterial
    ShopEnhanceMaterial,   // only a place to find items: purchases count as ShopMaterial
    Recharge,   // what refills over time
    Tut,   // gifts in lessons
    Gacha,   // wishes
    DungeonRevive,
    DungeonCard,   // the exchange of offered cards
    DungeonLegendaryCard,   // not in use
    ShopMaterial,
    SkillUpgrade,
    ShopFreeGem,   // all free packs of the shop
    MiniShop,   // not in use
    DiduzaSalary,
    Halloween,   // outfits of the holiday and energy for its dungeons; as a place to find candy, its whole event
    HalloweenBundleShop,   // the bundles of either holiday
    HalloweenShop,   // the candy shop of either holiday
    DailyGift,
    OfflineReward,   // the forest watch
    LuckyWheel,
    SecondPurchase,   // not in use, see FirstPurchase
    ThirdPurchase,   // not in use, see FirstPurchase
    None,   // no place: for example, no advertisement was watched
    Christmas,   // like Halloween
    GrowPack,   // growth funds
    TowerDungeon,
    Inbox,
}
