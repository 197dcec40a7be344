using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Services;

/// <summary>The village's own merchant: he takes what hunters earn, never money.</summary>
public sealed class Merchant : IStore
{
    static MerchantPrices Prices => SheetDataManager.Instance.Table<MerchantPrices>();

    public StorePrice? PriceOf(string productId) => Prices.Of(productId) is { } price
        ? new StorePrice(GameUtility.Amount(price.Amount), price.Currency, price.Amount)
        : null;

    public Task<StoreAnswer> Buy(string productId) => Task.FromResult(
        Prices.Of(productId) is not { } price ? new StoreAnswer(null, StoreRefusal.NotSold)
        : !PurchaseHandler.Purchase(price.Amount, price.Currency, Place.IAP) ? new StoreAnswer(null, StoreRefusal.TooExpensive)
        : new StoreAnswer(Guid.NewGuid().ToString()));
}

/// <summary>What the merchant asks for each product.</summary>
public sealed class MerchantPrices : TableData
{
    public const string Tab = "dataShop/merchant";

    readonly Dictionary<string, (CurrencyType Currency, int Amount)> prices = [];

    public (CurrencyType Currency, int Amount)? Of(string productId) => prices.TryGetValue(productId, out var price) ? price : null;

    public void Set(string productId, CurrencyType currency, int amount) => prices[productId] = (currency, amount);

    protected internal override void Read(Spreadsheets sheets)
    {
        prices.Clear();
        foreach (var row in sheets.Rows(Tab))
        {
            if (prices.ContainsKey(row[0])) throw row.Fault(0, $"\"{row[0]}\" stands here twice");
            if (!Enum.TryParse<CurrencyType>(row[1], out var currency) || currency is not (CurrencyType.coin or CurrencyType.gem))
                throw row.Fault(1, "the merchant takes coin or gem");
            Set(row[0], currency, row.Int(2) >= 1 ? row.Int(2) : throw row.Fault(2, "this costs 1 or more"));
        }
    }
}
