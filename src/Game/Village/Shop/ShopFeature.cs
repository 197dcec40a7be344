using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Features;
using Game.Shell.Popups;
using Game.Shell.Services;
using Game.Village.Blacksmith;
using Game.Village.Shop.Market;

namespace Game.Village.Shop;

/// <summary>Registers the shop: its tabs, the sellers of currencies, and the red dots for free packs.</summary>
sealed class ShopFeature : Feature
{
    public static readonly Door Shop = Door.To<ShopPanel>(static shop => shop.SetUp(ShopTag.HotSale, BlacksmithFeature.UpdateForges), FunctionType.Shop);

    static bool IsUnlocked => DataManager.Instance.userSaveData.IsOpen(FunctionType.Shop);

    protected internal override void Register()
    {
        Store.onPurchased += LogPurchase;

        AddNotice(NoticeType.Shop, static () => IsUnlocked && FreePacks.DailyOffer.IsLeft);
        AddNotice(NoticeType.FreeReroll, static () => IsUnlocked && FreePacks.ReforgeStone.IsLeft);

        AddPlace(Place.Shop, Shop.Open, FunctionType.Shop);
        AddPlace(Place.IAP, Shop.Open, FunctionType.Shop);
        AddPlace(Place.CoinShop, static () => Open(ShopTag.Coins), FunctionType.Shop);
        AddPlace(Place.GemShop, static () => Open(ShopTag.Gem), FunctionType.Shop);
        AddPlace(Place.EnergyShop, static () => Open(ShopTag.Enegry), FunctionType.Shop);
        AddPlace(Place.ShopCraftMaterial, static () => Open(ShopTag.Materials), FunctionType.Shop, BlacksmithFeature.SmithyPanels);
        AddPlace(Place.ShopEnhanceMaterial, static () => Open(ShopTag.Materials, 1), FunctionType.Shop, BlacksmithFeature.SmithyPanels);
        AddPlace(Place.Reroll, static () => Open(ShopTag.Materials, 2), FunctionType.Shop, BlacksmithFeature.SmithyPanels);

        foreach (var tab in ShopTab.All)
        {
            AddSample($"Shop{tab.Tag}", () => Open(tab.Tag));
            if (tab.Currency is not { } currency) continue;
            AddSeller(currency, needed => Suggest(tab, needed));
            AddSample($"Need{tab.Tag}", () => Suggest(tab));
        }
    }

    /// <summary>Reports a purchase and its revenue, which is 0 if the player paid with coins or gems.</summary>
    static void LogPurchase(string productId, string receipt)
    {
        var isForMoney = Store.PriceOf(productId)?.Currency == CurrencyType.IAP;
        var price = isForMoney ? SheetDataManager.Instance.Table<IAPPackageDataSO>().products.Find(product => product.id == productId)?.price ?? 0 : 0;
        AnalyticsController.LogEvent("item_purchase", ("product_id", productId), ("transaction_id", receipt), ("revenue", (double)price));
    }

    /// <summary>Opens a page of the shop. When the shop closes, open forge screens show what was bought.</summary>
    static void Open(ShopTag tag, int page = 0) => ShopPanel.Create(shop => shop.SetUp(tag, BlacksmithFeature.UpdateForges, page));

    /// <summary>
    /// Offers a currency that the player has too little of. If the player needs it to buy a currency that itself pays for packs
    /// (coins cost gems, and gems cost coins), shows where it is earned instead.
    /// </summary>
    static void Suggest(ShopTab tab, int needed = 0)
    {
        var isCircular = needed > 0 && PurchaseSuggesPanel.Instance is { IsOpen: true, Sells: var sold } && ShopTab.Of(sold).PaysForPacks;
        if (isCircular) DirectPanel.Create(panel => panel.SetUp(ItemData.Of(CurrencyKind.Of(tab.Currency!.Value)!.Id)));
        else PurchaseSuggesPanel.Create(panel => panel.SetUp(tab.Tag, needed));
    }
}
