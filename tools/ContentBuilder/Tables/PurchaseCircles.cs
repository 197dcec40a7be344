using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Village.Shop;

namespace ContentBuilder.Tables;

/// <summary>
/// Checks that the merchant has a price for every product, and that players cannot make a profit by buying currencies with
/// each other in a circle, such as gems for coins and coins for gems. Each pack counts with all possible bonuses.
/// </summary>
static class PurchaseCircles
{
    const string Shop = "dataShop/";
    const double CardBonus = 1.1;   // the monthly card's bonus for all packs
    const double Doubled = 2;   // packs of gems and coins are doubled once a week

    /// <summary>The currencies of prices, with their ids in rewards.</summary>
    static readonly Dictionary<CurrencyType, string> Currencies =
        CurrencyKind.All.Where(static kind => kind.Type != null).ToDictionary(static kind => kind.Type!.Value, static kind => kind.RewardId);

    /// <summary>Something that players can buy with a currency, and the most that they can get for it.</summary>
    readonly record struct Offer(RowData Row, string PaidIn, double Price, List<(string Id, double Amount)> Gives);

    public static void Run(TableFolder tables, SheetDataManager data)
    {
        var prices = data.Table<MerchantPrices>();
        var merchant = tables.Tab(Shop + "merchant");
        var products = data.Table<IAPPackageDataSO>().products.Select(static product => product.id).ToHashSet();
        foreach (var row in merchant.Rows)
            tables.Require(products.Contains(row["product"]), row, "product", $"IAPPackageDataSO.xml lacks the product \"{row["product"]}\"");
        foreach (var id in products) tables.Require(prices.Of(id) != null, merchant[^1], "product", $"the merchant has no price for \"{id}\"");

        var offers = Offers(tables, prices).ToList();
        foreach (var start in Currencies.Values) CheckCurrency(tables, offers, start);
    }

    /// <summary>
    /// Calculates how much of the start currency each other currency can buy at best, with one more purchase in between per
    /// round. Then reports packs that cost the start currency and return at least their price.
    /// </summary>
    static void CheckCurrency(TableFolder tables, List<Offer> offers, string start)
    {
        var worth = new Dictionary<string, double> { [start] = 1 };
        foreach (var _ in Currencies)
            foreach (var offer in offers.Where(offer => offer.PaidIn != start))
                worth[offer.PaidIn] = Math.Max(worth.GetValueOrDefault(offer.PaidIn), Return(offer));

        foreach (var offer in offers.Where(offer => offer.PaidIn == start))
            tables.Require(Return(offer) < 1, offer.Row, 0, $"players can sell what this gives for {Return(offer):0.00} times its price");

        double Return(Offer offer) => offer.Gives.Sum(line => line.Amount * worth.GetValueOrDefault(line.Id)) / offer.Price;
    }

    static IEnumerable<Offer> Offers(TableFolder tables, MerchantPrices prices)
    {
        foreach (var tab in ShopChecks.PackTabs(tables))
            foreach (var pack in tables.Rows(Shop + tab))
                if (Price(tab, pack, prices) is { } price)
                    yield return new Offer(pack, Currencies[price.Currency], price.Amount,
                        [.. Lines(pack, tab is "gems" or "coins" ? CardBonus * Doubled : CardBonus)]);

        foreach (var (tab, product, days) in new[] { ("sub-weekly", "subpack_weekly_beta_4.99", 7), ("sub-monthly", "subpack_monthly_beta_14.99", 30) })
            if (prices.Of(product) is { } price)
                yield return new Offer(tables.Tab(Shop + tab)[1], Currencies[price.Currency], price.Amount,
                    [.. Lines(tables.Tab(Shop + tab)[1], 1).Select((line, place) => (line.Id, line.Amount * (place == 0 ? 1 : days + 1)))]);

        foreach (var fund in (string[])["fund-1", "fund-2"])
            foreach (var track in (string[])["paid", "VIP"])
            {
                var tiers = tables.Rows(Shop + fund).ToList();
                if (prices.Of(tiers[0][track + " id"]) is { } price)
                    yield return new Offer(tiers[0], Currencies[price.Currency], price.Amount,
                        [.. tiers.Select(tier => tier.Reward(track + " item")).Select(static line => (line.id, (double)line.amount))]);
            }

        var wheel = tables.Tab("dataChallengeDungeon/wheel");
        yield return new Offer(wheel[1], Currencies[CurrencyType.ticket], 1,
            [.. wheel.Rows.Select(static row => (row["item"], row.Dec("chance %") / 100.0 * row.Int("amount")))]);
    }

    /// <summary>What a pack gives, with all amounts multiplied by a factor.</summary>
    static IEnumerable<(string Id, double Amount)> Lines(RowData pack, double factor) => pack.Rewards("item 1").Select(line => (line.id, line.amount * factor));

    /// <summary>The merchant's price, or else the one in the table; null if the pack cannot be bought.</summary>
    static (CurrencyType Currency, int Amount)? Price(string tab, RowData pack, MerchantPrices prices)
    {
        if (prices.Of(pack["id"]) is { } price) return price;
        if (!int.TryParse(pack["price"], out var amount) || amount == 0 || tab == "offer-1") return null;   // free, or earned with gifts
        return (tab switch { "halloween-candy" => CurrencyType.candy, "christmas-candy" => CurrencyType.xmasCandy, _ => CurrencyType.gem }, amount);
    }
}
