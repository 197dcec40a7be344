using System.Text.Json.Serialization;
using Game.Core.Registry;

namespace Game.Core.Data.Saves;

/// <summary>Everything the player has bought in the store, or earned without paying, in order.</summary>
public sealed class UserTransactionData
{
    public List<PurchaseReceipt> receipt = [];

    public PurchaseReceipt? GetLatestReceipt(string productId) => receipt.FindLast(one => one.id == productId);

    public bool Has(string transactionId) => receipt.Exists(one => one.transactionID == transactionId);

    /// <summary>Records a product that the player has earned instead of bought, and saves.</summary>
    public void OnPurchased(string productId) => Add(productId, productId);

    /// <summary>Records a purchase and saves. Returns false, and does nothing, if the transaction is already recorded.</summary>
    public bool OnPurchased(string productId, string transactionId)
    {
        if (Has(transactionId)) return false;
        Add(productId, transactionId);
        return true;
    }

    /// <summary>Adds a receipt with the current time, and saves.</summary>
    void Add(string productId, string transactionId)
    {
        var now = TimeManager.GetCurrentTime();
        receipt.Add(new PurchaseReceipt { id = productId, transactionID = transactionId, purchaseDate = now, purchaseDateTick = now.Ticks });
        DataManager.Instance.userSaveData.Update();
        DataManager.Instance.fullSavePackage.SaveSoon();
    }
}

/// <summary>A purchase in the store.</summary>
public sealed class PurchaseReceipt
{
    /// <summary>The id of the product.</summary>
    public string id = "";
    public string transactionID = "";   // unique; equals the product's id if the product was earned
    public long purchaseDateTick;   // ticks of local time

    /// <summary>Not saved, so it is only set until the game ends. See <see cref="purchaseDateTick"/>.</summary>
    [JsonIgnore] public DateTime purchaseDate;
}
