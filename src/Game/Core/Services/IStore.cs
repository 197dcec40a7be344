using Game.Core.Data;

namespace Game.Core.Services;

/// <summary>Sells products by their ids. A real store is put in the merchant's place through <see cref="Store.Current"/>.</summary>
public interface IStore
{
    /// <summary>Null for a product that it does not sell.</summary>
    StorePrice? PriceOf(string productId);

    /// <summary>Takes the price, or says why not; nothing is taken then.</summary>
    Task<StoreAnswer> Buy(string productId);
}

/// <summary>What a product costs.</summary>
/// <param name="Text">As players read it.</param>
/// <param name="Currency">What it is paid in; <see cref="CurrencyType.IAP"/> for money, which no amount is known of.</param>
public readonly record struct StorePrice(string Text, CurrencyType Currency = CurrencyType.IAP, int Amount = 0);

public enum StoreRefusal { None, NotSold, TooExpensive, Cancelled, NotReached }

/// <param name="Receipt">The number of this one purchase; null if nothing was bought.</param>
public readonly record struct StoreAnswer(string? Receipt, StoreRefusal Refusal = StoreRefusal.None);
