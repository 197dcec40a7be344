using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Shop;

/// <summary>All packs that the game sells or gives away.</summary>
public sealed class ShopItemScriptableObject : TableData
{
    /// <summary>The packs of the daily and of the weekly offers.</summary>
    public List<ShopButtonData> hotSaleTabDaily = [], hotSaleTabWeekly = [];

    /// <summary>The weekly and the monthly card, in lists of one.</summary>
    public List<ShopButtonData> subPackWeekly = [], subPackMonthly = [];

    /// <summary>The packs for crafting, enhancing and reforging on the shop's tab for materials.</summary>
    public List<ShopButtonData> materialTabCrafting = [], materialTabEnhance = [], materialRerolls = [];

    /// <summary>The packs that bring the currency after which the list is named, or tickets for the lucky wheel.</summary>
    public List<ShopButtonData> gemTab = [], coinTab = [], enegryTab = [], towerTicketData = [], luckyWheelBundles = [];

    /// <summary>
    /// The first special offer. The price of the second entry is the number of stamps for which players get the offer.
    /// </summary>
    public List<ShopButtonData> firstPurchaseData = [];

    /// <summary>The second and the third special offer, in lists of one.</summary>
    public List<ShopButtonData> secondPurchaseData = [], thirdPurchaseData = [];

    public List<ShopButtonData> halloweenEvent = [];   // three bundles and the pack with the outfits, sold by the store
    public List<ShopButtonData> halloweenShopEvent = [];   // the packs that cost candy
    public List<ShopButtonData> xmasEvent = [];   // three bundles and the pack with the outfits, sold by the store
    public List<ShopButtonData> xmasShopEvent = [];   // the packs that cost candy

    /// <summary>The packs of both growth funds by product id.</summary>
    public Dictionary<string, GrowPackData> growPackDatas = [];

    /// <summary>A pack of a growth fund: its product id, the honour that comes with the purchase, and its rewards.</summary>
    public sealed record GrowPackData(string id, int honorPoint, TierGrowPackData[] data);

    /// <summary>A reward of a growth fund's pack. Its honour and its id are not used: those of the pack count.</summary>
    /// <param name="requiredLevel">The account level from which the reward can be claimed.</param>
    public sealed record TierGrowPackData(int requiredLevel, int honorPoint, string id, RewardInfo reward);

    protected internal override void Read(Spreadsheets sheets)
    {
        GSheetData Tab(string name) => sheets.Tab("dataShop/" + name);

        hotSaleTabDaily = Packs(Tab("hot-daily"), CurrencyType.IAP);
        hotSaleTabWeekly = Packs(Tab("hot-weekly"), CurrencyType.IAP);
        subPackWeekly = [ReadCard(Tab("sub-weekly")[1])];
        subPackMonthly = [ReadCard(Tab("sub-monthly")[1])];
        materialTabCrafting = Packs(Tab("craft-materials"), CurrencyType.gem);
        materialTabEnhance = Packs(Tab("enhance-materials"), CurrencyType.gem);
        gemTab = Packs(Tab("gems"), CurrencyType.IAP);
        coinTab = Packs(Tab("coins"), CurrencyType.IAP);
        if (coinTab.Count > 0) (coinTab[0].price, coinTab[0].currencyType) = (Tab("coins")[1].Int("price"), CurrencyType.gem);
        enegryTab = Packs(Tab("energy"), CurrencyType.gem);
        firstPurchaseData = Packs(Tab("offer-1"), CurrencyType.IAP);
        halloweenEvent = Packs(Tab("halloween-bundles"), CurrencyType.IAP);
        halloweenShopEvent = Packs(Tab("halloween-candy"), CurrencyType.candy);
        materialRerolls = Packs(Tab("reroll-stones"), CurrencyType.IAP);
        luckyWheelBundles = Packs(Tab("wheel-tickets"), CurrencyType.IAP);
        secondPurchaseData = Packs(Tab("offer-2"), CurrencyType.IAP);
        thirdPurchaseData = Packs(Tab("offer-3"), CurrencyType.IAP);
        xmasEvent = Packs(Tab("christmas-bundles"), CurrencyType.IAP);
        xmasShopEvent = Packs(Tab("christmas-candy"), CurrencyType.xmasCandy);
        growPackDatas = [];
        ReadFund(Tab("fund-1"));
        ReadFund(Tab("fund-2"));
        towerTicketData = Packs(Tab("tower-tickets"), CurrencyType.gem);
    }

    /// <summary>Reads a pack from each row.</summary>
    /// <param name="currency">What the packs cost. For IAP, a pack with the price 0 is free.</param>
    public static List<ShopButtonData> Packs(GSheetData tab, CurrencyType currency) => [.. tab.Rows.Select(row =>
    {
        var pack = NewPack(row, currency);
        (pack.id, pack.honor, pack.listItem) = (row["id"], row.Int("honour"), Items(row));
        if (row.Has("limit")) pack.limit = row.Int("limit");
        return pack;
    })];

    /// <summary>
    /// Creates a pack with its price, but without items. Among packs of the store, those with the price 0 are free.
    /// </summary>
    static ShopButtonData NewPack(RowData row, CurrencyType currency)
    {
        if (currency != CurrencyType.IAP) return new ShopButtonData(currency) { price = row.Int("price") };
        return new ShopButtonData(row["price"] == "0" ? CurrencyType.free : CurrencyType.IAP) { price = int.TryParse(row["price"], out var price) ? price : 0 };
    }

    /// <summary>Reads the weekly or the monthly card.</summary>
    static ShopButtonData ReadCard(RowData row) => new(CurrencyType.IAP) { honor = row.Int("honour"), listItem = Items(row), packEffect = row.Int("effect %") };

    static List<ShopButtonData.ItemPack> Items(RowData row) =>
        [.. row.Rewards("item 1").Select(static line => new ShopButtonData.ItemPack(line.id, line.amount))];

    /// <summary>
    /// Reads the three packs of a growth fund: a row per level, the first one also with ids and honour of the packs.
    /// </summary>
    void ReadFund(GSheetData tab)
    {
        foreach (var track in (string[])["free", "paid", "VIP"])
        {
            var (id, honour) = (tab[1][track + " id"], track + " honour");
            var tiers = tab.Rows.Select(row => new TierGrowPackData(row.Int("account level"), row.Int(honour, whenBlank: 0), id, row.Reward(track + " item")));
            growPackDatas.Add(id, new GrowPackData(id, tab[1].Int(honour, whenBlank: 0), [.. tiers]));
        }
    }
}
