/*
 * Keeps purchases in the order they were recorded: OnPurchased stamps a receipt with the game's
 * clock, appends it and requests a save, and GetLatestReceipt searches from the end.
 */
using System.Text.Json.Serialization;
using Game.Registry;
using Game.Shell;

namespace Game.Data.Saves;

/// <summary>Everything the player has bought in the store, in order.</summary>
public sealed class UserTransactionData
{
    public List<PurchaseReceipt> receipt = [];

    /// <summary>
    /// Null if the product has no receipt; position in the list decides, not the date.
    /// </summary>
    public PurchaseReceipt? GetLatestReceipt(string productId) => receipt.FindLast(one => one.id == productId);

    /// <summary>Records a purchase and writes the save.</summary>
    public void OnPurchased(string productId) => OnPurchased(productId, productId);

    public void OnPurchased(string productId, string transactionId)
    {
        var now = TimeManager.GetCurrentTime();
        receipt.Add(new PurchaseReceipt { id = productId, transactionID = transactionId, purchaseDate = now, purchaseDateTick = now.Ticks });
        DataManager.Instance.userSaveData.Update();
        DataManager.Instance.fullSavePackage.Save(static _ => { });
    }
}

public sealed class PurchaseReceipt
{
    public string id = "";
    public string transactionID = "";
    public long purchaseDateTick;

    /// <summary>
    /// Not written to JSON, so a receipt read back has the default date here; purchaseDateTick
    /// keeps the moment.
    /// </summary>
    [JsonIgnore] public DateTime purchaseDate;
}
