using Game.Core.Data;

namespace Game.Core.Services;

/// <summary>Sells products by their ids. <see cref="Store.Current"/> is the one in use: by default the <see cref="Merchant"/>.</summary>
public interface IStore
{
    /// <summary>Null for a product that the store does not sell.</summary>
    StorePrice? PriceOf(string productId);

    /// <summary>Charges the price, or charges nothing and returns the reason.</summary>
    Task<PurchaseResult> Buy(string productId);
}

/// <summary>What a product costs.</summary>
/// <param name="Text">The price as the player reads it.</param>
/// <param name="Currency"><see cref="CurrencyType.IAP"/> is real money; its amount is not known.</param>
public readonly record struct StorePrice(string Text, CurrencyType Currency = CurrencyType.IAP, int Amount = 0);

public enum StoreRefusal { None, NotSold, BalanceTooLow, Cancelled, NotReached }

/// <param name="Receipt">The unique id of the purchase; null if nothing was bought.</param>
public readonly record struct PurchaseResult(string? Receipt, StoreRefusal Refusal = StoreRefusal.None);
