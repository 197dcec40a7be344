using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Village.Shop.Market;

/// <summary>
/// The tabs of the shop, from top to bottom. HotSale sells the daily and the weekly offers, SubPack the weekly and the monthly
/// card.
/// </summary>
public enum ShopTag { HotSale, SubPack, Materials, Gem, Coins, Enegry, TowerTicket }

/// <summary>
/// Describes a tab of the shop. To add one, add its name to <see cref="ShopTag"/> and an entry to <see cref="All"/>.
/// </summary>
/// <param name="Title">The key of the text on the tab.</param>
/// <param name="Icon">The name of the drawing on the tab.</param>
public sealed record ShopTab(ShopTag Tag, string Title, string Icon, params ShopPage[] Pages)
{
    /// <summary>In the order of <see cref="ShopTag"/>.</summary>
    public static readonly ShopTab[] All =
    [
        new(ShopTag.HotSale, "ShopPanel/TabHotSale", "icons/shop/hot_daily_2",
            new ShopPage(static goods => goods.hotSaleTabDaily)
            {
                Title = "ShopPanel/Daily", Speech = "ShopPanel/MerchantDaily", Cards = static panel => panel.bundleCards,
                PackNames = "ShopPanel/HotDaily", Flags = static user => user.dailySaleList,
            },
            new ShopPage(static goods => goods.hotSaleTabWeekly)
            {
                Title = "ShopPanel/Weekly", Speech = "ShopPanel/MerchantWeekly", Cards = static panel => panel.bundleCards,
                PackNames = "ShopPanel/HotWeekly", Flags = static user => user.weeklySaleList, IsWeekly = true,
            }),
        new(ShopTag.SubPack, "ShopPanel/TabSubPack", "icons/shop/subpack_weekly_beta_4.99",
            new ShopPage(static _ => []) { Speech = "ShopPanel/MerchantPacks" }),
        new(ShopTag.Materials, "ShopPanel/TabMaterials", "icons/shop/craft",
            new ShopPage(static goods => goods.materialTabCrafting)
            {
                Title = "ShopPanel/Craft", Speech = "ShopPanel/MerchantMaterials", Cards = static panel => panel.itemCards, Place = Place.ShopMaterial,
            },
            new ShopPage(static goods => goods.materialTabEnhance)
            {
                Title = "ShopPanel/Enhance", Speech = "ShopPanel/MerchantMaterials", Cards = static panel => panel.itemCards, Place = Place.ShopMaterial,
            },
            new ShopPage(static goods => goods.materialRerolls)
            {
                Title = "ShopPanel/Reroll", Speech = "ShopPanel/MerchantMaterials", Cards = static panel => panel.bundleCards, Place = Place.ShopMaterial,
                Free = FreePacks.ReforgeStone, IsWeekly = true,
            }),
        new(ShopTag.Gem, "ShopPanel/TabGem", "ui/icon-gem",
            new ShopPage(static goods => goods.gemTab)
            {
                Speech = "ShopPanel/MerchantGems", Cards = static panel => panel.currencyCards,
                PackNames = "ShopPanel/Pack", Flags = static user => user.gemDoubleList, DoublesFirst = true, IsWeekly = true,
            }) { Currency = CurrencyType.gem, PaysForPacks = true },
        new(ShopTag.Coins, "ShopPanel/TabCoins", "ui/icon-coin",
            new ShopPage(static goods => goods.coinTab)
            {
                Speech = "ShopPanel/MerchantGems", Cards = static panel => panel.currencyCards, Place = Place.CoinShop,
                PackNames = "ShopPanel/Pack", Flags = static user => user.coinDoubleList, DoublesFirst = true, IsWeekly = true,
            }) { Currency = CurrencyType.coin, PaysForPacks = true },
        new(ShopTag.Enegry, "ShopPanel/TabEnergy", "ui/icon-energy",
            new ShopPage(static goods => goods.enegryTab)
            {
                Speech = "ShopPanel/MerchantEnergy", Cards = static panel => panel.itemCards, Place = Place.EnergyShop,
            }) { Currency = CurrencyType.energy },
        new(ShopTag.TowerTicket, "ShopPanel/TabTowerTicket", "ui/icon-towerticket",
            new ShopPage(static goods => goods.towerTicketData)
            {
                Speech = "ShopPanel/MerchantTickets", Cards = static panel => panel.itemCards, Place = Place.TowerDungeon,
            }) { Currency = CurrencyType.towerTicket },
    ];

