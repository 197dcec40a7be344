using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Services;

/// <summary>The default store. It sells for coins and gems, not for real money.</summary>
public sealed class Merchant : IStore
{
    static MerchantPrices Prices => SheetDataManager.Instance.Table<MerchantPrices>();

    public StorePrice? PriceOf(string productId) => Prices.Of(productId) is { } price
        ? new StorePrice(GameUtility.Amount(price.Amount), price.Currency, price.Amount)
        : null;

    /// <summary>Charges coins or gems at once, without asking the player.</summary>
    public Task<PurchaseResult> Buy(string productId) => Task.FromResult(
        Prices.Of(productId) is not { } price ? new PurchaseResult(null, StoreRefusal.NotSold)
        : !PurchaseHandler.Purchase(price.Amount, price.Currency, Place.IAP) ? new PurchaseResult(null, StoreRefusal.BalanceTooLow)
        : new PurchaseResult(Guid.NewGuid().ToString()));
}

/// <summary>The merchant's prices by product.</summary>
public sealed class MerchantPrices : TableData
{
    readonly Dictionary<string, (CurrencyType Currency, int Amount)> prices = [];

    /// <summary>The price of a product; null if the merchant does not sell it.</summary>
    public (CurrencyType Currency, int Amount)? Of(string productId) => prices.TryGetValue(productId, out var price) ? price : null;

    public void Set(string productId, CurrencyType currency, int amount) => prices[productId] = (currency, amount);

    protected internal override void Read(Spreadsheets sheets)
    {
        prices.Clear();
        foreach (var row in sheets.Rows("dataShop/merchant"))
        {
            if (prices.ContainsKey(row["product"])) throw row.Fault("product", $"\"{row["product"]}\" appears twice");
            if (!Enum.TryParse<CurrencyType>(row["paid in"], out var currency) || currency is not (CurrencyType.coin or CurrencyType.gem))
                throw row.Fault("paid in", "must be coin or gem");
            Set(row["product"], currency, row.Int("price") >= 1 ? row.Int("price") : throw row.Fault("price", "must be 1 or more"));
        }
    }
}
