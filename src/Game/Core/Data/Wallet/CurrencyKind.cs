using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Core.Data.Wallet;

/// <summary>
/// Everything about a currency: how it is shown, stored, given and spent. A new currency needs a name in
/// <see cref="CurrencyType"/>, an entry below and two rows in the item dictionary.
/// </summary>
public sealed class CurrencyKind(string reward, string id)
{
    /// <summary>Returns a reference to a field of the wallet.</summary>
    public delegate ref T WalletField<T>(Currency wallet);

    /// <summary>Returns a reference to a saved sum or counter.</summary>
    public delegate ref int TotalField(UserProgressSaveData totals);

    /// <summary>Gives the player an amount. The parameters are those of <see cref="Add"/>.</summary>
    public delegate void Grant(int amount, Place place, Place adLocation, string? productId);

    /// <summary>A currency. Ticket is for the lucky wheel; Candy and XmasCandy are for the shops of the holidays.</summary>
    public static readonly CurrencyKind
        Coin = new("100", "09000000")
        {
            Type = CurrencyType.coin, Picture = "ui/icon-coin", NotEnoughText = "BlackSmith/NotEnoughCoin",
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
            Type = CurrencyType.energy, Picture = "ui/icon-energy", NotEnoughText = "Common/NoEnergy",
            Balance = static wallet => ref wallet.energy, Earned = static all => ref all.totalEnergyAchieve, Spent = static all => ref all.totalEnergySpend,
            Refills = new(static wallet => ref wallet.limitEnergy, static wallet => ref wallet.rechargeDate,
                static wallet => ref wallet.isRecharging, static info => info.energyRecoverTime),
            Uses = [Purpose.Play], Places = [Place.IAP, Place.EnergyShop],
        },
        Honour = new("103", "09000003")
        {
            Read = static () => Profile.honorPoint, GiveAmount = static (amount, place, _, productId) => Profile.AddHonorPoint(amount, place, productId),
            Uses = [Purpose.RankUp], Places = [Place.Quest, Place.IAP],
        },
        Experience = new("104", "09000004")
        {
            Read = static () => Profile.exp, GiveAmount = static (amount, place, _, _) => Profile.AddExp(amount, place),
            Uses = [Purpose.LevelUp], Places = [Place.Adventure, Place.Dungeon],
        },
        Candy = new("105", "09000005")
        {
            Type = CurrencyType.candy, Picture = "ui/icon-candy", NotEnoughText = "Halloween/NoCandy",
            Uses = [Purpose.Halloween], Places = [Place.Halloween],
        },
        Ticket = new("106", "09000006")
        {
            Type = CurrencyType.ticket, Picture = "icons/items/6", NotEnoughText = "LuckyWheel/NoTicket",
            Uses = [Purpose.LuckyWheel], Places = [Place.LuckyWheel],
        },
        XmasCandy = new("107", "09000007")
        {
            Type = CurrencyType.xmasCandy, Picture = "icons/items/7", NotEnoughText = "Halloween/NoCandy",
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

    /// <summary>The currency's id in rewards.</summary>
    public string RewardId => reward;

    /// <summary>
    /// The currency's item id on screens and in prices. As a reward it grants nothing, unless it equals
    /// <see cref="RewardId"/>.
    /// </summary>
    public string Id => id;

    /// <summary>The currency's name in prices. Null for honour and experience, since no price is paid in them.</summary>
    public CurrencyType? Type { get; init; }

    public string? Picture { get; init; }

    /// <summary>The text key of the message for players who have too little. Null: a panel shows where to find more.</summary>
    public string? NotEnoughText { get; init; }

    /// <summary>What the currency can be used for, the most important first.</summary>
    public Purpose[] Uses { get; init; } = [];

    /// <summary>Where the currency is found, the most important place first.</summary>
    public Place[] Places { get; init; } = [];

    /// <summary>
    /// The balance in the wallet. Null if the currency is kept elsewhere: as an item in the inventory, or see
    /// <see cref="Read"/>.
    /// </summary>
    public WalletField<int>? Balance { get; init; }

    /// <summary>The saved sum of everything ever earned; null if it is not counted.</summary>
    public TotalField? Earned { get; init; }

    /// <summary>The saved sum of everything ever spent; null if it is not counted.</summary>
    public TotalField? Spent { get; init; }

    /// <summary>How the balance refills over time; null if it does not.</summary>
    public Refilling? Refills { get; init; }

    /// <summary>Returns the amount of honour or experience, which are neither in the wallet nor in the inventory.</summary>
    Func<int>? Read { get; init; }

    /// <summary>Adds honour or experience; null for other currencies.</summary>
    Grant? GiveAmount { get; init; }

    /// <summary>How a balance refills over time.</summary>
    /// <param name="Limit">The balance refills by itself up to this number.</param>
    /// <param name="Since">When the refill of the next point began, in ticks of local time.</param>
    public sealed record Refilling(WalletField<int> Limit, WalletField<long> Since, WalletField<bool> IsRunning, Func<GameInfo, int> SecondsPerPoint);

    static UserData Profile => DataManager.Instance.userSaveData;
    static PlayerInventory Inventory => DataManager.Instance.playerInventory;

    /// <summary>The last two digits of the item id.</summary>
    int Number => int.Parse(Id.AsSpan(^2));

    /// <summary>The currency of a price. Null for free offers and real money.</summary>
    public static CurrencyKind? Of(CurrencyType type)
    {
        foreach (var kind in All)
            if (kind.Type == type) return kind;
        return null;
    }

    public static CurrencyKind? ById(string id) => Array.Find(All, kind => kind.Id == id);
    public static CurrencyKind? ByRewardId(string id) => Array.Find(All, kind => kind.RewardId == id);

    /// <summary>How much the player has.</summary>
    public int Amount =>
        Balance?.Invoke(DataManager.Instance.currency) ?? Read?.Invoke() ?? Inventory.FindItem((int)ItemType.Currency, 0, 0, Number)?.amount ?? 0;

    /// <summary>Gives the player an amount, wherever the currency is kept.</summary>
    /// <param name="adLocation">Where the player has watched an advertisement for the amount; None without one.</param>
    /// <param name="productId">The product, if the amount was bought in the store.</param>
    public void Add(int amount, Place place, Place adLocation = Place.None, string? productId = null)
    {
        if (Balance != null) CurrencyManager.Instance.Change(this, amount, place, adLocation, productId);
        else if (GiveAmount != null) GiveAmount(amount, place, adLocation, productId);
        else Inventory.GetOrAddStack((int)ItemType.Currency, 0, 0, Number).Achieve(amount, place, adLocation, productId);
    }

    /// <summary>Subtracts an amount without checking whether the player has it: see <see cref="PurchaseHandler"/>.</summary>
    public void Spend(int amount, Place place)
    {
        if (Balance != null) CurrencyManager.Instance.Change(this, -amount, place);
        else Inventory.GetOrAddStack((int)ItemType.Currency, 0, 0, Number).Spend(amount, place);
    }
}
