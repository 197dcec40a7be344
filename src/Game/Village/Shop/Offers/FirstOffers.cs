using Engine.Storage;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;

namespace Game.Village.Shop.Offers;

/// <summary>
/// Three special offers, one after the other. Each can be bought once; the first can also be earned with stamps, of which the
/// player gets one per day.
/// </summary>
public static class FirstOffers
{
    const string SeenKey = "OfferSeen";   // key of a preference: how many offers the player has seen

    /// <summary>The gift of the day that brings a stamp.</summary>
    [GiftOfTheDay] public const string Gift = nameof(Place.FirstPurchase);

    static readonly string[] products = ["first_purchase_0.99", "repeat_purchase_1", "repeat_purchase_2"];   // the offers in their order

    static ShopItemScriptableObject Catalogue => SheetDataManager.Instance.shopItemData;
    static UserTransactionData Purchases => DataManager.Instance.userSaveData.transactionData;
    static UserProgressSaveData Progress => DataManager.Instance.userProgressSaveData;

    /// <summary>The index of the current offer; the number of offers once all are taken.</summary>
    public static int Step =>
        Array.FindIndex(products, static product => Purchases.GetLatestReceipt(product) is null) is >= 0 and var step ? step : products.Length;

    /// <summary>The player has all three offers.</summary>
    public static bool IsOver => Step == products.Length;

    /// <summary>The product id of an offer.</summary>
    public static string ProductOf(int step) => products[step];

    /// <summary>The items of an offer and, except for the first one, its honour.</summary>
    public static List<RewardPackage> ItemsOf(int step)
    {
        var offer = (step switch { 0 => Catalogue.firstPurchaseData, 1 => Catalogue.secondPurchaseData, _ => Catalogue.thirdPurchaseData })[0];
        var goods = offer.listItem.Select(line => new RewardPackage(ItemData.Of(line.id), line.quantity)).ToList();
        if (step > 0 && offer.honor > 0) goods.Add(new RewardPackage(ItemData.Of(PackContents.Honour), offer.honor));
        return goods;
    }

    // Stamps

    /// <summary>How many stamps the player has.</summary>
    public static int Stamps => Math.Min(Progress.firstPurchaseAdCount, StampsNeeded);

    /// <summary>The number of stamps for which the player gets the first offer.</summary>
    public static int StampsNeeded => Catalogue.firstPurchaseData[1].price;

    /// <summary>The player can get today's stamp. False once the first offer is taken.</summary>
    public static bool CanStamp => Step == 0 && GiftsOfTheDay.Left(Gift) > 0;

    /// <summary>Adds a stamp and saves. Returns true if it was the last one needed: then the first offer is granted.</summary>
    public static bool Stamp(out List<RewardPackage> goods)
    {
        goods = [];
        if (Step != 0) return false;
        Progress.firstPurchaseAdCount++;
        if (Progress.firstPurchaseAdCount >= StampsNeeded)
        {
            goods = Grant(0, isAd: true);
            Purchases.OnPurchased(products[0]);
        }
        else DataManager.Instance.fullSavePackage.SaveSoon();
        return goods.Count > 0;
    }

    /// <summary>
    /// Grants an offer that was bought. The store records the purchase, which makes the next offer the current one.
    /// </summary>
    public static List<RewardPackage> Grant(string product) => Grant(Array.IndexOf(products, product), isAd: false);

    /// <summary>Grants the items of an offer and saves. Does not record the purchase.</summary>
    /// <param name="step">The index of the offer.</param>
    /// <param name="isAd">The offer was earned with stamps. Only recorded.</param>
    static List<RewardPackage> Grant(int step, bool isAd)
    {
        var goods = ItemsOf(step);
        RewardHandleController.Instance.ApplyReward(goods, Place.FirstPurchase, isAd ? Place.FirstPurchase : Place.None, products[step]);
        return goods;
    }

    // The popup that opens by itself

    /// <summary>
    /// The popup may open by itself: the shop is unlocked, and there is a stamp or an offer that the player has not seen yet.
    /// </summary>
    public static bool ShouldShow =>
        DataManager.Instance.userSaveData.IsOpen(FunctionType.Shop) && (CanStamp || !IsOver && Preferences.GetInt(SeenKey) <= Step);

    /// <summary>Remembers that the player has seen the current offer.</summary>
    public static void MarkSeen() => Preferences.Set(SeenKey, Step + 1);
}
