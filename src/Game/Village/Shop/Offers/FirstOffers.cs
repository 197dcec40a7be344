using Engine.Storage;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;

namespace Game.Village.Shop.Offers;

/// <summary>
/// The keeper's three parcels, one after the other. Each is bought once; the first can also be earned with stamps, one a
/// day.
/// </summary>
public static class FirstOffers
{
    const string Seen = "OfferSeen";

    /// <summary>A stamp.</summary>
    [GiftOfTheDay] public const string Gift = nameof(Place.FirstPurchase);

    static readonly string[] products = ["first_purchase_0.99", "repeat_purchase_1", "repeat_purchase_2"];

    static ShopItemScriptableObject Catalogue => SheetDataManager.Instance.shopItemData;
    static UserTransactionData Purchases => DataManager.Instance.userSaveData.transactionData;
    static UserProgressSaveData Progress => DataManager.Instance.userProgressSaveData;

    /// <summary>The parcel on offer, from 0; as many as there are when all are taken.</summary>
    public static int Step =>
        Array.FindIndex(products, static product => Purchases.GetLatestReceipt(product) is null) is >= 0 and var step ? step : products.Length;

    public static bool IsOver => Step == products.Length;

    public static string ProductOf(int step) => products[step];

    public static List<RewardPackage> GoodsOf(int step)
    {
        var offer = (step switch { 0 => Catalogue.firstPurchaseData, 1 => Catalogue.secondPurchaseData, _ => Catalogue.thirdPurchaseData })[0];
        var goods = offer.listItem.Select(line => new RewardPackage(ItemData.Of(line.id), line.quantity)).ToList();
        if (step > 0 && offer.honor > 0) goods.Add(new RewardPackage(ItemData.Of(PackGoods.Honour), offer.honor));
        return goods;
    }

    // Stamps

    public static int Stamps => Math.Min(Progress.firstPurchaseAdCount, StampsNeeded);

    public static int StampsNeeded => Catalogue.firstPurchaseData[1].price;

    public static bool CanStamp => Step == 0 && GiftsOfTheDay.Left(Gift) > 0;

    /// <summary>True if it was the last one that was missing: the first parcel is the player's then.</summary>
    public static bool Stamp(out List<RewardPackage> goods)
    {
        goods = [];
        if (Step != 0) return false;
        Progress.firstPurchaseAdCount++;
        if (Progress.firstPurchaseAdCount >= StampsNeeded)
        {
            goods = Give(0, isAd: true);
            Purchases.OnPurchased(products[0]);
        }
        else DataManager.Instance.fullSavePackage.SaveSoon();
        return goods.Count > 0;
    }

    /// <summary>For who has paid; the receipt that brings up the next parcel comes from the store.</summary>
    public static List<RewardPackage> Give(string product) => Give(Array.IndexOf(products, product), isAd: false);

    static List<RewardPackage> Give(int step, bool isAd)
    {
        var goods = GoodsOf(step);
        RewardHandleController.Instance.ApplyReward(goods, Place.FirstPurchase, isAd ? Place.FirstPurchase : Place.None, products[step]);
        return goods;
    }

    // The greeting

    /// <summary>Once the shop is open it comes by itself, but only with something to give or a parcel that the player has not seen yet.</summary>
    public static bool IsNews => DataManager.Instance.userSaveData.IsOpen(FunctionType.Shop) && (CanStamp || !IsOver && Preferences.GetInt(Seen) <= Step);

    public static void WasSeen() => Preferences.Set(Seen, Step + 1);
}