    public static ShopTab Of(ShopTag tag) => All[(int)tag];

    /// <summary>
    /// The currency that the tab sells. Its first page is also offered wherever the player has too little of it.
    /// </summary>
    public CurrencyType? Currency { get; init; }

    /// <summary>Packs of other tabs cost this currency.</summary>
    public bool PaysForPacks { get; init; }
}

/// <summary>A page of a tab: its packs, and how they are shown and sold.</summary>
public sealed class ShopPage(Func<ShopItemScriptableObject, List<ShopButtonData>> packs)
{
    /// <summary>The key of the text on the page's own tab, if the shop tab has several pages.</summary>
    public string Title { get; init; } = "";

    /// <summary>The key of what the merchant says.</summary>
    public required string Speech { get; init; }

    /// <summary>The cards for the packs; null on the page of the weekly and the monthly card.</summary>
    public Func<ShopPanel, List<ShopCard>>? Cards { get; init; }

    /// <summary>The keys of the packs' names, without their numbers; null if packs are named after their item.</summary>
    public string? PackNames { get; init; }

    /// <summary>Under which place purchases are logged.</summary>
    public Place Place { get; init; } = Place.Shop;

    /// <summary>
    /// For each pack, 1 until it is bought, then 0 until the reset: the pack is sold out, or no longer doubled. Null if packs
    /// neither sell out nor are doubled.
    /// </summary>
    public Func<UserData, int[]>? Flags { get; init; }

    /// <summary>The first purchase of each pack gives twice as much. Later ones are sold as usual.</summary>
    public bool DoublesFirst { get; init; }

    /// <summary>Sold-out packs and doubled purchases come back on Monday instead of the next day.</summary>
    public bool IsWeekly { get; init; }

    /// <summary>Limits the free packs of the page.</summary>
    public FreePacks Free { get; init; } = FreePacks.DailyOffer;

    /// <summary>The packs of the page, with their current state.</summary>
    public IEnumerable<ShopOffer> Offers =>
        packs(SheetDataManager.Instance.shopItemData).Select((pack, place) => new ShopOffer(pack, this, place));

    /// <summary>The player can take a free pack now.</summary>
    public bool HasFreePack => Offers.Any(static offer => offer is { IsFree: true, IsSold: false });
}

/// <summary>
/// Limits how many free packs the player can take until the next reset. After the first one, each counts as a gift of the day.
/// </summary>
/// <param name="taken">The counter in the save of how many were taken.</param>
public sealed class FreePacks(CurrencyKind.TotalField taken, Func<int> limit)
{
    /// <summary>The free packs of the daily offers, some each day; those of the page with reforge stones, one a week.</summary>
    public static readonly FreePacks
        DailyOffer = new(static counters => ref counters.adClaimGemShopCount, static () => SheetDataManager.Instance.gameInfo.totalAdClaimGemShop),
        ReforgeStone = new(static counters => ref counters.claimFreeRerollStone, static () => 1);

    /// <summary>How many the player has taken since the last reset.</summary>
    public ref int Taken => ref taken(DataManager.Instance.userProgressSaveData);

    /// <summary>How many the player can take between two resets.</summary>
    public int Limit => limit();

    /// <summary>The player can take another one.</summary>
    public bool IsLeft => Taken < Limit;
}
