using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Core.Data.Wallet;

/// <summary>
/// All that the game knows of something that is counted instead of owned piece by piece. Whoever shows, pays or gives it
/// asks here: a new currency is a name in <see cref="CurrencyType"/>, an entry below and its two rows in the item dictionary.
/// </summary>
public sealed class CurrencyKind(string reward, string id)
{
    public delegate ref T Part<T>(Currency wallet);
    public delegate ref int Total(UserProgressSaveData totals);
    public delegate void Giving(int amount, Place place, Place adLocation, string? productId);

    public static readonly CurrencyKind
        Coin = new("100", "09000000")
        {
            Type = CurrencyType.coin, Picture = "ui/icon-coin", Lacking = "BlackSmith/NotEnoughCoin",
            Balance = static wallet => ref wallet.coin, Earned = static all => ref all.totalCoinAchieve, Spent = static all => ref all.totalCoinSpend,
            Uses = [Purpose.Enhance, Purpose.Craft, Purpose.Evol, Purpose.Reroll, Purpose.Combine], Places = [Place.Adventure, Place.Dungeon, Place.CoinShop],
        },
        Gem = new("101", "09000001")
        {
            Type = CurrencyType.gem, Picture = "ui/icon-gem",
            Balance = static wallet => ref wallet.gem, Earned = static all => ref all.totalGemAchieve, Spent = static all => ref all.totalGemSpend,
            Uses = [Purpose.BuyEnergy], Places = [Place.Adventure, Place.Dungeon, Place.GemShop],
        },
        Energy = new("102", "09000002")
        {
            Type = CurrencyType.energy, Picture = "ui/icon-energy", Lacking = "Common/NoEnergy",
            Balance = static wallet => ref wallet.energy, Earned = static all => ref all.totalEnergyAchieve, Spent = static all => ref all.totalEnergySpend,
            Refills = new(static wallet => ref wallet.limitEnergy, static wallet => ref wallet.rechargeDate,
                static wallet => ref wallet.isRecharging, static info => info.energyRecoverTime),
            Uses = [Purpose.Play], Places = [Place.IAP, Place.EnergyShop],
        },
        Honour = new("103", "09000003")
        {
            Read = static () => Profile.honorPoint, Give = static (amount, place, _, productId) => Profile.AddHonorPoint(amount, place, productId),
            Uses = [Purpose.RankUp], Places = [Place.Quest, Place.IAP],
        },
        Experience = new("104", "09000004")
        {
            Read = static () => Profile.exp, Give = static (amount, place, _, _) => Profile.AddExp(amount, place),
            Uses = [Purpose.LevelUp], Places = [Place.Adventure, Place.Dungeon],
        },
        Candy = new("105", "09000005")
        {
            Type = CurrencyType.candy, Picture = "ui/icon-candy", Lacking = "Halloween/NoCandy",
            Uses = [Purpose.Halloween], Places = [Place.Halloween],
        },
        Ticket = new("106", "09000006")
        {
            Type = CurrencyType.ticket, Picture = "icons/items/6", Lacking = "LuckyWheel/NoTicket",
            Uses = [Purpose.LuckyWheel], Places = [Place.LuckyWheel],
        },
        XmasCandy = new("107", "09000007")
        {
            Type = CurrencyType.xmasCandy, Picture = "icons/items/7", Lacking = "Halloween/NoCandy",
            Uses = [Purpose.Christmas], Places = [Place.Christmas],
        },
        TowerTicket = new("108", "09000008")
        {
            Type = CurrencyType.towerTicket, Picture = "ui/icon-towerticket", Balance = static wallet => ref wallet.towerTicket,
            Refills = new(static wallet => ref wallet.limitTowerTicket, static wallet => ref wallet.ticketRechargeDate,
                static wallet => ref wallet.isTicketRecharging, static info => info.ticketRecoverTime),
            Uses = [Purpose.Tower], Places = [Place.TowerDungeon],
        },
        NormalWish = new("05000003", "05000003")
        {
            Type = CurrencyType.normalWish, Picture = "ui/icon-wish", Balance = static wallet => ref wallet.normalWish,
            Earned = static all => ref all.totalGachaNormalEarn, Spent = static all => ref all.totalGachaNormalSpend,
            Uses = [Purpose.UnlockChest], Places = [Place.Quest, Place.Adventure, Place.IAP],
        },
        LegendWish = new("05000004", "05000004")
        {
            Type = CurrencyType.legendWish, Picture = "ui/icon-legendwish", Balance = static wallet => ref wallet.legendWish,
            Earned = static all => ref all.totalGachaLegendaryEarn, Spent = static all => ref all.totalGachaLegendarySpend,
            Uses = [Purpose.UnlockChest], Places = [Place.Dungeon, Place.Adventure, Place.IAP],
        };

