using Engine.Drawing;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Village.Shop.Market;

/// <summary>
/// A pack on a page of the shop: what it contains now, whether it can still be bought, and the purchase. Items are granted
/// and saved at once, and shown afterwards.
/// </summary>
/// <param name="place">Index of the pack on its page.</param>
public sealed class ShopOffer(ShopButtonData pack, ShopPage page, int place) : IOnPurchased
{
    /// <summary>The gift of the day that each free pack but the first uses up.</summary>
    [GiftOfTheDay] const string Gift = nameof(Place.Shop);

    public ShopButtonData Pack => pack;
    public bool IsFree => pack.currencyType == CurrencyType.free;

    /// <summary>The name of the pack's own drawing, or of its item's if it has none.</summary>
    public string Picture => SpriteLibrary.Has($"icons/shop/{pack.id}") ? $"icons/shop/{pack.id}" : ItemData.Of(pack.listItem[0].id).ToIcon()!;

    /// <summary>The pack's own name, or that of its first item if it has none.</summary>
    public string Name => page.PackNames is { } names ? LocalizationHandler.GetText($"{names}{place}") : ItemName;

    /// <summary>The name of the pack's first item, "Wood".</summary>
    public string ItemName => ItemDetails.FullNameOf(ItemData.Of(pack.listItem[0].id));

    /// <summary>
    /// For each pack on the page, 1 until it is bought, then 0 until the reset. Null if packs neither sell out nor are doubled.
    /// </summary>
    int[]? Flags => page.Flags?.Invoke(DataManager.Instance.userSaveData);

    /// <summary>The next purchase gives twice as much, since it is the first of the week.</summary>
    public bool IsDoubled => page.DoublesFirst && Flags![place] == 1;

    /// <summary>Sold out until the next reset. Packs whose first purchase is doubled never sell out.</summary>
    public bool IsSold
    {
        get
        {
            if (IsFree) return !page.Free.IsLeft;
            var isBought = Flags?[place] == 0;
            return isBought && !page.DoublesFirst;
        }
    }

    /// <summary>The amount of an item, including doubling and the bonus of the monthly card.</summary>
    public int AmountOf(ShopButtonData.ItemPack line) => PackContents.AmountOf(line, Multiplier);

    /// <summary>The items and the honour of several packs.</summary>
    public List<RewardInfo> ItemsOf(int packs) => PackContents.ItemsOf(pack, Multiplier, packs);

    int Multiplier => IsDoubled ? 2 : 1;

    /// <summary>The player can buy several packs at once.</summary>
    public bool SellsMany => Flags is null && !IsFree && pack.currencyType != CurrencyType.IAP;

    // Buying

    /// <summary>Sets up a button that buys the pack. If it is sold out, the button shows the time until it comes back.</summary>
    /// <param name="onBought">Called after a purchase, and when a sold-out pack comes back.</param>
    /// <param name="packs">How many to buy at once.</param>
    public void SetUp(PriceButton button, Action? onBought = null, int packs = 1)
    {
        this.onBought = onBought;
        if (pack.currencyType == CurrencyType.IAP) button.SetUp(pack.id!, this);
        else button.SetUp(pack.price * packs, pack.currencyType, Place, () => Claim(packs));
        if (IsFree && page.Free.Limit > 1) button.priceText.Text += $" {page.Free.Limit - page.Free.Taken}/{page.Free.Limit}";
        button.Get<Engine.Interface.Button>()!.Clickable = !IsSold;
        var clock = button.priceText.Get<Countdown>() ?? button.priceText.Object.Add<Countdown>();
        clock.Stop();
        if (!IsSold) return;
        button.sign.Object.Hide();
        var now = TimeManager.GetCurrentTime();
        clock.Until(page.IsWeekly ? GameDay.NextWeek(now) : GameDay.NextStart(now), onBought);
    }

    Action? onBought;

    /// <summary>Under which the purchase is logged.</summary>
    Place Place => IsFree ? Place.ShopFreeGem : page.Place;

    /// <summary>Grants the packs that the player has paid. Each free pack but the first uses up a gift of the day.</summary>
    void Claim(int packs)
    {
        if (IsSold) return;
        if (!IsFree || page.Free.Taken == 0) Grant(null, packs);
        else AdController.Instance.ShowRewardedAd(Gift, isEarned =>
        {
            if (isEarned && !IsSold) Grant(null);
        });
    }

    public void OnPurchaseCompleted(string productId) => Grant(productId);

    /// <summary>Grants, saves and shows the packs, and marks the offer as taken.</summary>
    void Grant(string? productId, int packs = 1)
    {
        var granted = PackContents.Of(pack, Multiplier, packs);
        if (IsFree) page.Free.Taken++;
        else if (Flags is { } flags) flags[place] = 0;
        PackContents.Grant(granted, Place, productId);
        SoundManager.Play("ShopPanel.goodsSFX");
        onBought?.Invoke();
    }
}
