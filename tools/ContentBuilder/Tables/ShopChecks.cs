using Game.Core.Data;
using Game.Core.Registry;
using Game.Village.Shop;

namespace ContentBuilder.Tables;

/// <summary>Checks the shop's packs, their prices and product ids.</summary>
static class ShopChecks
{
    const string Sheet = "dataShop/";

    /// <summary>The tabs without packs.</summary>
    static readonly string[] OtherTabs = ["sub-weekly", "sub-monthly", "fund-1", "fund-2", "merchant"];

    /// <summary>The number of packs in tabs that need a certain one.</summary>
    static readonly Dictionary<string, int> PackCounts = new()
    {
        ["hot-daily"] = 4, ["hot-weekly"] = 4, ["gems"] = 5, ["coins"] = 5, ["offer-1"] = 2, ["offer-2"] = 1, ["offer-3"] = 1,
        ["halloween-bundles"] = 4, ["christmas-bundles"] = 4, ["reroll-stones"] = 2, ["wheel-tickets"] = 3,
    };

    /// <summary>Tabs whose packs can be products of the store; the others only sell for game currencies.</summary>
    static readonly string[] StoreTabs =
    [
        "hot-daily", "hot-weekly", "gems", "coins", "offer-1", "offer-2", "offer-3",
        "halloween-bundles", "christmas-bundles", "reroll-stones", "wheel-tickets",
    ];

    /// <summary>Tabs whose packs can only be bought a limited number of times.</summary>
    static readonly string[] LimitTabs = ["halloween-bundles", "halloween-candy", "christmas-bundles", "christmas-candy"];

    /// <summary>Products whose ids are used in the game's code.</summary>
    static readonly string[] CodeProducts =
    [
        "first_purchase_0.99", "repeat_purchase_1", "repeat_purchase_2", "halloween_bundle_skin", "christmas_bundle_skin",
        "subpack_weekly_beta_4.99", "subpack_monthly_beta_14.99", "battle_pass_14.99", "battle_pass_24.99", "battle_pass_free_quests",
        "growth_fund_1", "growth_fund_1_vip", "growth_fund_2", "growth_fund_2_vip",
    ];

    /// <summary>The names of all tabs with packs.</summary>
    public static IEnumerable<string> PackTabs(TableFolder tables) => tables.Sheets["dataShop"].Select(static tab => tab.Name).Except(OtherTabs);

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var products = data.Table<IAPPackageDataSO>().products.Select(static product => product.id).ToHashSet();
        foreach (var id in CodeProducts)
            tables.Require(products.Contains(id), tables.Tab(Sheet + "merchant")[^1], "product", $"IAPPackageDataSO.xml lacks the product \"{id}\"");

        var known = new HashSet<string>();
        foreach (var (name, count) in PackCounts) tables.RequireRows(Sheet + name, count);
        foreach (var name in PackTabs(tables))
        {
            var tab = tables.Tab(Sheet + name);
            tables.Require(LimitTabs.Contains(name) == tab.Has("limit"), tab[0], 0, "event tabs, and only they, must have the column \"limit\"");
            foreach (var pack in tab.Rows) CheckPack(tables, name, pack, products, known);
        }
        foreach (var free in (string[])["hot-daily", "reroll-stones"])
            tables.Require(tables.Tab(Sheet + free)[1]["price"] == "0", tables.Tab(Sheet + free)[1], "price", "must be 0 in the first row");
        CheckFund(tables, "fund-1", "growth_fund_1");
        CheckFund(tables, "fund-2", "growth_fund_2");
    }

    /// <summary>Parts of the ids by which the event screens distinguish normal from special offers.</summary>
    static readonly Dictionary<string, string> EventIds = new() { ["halloween-candy"] = "halloween_candy_", ["christmas-candy"] = "xmas_candy_" };

    static void CheckPack(TableFolder tables, string tab, RowData pack, HashSet<string> products, HashSet<string> earlierIds)
    {
        var (id, price) = (pack["id"], pack["price"]);
        tables.Require(earlierIds.Add(id), pack, "id", $"another pack also has the id \"{id}\"");
        tables.Require(!pack.IsBlank("item 1"), pack, "item 1", "the pack is empty");
        tables.Require(tab != "gems" || price != "0", pack, "price", "must not be 0");
        tables.Require(!EventIds.TryGetValue(tab, out var name) || id.Contains(name + "0") || id.Contains(name + "1"), pack, "id",
            $"the id must contain {name}0 or {name}1");

        var isStorePrice = StoreTabs.Contains(tab) && price.Contains('.');
        tables.Require(!isStorePrice || products.Contains(id), pack, "id", $"IAPPackageDataSO.xml lacks the product \"{id}\"");
        tables.Require(StoreTabs.Contains(tab) || pack.Int("price") >= 1, pack, "price", "must be 1 or more");
    }

    /// <summary>A growth fund has 11 tiers with rising account levels, and three tracks whose ids derive from the product's.</summary>
    static void CheckFund(TableFolder tables, string tab, string product)
    {
        const int Tiers = 11;

        tables.RequireRows(Sheet + tab, Tiers);
        var rows = tables.Tab(Sheet + tab);
        foreach (var (track, id) in new[] { ("free id", product + "_free"), ("paid id", product), ("VIP id", product + "_vip") })
            tables.Require(rows[1][track] == id, rows[1], track, $"must be \"{id}\"");
        foreach (var row in rows.Rows.Skip(1))
            tables.Require(row.Int("account level") > rows[row.Number - 1].Int("account level"), row, "account level", "must be higher than in the row before");
    }
}
