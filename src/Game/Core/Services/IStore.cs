using Game.Core.Data;

namespace Game.Core.Services;

/// <summary>
/// Sells products by their ids. <c>Store.Current</c> is the one in use: by default the <see cref="Merchant"/>.
/// </summary>
public interface IStore
{
    /// <summary>The price of a product. Null if the store does not sell it.</summary>
    StorePrice? PriceOf(string productId);

    /// <summary>Charges the price, or charges nothing and returns the reason. The caller grants what was bought.</summary>
    Task<PurchaseResult> Buy(string productId);
}

/// <summary>What a product costs.</summary>
/// <param name="Text">The price as the player reads it.</param>
/// <param name="Currency"><see cref="CurrencyType.IAP"/> is real money; its amount is not known.</param>
public readonly record struct StorePrice(string Text, CurrencyType Currency = CurrencyType.IAP, int Amount = 0);

/// <summary>Why a purchase has failed. NotReached: the store did not answer.</summary>
public enum StoreRefusal { None, NotSold, BalanceTooLow, Cancelled, NotReached }

/// <summary>The result of a purchase.</summary>
/// <param name="Receipt">The unique id of the purchase; null if nothing was bought.</param>
public readonly record struct PurchaseResult(string? Receipt, StoreRefusal Refusal = StoreRefusal.None);