    public static readonly CurrencyKind[] All = [.. typeof(CurrencyKind).GetFields().Select(static field => field.GetValue(null)).OfType<CurrencyKind>()];

    /// <summary>The id by which tables give it.</summary>
    public string Reward => reward;

    /// <summary>The id by which screens and prices know it; unless it is the same, it grants nothing.</summary>
    public string Id => id;

    /// <summary>What prices are paid in; nothing costs honour or experience.</summary>
    public CurrencyType? Type { get; init; }

    public string? Picture { get; init; }

    /// <summary>The text for who has too little of it.</summary>
    public string? Lacking { get; init; }

    /// <summary>What it is good for and where it is found, the most telling first.</summary>
    public Purpose[] Uses { get; init; } = [];
    public Place[] Places { get; init; } = [];

    /// <summary>Its number in the wallet. Without one it lies in the bag, as a stack.</summary>
    public Part<int>? Balance { get; init; }

    /// <summary>Where everything that was ever earned and spent is summed up, if it is.</summary>
    public Total? Earned { get; init; }
    public Total? Spent { get; init; }

    public Refilling? Refills { get; init; }

    /// <summary>For what is neither in the wallet nor in the bag.</summary>
    Func<int>? Read { get; init; }
    Giving? Give { get; init; }

    /// <param name="Limit">Up to here it comes back by itself.</param>
    /// <param name="Since">When the point in progress began, in ticks of local time.</param>
    public sealed record Refilling(Part<int> Limit, Part<long> Since, Part<bool> IsRunning, Func<GameInfo, int> SecondsPerPoint);

    static UserData Profile => DataManager.Instance.userSaveData;
    static PlayerInventory Bag => DataManager.Instance.playerInventory;
    int Number => int.Parse(Id.AsSpan(^2));

    /// <summary>Null for what nobody can be charged in here.</summary>
    public static CurrencyKind? Of(CurrencyType type)
    {
        foreach (var kind in All)
            if (kind.Type == type) return kind;
        return null;
    }

    public static CurrencyKind? ById(string id) => Array.Find(All, kind => kind.Id == id);
    public static CurrencyKind? ByReward(string id) => Array.Find(All, kind => kind.Reward == id);

    /// <summary>What the player has of it.</summary>
    public int Amount =>
        Balance?.Invoke(DataManager.Instance.currency) ?? Read?.Invoke() ?? Bag.FindItem((int)ItemType.Currency, 0, 0, Number)?.amount ?? 0;

    /// <param name="adLocation">The place whose advertisement doubled the amount.</param>
    /// <param name="productId">What was bought in the store.</param>
    public void Add(int amount, Place place, Place adLocation = Place.None, string? productId = null)
    {
        if (Balance != null) CurrencyManager.Instance.Change(this, amount, place, adLocation, productId);
        else if (Give != null) Give(amount, place, adLocation, productId);
        else Bag.Stack((int)ItemType.Currency, 0, 0, Number).Achieve(amount, place, adLocation, productId);
    }

    public void Spend(int amount, Place place)
    {
        if (Balance != null) CurrencyManager.Instance.Change(this, -amount, place);
        else Bag.Stack((int)ItemType.Currency, 0, 0, Number).Spend(amount, place);
    }
}
