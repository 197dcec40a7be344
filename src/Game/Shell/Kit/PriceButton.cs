using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Shell.Features;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Services;

namespace Game.Shell.Kit;

/// <summary>
/// A button with a price on it. A click pays and tells whoever set it up; who cannot pay is shown where more can be had.
/// <code>buy.SetUp(40, CurrencyType.gem, Place.Shop, () => Give(pack));
/// buy.SetUp("hot_daily_1", this);</code>
/// </summary>
public sealed class PriceButton : Component, IFrame
{
    int price;
    CurrencyType currency;
    Func<bool> take = static () => false;
    Action? onPaid;
    (bool CanPay, bool Works)? look;

    public Label priceText = null!;

    /// <summary>The picture of the currency; without a price both go.</summary>
    public Image sign = null!;

    /// <summary>Asked before anything is paid: a bag that is full, materials that are missing. Whoever answers false has said why.</summary>
    public Func<bool>? mayPay;

    /// <summary>What is sold, for dear things that lie open on a page: named once more with its price before that is paid.</summary>
    [NamesText] public string asksFor = "";

    /// <summary>What else wants a yes before anything is paid; null as long as there is nothing to ask.</summary>
    public Func<string?>? question;

    /// <param name="onPaid">Gives what was paid for. With a price of 0 it is free.</param>
    public void SetUp(int price, CurrencyType currency, Place place, Action onPaid)
    {
        (this.price, this.currency, this.onPaid, look) = (price, currency, onPaid, null);
        take = () => price <= 0 || PurchaseHandler.Purchase(price, currency, place);
        Get<Button>()?.Costs = price > 0;
        priceText.Text = price > 0 ? GameUtility.Amount(price) : LocalizationHandler.GetText("Common/FreeText");
        sign.Sprite = price > 0 && CurrencyKind.Of(currency)?.Picture is { } picture ? SpriteLibrary.Get(picture) : null;
        sign.Object.Shown = sign.Sprite != null;
        if (Get<TagLook>()?.label is { } words)
        {
            words.Object.Shown = words.Text.Length > 0 || words.Get<LocalizationTextUI>() is { textID.Length: > 0 };   // "Craft 9,000", or the price alone
            priceText.Size = words.Size;
        }
        Frame();
    }

    /// <summary>Sells a product of the store; the buyer grants it. Hidden if the store does not have it.</summary>
    public void SetUp(string productId, IOnPurchased buyer)
    {
        Object.Shown = Store.PriceOf(productId) is not null;
        if (Store.PriceOf(productId) is not { } asked) return;
        SetUp(asked.Amount, asked.Currency, Place.IAP, static () => { });
        priceText.Text = asked.Text;
        take = () =>
        {
            if (PurchaseHandler.BalanceOf(asked.Currency) < asked.Amount) return false;
            Store.Buy(productId, buyer);
            return true;
        };
    }

    public bool CanPay => price <= 0 || PurchaseHandler.BalanceOf(currency) >= price;

    /// <summary>The click.</summary>
    public void Pay()
    {
        if (price <= 0) PressFilter.MeaningChanged();   // a double-click takes a free gift once
        if (onPaid == null || mayPay?.Invoke() == false) return;
        if (CanPay && (question?.Invoke() ?? PriceQuestion) is { } words) Ask(words).Forget();
        else Buy();
    }

    string? PriceQuestion => asksFor.Length == 0 || price <= 0 ? null
        : $"{LocalizationHandler.GetText(asksFor)}\n"
            + string.Format(LocalizationHandler.GetText("Shop/ConfirmPrice"), ItemDetails.Counted(ItemData.Of(CurrencyKind.Of(currency)!.Id), price));

    async Task Ask(string words)
    {
        var isConfirmed = await ConfirmPanel.Ask(words);
        if (isConfirmed) Buy();
    }

    void Buy()
    {
        if (!take())
        {
            OfferMore(currency, price);
            return;
        }
        onPaid?.Invoke();
    }

    /// <summary>Leads to where a currency can be had; where nobody sells it yet, says that there is too little of it, or where it is found.</summary>
    public static void OfferMore(CurrencyType currency, int price)
    {
        var kind = CurrencyKind.Of(currency);
        if (FeatureRegistry.CanBuy(currency)) FeatureRegistry.Buy(currency, price);
        else if (kind is { NotEnoughText: null, Places.Length: > 0 }) DirectPanel.Create(panel => panel.SetUp(ItemData.Of(kind.Id)));
        else QuickMessagePopup.Say(LocalizationHandler.GetText(kind?.NotEnoughText ?? "NotEnoughResourcePanel/Text"));
    }

    /// <summary>The colour follows the wallet, and the tag when it is grey.</summary>
    public void Frame()
    {
        var now = (CanPay, Works: Get<Button>() is not { Clickable: false });
        if (now == look) return;
        look = now;
        var kind = Get<TagLook>()?.Kind ?? TagKind.Indigo;
        priceText.color = !now.Works ? Palette.Paper
            : now.CanPay ? Palette.On(kind)
            : kind is TagKind.Amber or TagKind.Jade ? Palette.Missing
            : Palette.TooDear;
    }
}
