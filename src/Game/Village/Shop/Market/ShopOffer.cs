using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Village.Shop.Market;

/// <summary>The tabs of the shop.</summary>
public enum ShopTag { HotSale, SubPack, Materials, Gem, Coins, Enegry, TowerTicket }

/// <summary>
/// A pack on the counter: what it holds now, and whether it can still be had. Whatever is bought is granted, counted and
/// written at once; the rewards are shown afterwards.
/// </summary>
/// <param name="pack">As the tables have it.</param>
/// <param name="page">Of the tab: 1 for the weekly offers, 2 for reforging.</param>
/// <param name="place">Among the packs of its page.</param>
public sealed class ShopOffer(ShopButtonData pack, ShopTag tag, int page, int place) : IOnPurchased
{
    const int Weekly = 1, Reforging = 2;
    [GiftOfTheDay] const string Gift = nameof(Place.Shop);

    static UserData User => DataManager.Instance.userSaveData;
    static UserProgressSaveData Progress => DataManager.Instance.userProgressSaveData;
    static int FreeParcels => SheetDataManager.Instance.gameInfo.totalAdClaimGemShop;

    public ShopButtonData Pack => pack;
    public bool IsFree => pack.currencyType == CurrencyType.free;

    /// <summary>Which purchases of a day or week are still open: 1 stands for one that is.</summary>
    int[]? Flags => (tag, page) switch
    {
        (ShopTag.HotSale, Weekly) => User.weeklySaleList,
        (ShopTag.HotSale, _) => User.dailySaleList,
        (ShopTag.Gem, _) => User.gemDoubleList,
        (ShopTag.Coins, _) => User.coinDoubleList,
        _ => null,
    };

    bool IsStone => tag == ShopTag.Materials && page == Reforging && IsFree;

    /// <summary>The first purchase of the week gives twice as much.</summary>
    public bool IsDoubled => tag is ShopTag.Gem or ShopTag.Coins && Flags![place] == 1;

    public bool IsSold => tag == ShopTag.HotSale ? IsFree ? Progress.adClaimGemShopCount >= FreeParcels : Flags![place] == 0
        : IsStone && Progress.claimFreeRerollStone > 0;

    /// <summary>What one line gives now, with the first purchase's double and the monthly card's share.</summary>
    public int AmountOf(ShopButtonData.ItemPack line) => PackGoods.AmountOf(line, Times);

    /// <summary>All that so many packs give, the honour that comes along included.</summary>
    public List<RewardInfo> Goods(int packs) => PackGoods.Lines(pack, Times, packs);

    int Times => IsDoubled ? 2 : 1;

    /// <summary>As many as the player likes, for one price.</summary>
    public bool SellsMany => Flags is null && !IsFree && pack.currencyType != CurrencyType.IAP;

    // Buying

    /// <summary>Puts price and purchase on a button, or the time until there is more.</summary>
    /// <param name="packs">How many at once.</param>
    public void SetUp(PriceButton button, Action? onBought = null, int packs = 1)
    {
        this.onBought = onBought;
        if (pack.currencyType == CurrencyType.IAP) button.SetUp(pack.id!, this);
        else button.SetUp(pack.price * packs, pack.currencyType, PlaceOf, () => Take(packs));
        if (IsFree && !IsStone) button.priceText.Text += $" {FreeParcels - Progress.adClaimGemShopCount}/{FreeParcels}";
        button.Get<Engine.Interface.Button>()!.Clickable = !IsSold;
        var clock = button.priceText.Get<Countdown>() ?? button.priceText.Object.Add<Countdown>();
        clock.Stop();
        if (!IsSold) return;
        button.sign.Object.Hide();
        var now = TimeManager.GetCurrentTime();
        clock.Until(IsStone || page == Weekly ? GameDay.NextWeek(now) : GameDay.NextStart(now), onBought);
    }

    Action? onBought;

    Place PlaceOf => tag switch
    {
        _ when IsFree => Place.ShopFreeGem,
        ShopTag.Coins => Place.CoinShop,
        ShopTag.Enegry => Place.EnergyShop,
        ShopTag.TowerTicket => Place.TowerDungeon,
        ShopTag.Materials => Place.ShopMaterial,
        _ => Place.Shop,
    };

    /// <summary>The first free parcel of a day is simply free, the others are gifts of the day.</summary>
    void Take(int packs)
    {
        if (IsSold) return;
        if (!IsFree || IsStone || Progress.adClaimGemShopCount == 0) Give(null, packs);
        else AdController.Instance.ShowRewardedAd(Gift, isEarned =>
        {
            if (isEarned && !IsSold) Give(null);
        });
    }

    public void OnPurchaseCompleted(string productId) => Give(productId);

    void Give(string? productId, int packs = 1)
    {
        var granted = PackGoods.Of(pack, Times, packs);
        if (IsStone) Progress.claimFreeRerollStone++;
        else if (IsFree) Progress.adClaimGemShopCount++;
        else if (Flags is { } flags) flags[place] = 0;
        Grant(granted, PlaceOf, productId);
        onBought?.Invoke();
    }

    /// <summary>Gives, saves and shows.</summary>
    public static void Grant(List<RewardPackage> granted, Place place, string? productId = null)
    {
        RewardHandleController.Instance.ApplyReward(granted, place, Place.None, productId);
        SoundManager.Play("ShopPanel.purchaseSFX");
        SoundManager.Play("ShopPanel.goodsSFX");
        RewardPanel.Create(panel => panel.SetUp(granted));
    }
}
