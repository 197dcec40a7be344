using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Village.Shop;

namespace ContentBuilder.Tables;

/// <summary>
/// The merchant sells every product of the store, and nobody gains anything by buying in a circle: gems for coins, coins
/// for gems, and whatever else buys something. Each pack counts with the most that it can ever bring.
/// </summary>
static class PurchaseCircles
{
    const string Shop = "dataShop";
    const double Card = 1.1;      // the monthly card raises every pack
    const double Doubled = 2;     // gem and coin packs, once a week
    const int Merchant = 22, Gems = 6, Coins = 7, WeekCard = 2, MonthCard = 3;

    /// <summary>What can be paid with, by the ids that rewards have.</summary>
    static readonly Dictionary<CurrencyType, string> Purse =
        CurrencyKind.All.Where(static kind => kind.Type != null).ToDictionary(static kind => kind.Type!.Value, static kind => kind.Reward);

    readonly record struct Offer(RowData Row, string PaidIn, double Price, List<(string Id, double Amount)> Gives);

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var prices = data.Table<MerchantPrices>();
        var rows = tables.Rows(Shop, Merchant);
        var products = data.Table<IAPPackageDataSO>().products.Select(static product => product.id).ToHashSet();
        foreach (var row in rows.Skip(1)) tables.Require(products.Contains(row[0]), row, 0, $"IAPPackageDataSO.xml lacks the product \"{row[0]}\"");
        foreach (var id in products) tables.Require(prices.Of(id) != null, rows[^1], 0, $"the merchant has no price for \"{id}\"");

        var offers = Offers(tables, prices).ToList();
        foreach (var start in Purse.Values) Walk(tables, offers, start);
    }

    /// <summary>
    /// Finds the most of a currency that one piece of any other can be turned into, longer ways from round to round. If a
    /// pack that is paid in the currency itself then returns its price, the circle is closed.
    /// </summary>
    static void Walk(TableFolder tables, List<Offer> offers, string start)
    {
        var worth = new Dictionary<string, double> { [start] = 1 };
        foreach (var _ in Purse)
            foreach (var offer in offers.Where(offer => offer.PaidIn != start))
                worth[offer.PaidIn] = Math.Max(worth.GetValueOrDefault(offer.PaidIn), Return(offer));

        foreach (var offer in offers.Where(offer => offer.PaidIn == start))
            tables.Require(Return(offer) < 1, offer.Row, 0, $"whoever buys on from here gets his price back: {Return(offer):0.00} of it");

        double Return(Offer offer) => offer.Gives.Sum(line => line.Amount * worth.GetValueOrDefault(line.Id)) / offer.Price;
    }

    static IEnumerable<Offer> Offers(TableFolder tables, MerchantPrices prices)
    {
        foreach (var tab in ShopChecks.PackTabs)
        {
            var rows = tables.Rows(Shop, tab);
            var more = tab is Gems or Coins ? Card * Doubled : Card;
            for (var i = 1; i + 1 < rows.Count; i += 2)
                if (Price(tab, rows[i], prices) is { } price)
                    yield return new Offer(rows[i], Purse[price.Currency], price.Amount, [.. RewardCells.Pack(rows, i).Select(line => (line.Id, line.Amount * more))]);
        }

        foreach (var (tab, product, days) in new[] { (WeekCard, "subpack_weekly_beta_4.99", 7), (MonthCard, "subpack_monthly_beta_14.99", 30) })
            if (prices.Of(product) is { } price)
                yield return new Offer(tables.Rows(Shop, tab)[1], Purse[price.Currency], price.Amount,
                    [.. RewardCells.Pack(tables.Rows(Shop, tab), 1, isCard: true).Select((line, place) => (line.Id, (double)line.Amount * (place == 0 ? 1 : days + 1)))]);

        for (var tab = 19; tab <= 20; tab++)
            for (var column = 5; column <= 9; column += 4)
            {
                var tiers = tables.Rows(Shop, tab).Skip(1).ToList();
                if (prices.Of(tiers[0][column]) is { } price)
                    yield return new Offer(tiers[0], Purse[price.Currency], price.Amount, [.. tiers.Select(tier => (tier[column + 2], (double)tier.Int(column + 3)))]);
            }

        var wheel = tables.Tab("dataChallengeDungeon/wheel");
        yield return new Offer(wheel[1], Purse[CurrencyType.ticket], 1, [.. wheel.Rows.Select(static row => (row["item"], row.Dec("chance %") / 100.0 * row.Int("amount")))]);
    }

    static (CurrencyType Currency, int Amount)? Price(int tab, RowData pack, MerchantPrices prices)
    {
        if (prices.Of(pack[0]) is { } price) return price;
        if (!int.TryParse(pack[1], out var amount) || amount == 0 || tab == 9) return null;   // free, or earned with gifts
        return (tab switch { 12 => CurrencyType.candy, 18 => CurrencyType.xmasCandy, _ => CurrencyType.gem }, amount);
    }
}
