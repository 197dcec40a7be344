using Engine;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Popups;

namespace Game.Shell.Services;

/// <summary>
/// Where products are bought: <c>Store.Buy(productId, this)</c>. Price, goods and receipt change within one frame and
/// reach the disk in one write, so a kill or a full disk never takes without giving.
/// </summary>
public static class Store
{
    static bool isBuying;

    public static IStore Current { get; set; } = new Merchant();

    /// <summary>A product was granted: its id and its receipt.</summary>
    public static event Action<string, string>? onPurchased;

    /// <summary>Null for a product that nobody sells.</summary>
    public static StorePrice? PriceOf(string productId) => Current.PriceOf(productId);

    /// <summary>A further call does nothing while a purchase is still open.</summary>
    public static void Buy(string productId, IOnPurchased buyer)
    {
        if (isBuying) return;
        isBuying = true;
        Complete(productId, buyer).Forget();
    }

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
    /// Grants a paid product, and answers false for a receipt that was granted before: some stores tell of a purchase
    /// again until they are sure that the game has heard it.
    /// </summary>
    public static bool Deliver(string productId, string receipt, IOnPurchased buyer)
    {
        var purchases = DataManager.Instance.userSaveData.transactionData;
        if (purchases.Has(receipt)) return false;
        try { buyer.OnPurchaseCompleted(productId); }
        catch (Exception error) { Log.Error(error, $"granting {productId}"); }
        if (!purchases.OnPurchased(productId, receipt)) return false;   // whatever the buyer's screen did: it is the player's only proof
        onPurchased?.Invoke(productId, receipt);
        return true;
    }
}

/// <summary>Whoever offers a product of the store. One of the two is called for each purchase, once.</summary>
public interface IOnPurchased
{
    /// <summary>It is paid: grants it.</summary>
    void OnPurchaseCompleted(string productId);

    /// <summary>Nothing was paid. The player is told, unless he has changed his mind.</summary>
    void OnPurchaseFailed(string productId, StoreRefusal reason)
    {
        if (reason != StoreRefusal.Cancelled) QuickMessagePopup.Say(LocalizationHandler.GetText("Common/PurchaseFailed"));
    }
}
