namespace Game.Core.Data;

// Item ids, tables and saves contain the numbers of these names: add new ones at the end, never renumber.

/// <summary>The first part of an item id.</summary>
public enum ItemType { Weapon, Armour, WeaponScroll, ArmourScroll, Material, Support, Outfit, WeaponSkin, Surprise, Currency }

/// <summary>The quality of an item, lowest first.</summary>
public enum EquipRank { Common, Uncommon, Rare, Epic, Legendary, Ultimate, UltimateS, UltimateSS }

/// <summary>The slot of a piece of equipment.</summary>
public enum EquipName { weapon, helmet, armor, pendant, ring, boots }

/// <summary>Kinds of weapons. Only katana and bow are in use.</summary>
public enum WeaponName { none, katana, axe, lance, bow, scythe, boomerang }

/// <summary>Sets of armour. Several worn pieces of one set give a bonus.</summary>
public enum SetEffect { none, Moonlight, Inferno, Nightmare }

/// <summary>What a stat of an item raises: the first three by a number, the others by a percentage.</summary>
public enum StatName { attack, hp, def, attPercent, hpPercent, defPercent, critratePercent, critdmgPercent }

/// <summary>Kinds of crafting materials.</summary>
public enum MaterialType { Wood, Steel, GoldBar, DiamondStone }

/// <summary>Kinds of support items. The silver key stands for a wish, the golden key for a legend wish.</summary>
public enum EnhanceItemType { EnhanceStone, ReforceAmulet, EnhanceAmulet, SilverKey, GoldenKey, ResetScroll }

/// <summary>Currencies that are kept as items in the inventory. The ticket is for the lucky wheel.</summary>
public enum CurrencyItemType { Candy = 5, Ticket, XmasCandy }

public enum SkinType { weapon, outfit }

/// <summary>The hunter or the weapon that a skin is for.</summary>
public enum SkinEquipName { zeduz, rovo, katana, bow }

/// <summary>The currencies of prices. IAP is real money, and the ticket is for the lucky wheel.</summary>
public enum CurrencyType { energy, coin, gem, normalWish, legendWish, IAP, candy, ticket, xmasCandy, free, towerTicket }

/// <summary>Features that unlock at an account level.</summary>
public enum FunctionType { DiduzaClan, Shop, BlackSmith, Evolve, Reroll, Combine, Enhance, Craft, Inventory, Gacha, Tower, Challenges }

/// <summary>What an item can be used for.</summary>
public enum Purpose
{
    Craft, Enhance, Evol, Reroll, ResetPoint, UnlockChest, Combine, BuyEnergy, Play, RankUp, LevelUp, Halloween, LuckyWheel,
    Christmas, Tower,
}

/// <summary>Where something is earned, spent or found.</summary>
public enum Place
{
    Dungeon, Adventure, IAP, Convert, Quest, CoinShop, GemShop, EnergyShop, Craft, Enhance, Evolve, Combine, Reroll, ChestReward,
    GiftCode, Shop, MonthlySubPack, DailySubPack, WeeklySubPack, BattlePass, FirstPurchase, DiduzaQuest, ShopCraftMaterial,
    ShopEnhanceMaterial, Recharge, Tut, Gacha, DungeonRevive, DungeonCard, DungeonLegendaryCard, ShopMaterial, SkillUpgrade,
    ShopFreeGem, MiniShop, DiduzaSalary, Halloween, HalloweenBundleShop, HalloweenShop, DailyGift, OfflineReward, LuckyWheel,
    SecondPurchase, ThirdPurchase, None, Christmas, GrowPack, TowerDungeon, Inbox,
}
