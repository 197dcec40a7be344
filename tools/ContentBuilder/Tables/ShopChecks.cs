using Game.Core.Data;
using Game.Core.Registry;
using Game.Village.Shop;

namespace ContentBuilder.Tables;

/// <summary>Packs, their prices and product ids.</summary>
static class ShopChecks
{
    const string Sheet = "dataShop";
    const int HotDaily = 0, HotWeekly = 1, Gems = 6, Coins = 7, RerollStones = 13;

    /// <summary>The tabs that list packs.</summary>
    public static readonly int[] PackTabs = [HotDaily, HotWeekly, 4, 5, Gems, Coins, 8, 9, 11, 12, RerollStones, 14, 15, 16, 17, 18, 21];

    static readonly Dictionary<int, int> Counts = new()
    {
        [HotDaily] = 4, [HotWeekly] = 4, [Gems] = 5, [Coins] = 5, [9] = 2, [11] = 4, [17] = 4, [RerollStones] = 2, [14] = 3, [15] = 1, [16] = 1,
    };

    static readonly int[] StoreTabs = [HotDaily, HotWeekly, Gems, Coins, 9, 11, RerollStones, 14, 15, 16, 17];
    static readonly int[] LimitTabs = [11, 12, 17, 18];

    /// <summary>Products that the game's code asks for by name.</summary>
    static readonly string[] Named =
    [
        "first_purchase_0.99", "repeat_purchase_1", "repeat_purchase_2", "halloween_bundle_skin", "christmas_bundle_skin",
        "subpack_weekly_beta_4.99", "subpack_monthly_beta_14.99", "battle_pass_14.99", "battle_pass_24.99", "battle_pass_free_quests",
        "growth_fund_1", "growth_fund_1_vip", "growth_fund_2", "growth_fund_2_vip",
    ];

    public static bool IsLimited(List<RowData> rows) => rows[0][^1] == "Limit";

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var products = data.Table<IAPPackageDataSO>().products.Select(static product => product.id).ToHashSet();
        var last = tables.Rows(Sheet, 0)[^1];
        foreach (var id in Named) tables.Require(products.Contains(id), last, 0, $"IAPPackageDataSO.xml lacks the product \"{id}\"");

        var known = new HashSet<string>();
        foreach (var tab in PackTabs)
        {
            var rows = tables.Rows(Sheet, tab);
            var packs = rows.Where(static row => row.Number % 2 == 1 && !row.IsBlank(0)).ToList();
            tables.Require(!Counts.TryGetValue(tab, out var count) || packs.Count == count, rows[^1], 0, $"this tab has {packs.Count} packs, not {count}");
            tables.Require(LimitTabs.Contains(tab) == IsLimited(rows), rows[0], rows[0].Count - 1, "event tabs, and only they, end with the column Limit");
            foreach (var pack in packs) CheckPack(tables, tab, pack, products, known);
        }
        tables.Require(tables.Rows(Sheet, HotDaily)[1][1] == "0", tables.Rows(Sheet, HotDaily)[1], 1, "the first daily offer is free: 0");
        tables.Require(tables.Rows(Sheet, RerollStones)[1][1] == "0", tables.Rows(Sheet, RerollStones)[1], 1, "the first stone is free: 0");
        for (var tab = 19; tab <= 20; tab++) CheckFund(tables, tab);
    }

    /// <summary>Parts of ids by which the event windows tell ordinary from precious offers.</summary>
    static readonly Dictionary<int, string> EventIds = new() { [12] = "halloween_candy_", [18] = "xmas_candy_" };

    static void CheckPack(TableFolder tables, int tab, RowData pack, HashSet<string> products, HashSet<string> known)
    {
        tables.Require(known.Add(pack[0]), pack, 0, $"there is another pack \"{pack[0]}\"");
        tables.Require(!pack.IsBlank(3), pack, 3, "the pack is empty");
        tables.Require(!LimitTabs.Contains(tab) || pack.IsBlank(pack.Count - 2), pack, pack.Count - 2, "the column before Limit stays blank");
        tables.Require(tab != Gems || pack[1] != "0", pack, 1, "gems are never free");

        tables.Require(!EventIds.TryGetValue(tab, out var name) || pack[0].Contains(name + "0") || pack[0].Contains(name + "1"), pack, 0, $"the id names its kind: {name}0 or {name}1");

        var isStorePrice = StoreTabs.Contains(tab) && pack[1].Contains('.');
        tables.Require(!isStorePrice || products.Contains(pack[0]), pack, 0, $"IAPPackageDataSO.xml lacks the product \"{pack[0]}\"");
        tables.Require(StoreTabs.Contains(tab) || pack.Int(1) >= 1, pack, 1, "this costs 1 or more");
    }

    static void CheckFund(TableFolder tables, int tab)
    {
        const int Tiers = 11, Columns = 13;

        var rows = tables.Rows(Sheet, tab);
        var name = $"growth_fund_{tab - 18}";
        tables.RequireRows(Sheet, tab, Tiers + 1);
        tables.Require(rows[0].Count == Columns, rows[0], 0, $"the tab has {Columns} columns");
        foreach (var (track, id) in new[] { $"{name}_free", name, $"{name}_vip" }.Index())
            tables.Require(rows[1][4 * track + 1] == id, rows[1], 4 * track + 1, $"this is \"{id}\"");
        foreach (var row in rows.Skip(2)) tables.Require(row.Int(0) > rows[row.Number - 1].Int(0), row, 0, "account levels rise");
    }
}
