using Engine;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Popups;

namespace Game.Shell.Services;

/// <summary>
/// Sells products: <c>Store.Buy(productId, this)</c>. Price, goods and receipt change in the same frame and are saved
/// together, so the player cannot lose money or goods if the game is closed in between.
/// </summary>
public static class Store
{
    static bool isBuying;

    /// <summary>The store that sells the products. A platform can replace it.</summary>
    public static IStore Current { get; set; } = new Merchant();

    /// <summary>Raised when a product has been granted, with its id and its receipt.</summary>
    public static event Action<string, string>? onPurchased;

    /// <summary>The price of a product; null if it is not sold.</summary>
    public static StorePrice? PriceOf(string productId) => Current.PriceOf(productId);

    /// <summary>Buys a product, which the buyer grants once it is paid. Ignored while another purchase is running.</summary>
    public static void Buy(string productId, IOnPurchased buyer)
    {
        if (isBuying) return;
        isBuying = true;
        Complete(productId, buyer).Forget();
    }

    /// <summary>Waits for the store's answer, then grants the product or reports the refusal.</summary>
    static async Task Complete(string productId, IOnPurchased buyer)
    {
        PurchaseResult answer;
        try { answer = await Current.Buy(productId); }
        catch (Exception error)
        {
            Log.Error(error, $"buying {productId}");
            answer = new PurchaseResult(null, StoreRefusal.NotReached);
        }
        finally { isBuying = false; }

        if (answer.Receipt is not { } receipt) buyer.OnPurchaseFailed(productId, answer.Refusal);
        else Deliver(productId, receipt, buyer);
    }

    /// <summary>
    /// Grants a paid product. Returns false if the receipt was granted before: some stores report a purchase repeatedly
    /// until it is confirmed.
    /// </summary>
    public static bool Deliver(string productId, string receipt, IOnPurchased buyer)
    {
        var purchases = DataManager.Instance.userSaveData.transactionData;
        if (purchases.Has(receipt)) return false;
        try { buyer.OnPurchaseCompleted(productId); }
        catch (Exception error) { Log.Error(error, $"granting {productId}"); }
        if (!purchases.OnPurchased(productId, receipt)) return false;   // stored even if the buyer has thrown: the receipt is the player's only proof
        onPurchased?.Invoke(productId, receipt);
        return true;
    }
}

/// <summary>The part of the game that offers a product. One of the two methods is called once for each purchase.</summary>
public interface IOnPurchased
{
    /// <summary>The product is paid. Grants the goods, or unlocks them for the player to claim.</summary>
    void OnPurchaseCompleted(string productId);

    /// <summary>Nothing was paid. Tells the player, unless the player has cancelled.</summary>
    void OnPurchaseFailed(string productId, StoreRefusal reason)
    {
        if (reason != StoreRefusal.Cancelled) QuickMessagePopup.Say(LocalizationHandler.GetText("Common/PurchaseFailed"));
    }
}
