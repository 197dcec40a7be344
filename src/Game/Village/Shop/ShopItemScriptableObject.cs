using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Shop;

/// <summary>Everything that the game sells or gives away, by the tabs of the shop.</summary>
public sealed class ShopItemScriptableObject : TableData
{
    public List<ShopButtonData> hotSaleTabDaily = [], hotSaleTabWeekly = [];
    public List<ShopButtonData> subPackWeekly = [], subPackMonthly = [];
    public List<ShopButtonData> materialTabCrafting = [], materialTabEnhance = [], materialRerolls = [];
    public List<ShopButtonData> gemTab = [], coinTab = [], enegryTab = [], towerTicketData = [], luckyWheelBundles = [];
    public List<ShopButtonData> firstPurchaseData = [], secondPurchaseData = [], thirdPurchaseData = [];
    public List<ShopButtonData> halloweenEvent = [], halloweenShopEvent = [], xmasEvent = [], xmasShopEvent = [];

    /// <summary>The growth funds by product id.</summary>
    public Dictionary<string, GrowPackData> growPackDatas = [];

    public sealed record GrowPackData(string id, int honorPoint, TierGrowPackData[] data);

    /// <param name="requiredLevel">The account level that opens the tier.</param>
    public sealed record TierGrowPackData(int requiredLevel, int honorPoint, string id, RewardInfo reward);

    protected internal override void Read(Spreadsheets sheets)
    {
        GSheetData Tab(string name) => sheets.Tab("dataShop/" + name);

        hotSaleTabDaily = ApplyPerTab(Tab("hot-daily"), CurrencyType.IAP);
        hotSaleTabWeekly = ApplyPerTab(Tab("hot-weekly"), CurrencyType.IAP);
        subPackWeekly = [ApplySubPack(Tab("sub-weekly"), items: 3)];
        subPackMonthly = [ApplySubPack(Tab("sub-monthly"), items: 2)];
        materialTabCrafting = ApplyPerTab(Tab("craft-materials"), CurrencyType.gem);
        materialTabEnhance = ApplyPerTab(Tab("enhance-materials"), CurrencyType.gem);
        gemTab = ApplyPerTab(Tab("gems"), CurrencyType.IAP);
        coinTab = ApplyPerTab(Tab("coins"), CurrencyType.IAP);
        if (coinTab.Count > 0) (coinTab[0].price, coinTab[0].currencyType) = (Tab("coins")[1].Int(1), CurrencyType.gem);
        enegryTab = ApplyPerTab(Tab("energy"), CurrencyType.gem);
        firstPurchaseData = ApplyPerTab(Tab("offer-1"), CurrencyType.IAP);
        halloweenEvent = ApplyPerTab(Tab("halloween-bundles"), CurrencyType.IAP);
        halloweenShopEvent = ApplyPerTab(Tab("halloween-candy"), CurrencyType.candy);
        materialRerolls = ApplyPerTab(Tab("reroll-stones"), CurrencyType.IAP);
        luckyWheelBundles = ApplyPerTab(Tab("wheel-tickets"), CurrencyType.IAP);
        secondPurchaseData = ApplyPerTab(Tab("offer-2"), CurrencyType.IAP);
        thirdPurchaseData = ApplyPerTab(Tab("offer-3"), CurrencyType.IAP);
        xmasEvent = ApplyPerTab(Tab("christmas-bundles"), CurrencyType.IAP);
        xmasShopEvent = ApplyPerTab(Tab("christmas-candy"), CurrencyType.xmasCandy);
        growPackDatas = [];
        SetUpGrowPack(Tab("fund-1"));
        SetUpGrowPack(Tab("fund-2"));
        towerTicketData = ApplyPerTab(Tab("tower-tickets"), CurrencyType.gem);
    }

    /// <summary>Two rows per pack: what it is and holds, then the amounts below the items.</summary>
    public static List<ShopButtonData> ApplyPerTab(GSheetData rows, CurrencyType currency)
    {
        var packs = new List<ShopButtonData>();
        var limited = rows.Has("Limit");
        for (var i = 1; i < rows.Count && !rows[i].IsBlank(0); i += 2)
        {
            var row = rows[i];
            if (i + 1 == rows.Count) throw row.Fault(0, "the row with the pack's amounts is missing");

            var pack = Priced(row, currency);
            pack.id = row[0];
            pack.honor = row.Int(2);
            if (limited) pack.limit = row.Int(row.Count - 1);
            var end = limited ? row.Count - 1 : row.Count;
            for (var column = 3; column < end && !row.IsBlank(column); column++)
                pack.listItem.Add(new ShopButtonData.ItemPack(row[column], rows[i + 1].Int(column)));
            packs.Add(pack);
        }
        return packs;
    }

    /// <summary>Where the store sets the prices, 0 makes a pack free and anything else is only a note.</summary>
    static ShopButtonData Priced(RowData row, CurrencyType currency)
    {
        if (currency != CurrencyType.IAP) return new ShopButtonData(currency) { price = row.Int(1) };
        return new ShopButtonData(row[1] == "0" ? CurrencyType.free : CurrencyType.IAP) { price = int.TryParse(row[1], out var price) ? price : 0 };
    }

    static ShopButtonData ApplySubPack(GSheetData rows, int items) => new(CurrencyType.IAP)
    {
        honor = rows[1].Int(2),
        listItem = [.. Enumerable.Range(3, items).Select(column => new ShopButtonData.ItemPack(rows[1][column], rows[2].Int(column)))],
        packEffect = rows[1].Int(6),
    };

    /// <summary>One row per tier; each product has four columns, and its id and honour stand in the first tier.</summary>
    void SetUpGrowPack(GSheetData rows)
    {
        for (var column = 1; column + 3 < rows[0].Count; column += 4)
        {
            var id = rows[1][column];
            var tiers = rows.Rows.Select(row => new TierGrowPackData(row.Int(0), row.Int(column + 1, whenBlank: 0), id, row.Reward(column + 2)));
            growPackDatas.Add(id, new GrowPackData(id, rows[1].Int(column + 1, whenBlank: 0), [.. tiers]));
        }
    }
}
