using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Shell.Features;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Services;

namespace Game.Shell.Kit;

/// <summary>
/// A button with a price. A click pays and then calls back. Players who cannot pay are led to where they can get more.
/// <code>buy.SetUp(40, CurrencyType.gem, Place.Shop, () => Give(pack));
/// buy.SetUp("hot_daily_1", this);</code>
/// </summary>
public sealed class PriceButton : Component, IFrame
{
    int price;
    CurrencyType currency;
    Func<bool> tryToPay = static () => false;   // pays, or asks the store to; returns false if the player has too little
    Action? onPaid;
    (bool CanPay, bool Works)? shownState;   // for which the price was coloured; "works": the button can be clicked

    public Label priceText = null!;

    /// <summary>The picture of the currency. Hidden if there is no price.</summary>
    public Image sign = null!;

    /// <summary>
    /// Called before anything is paid, and again after a question. Returns false to cancel, for example if materials are
    /// missing, and tells the player why.
    /// </summary>
    public Func<bool>? mayPay;

    /// <summary>The text key of the product's name. If it is set, the player must confirm the product and its price.</summary>
    [NamesText] public string confirmKey = "";

    /// <summary>The button used to cost something else. Steady presses of Enter do not confirm the new price.</summary>
    public bool hasNewPrice;

    /// <summary>Returns a question that the player must confirm before paying, or null.</summary>
    public Func<string?>? question;

    /// <summary>Sets the price in a currency of the game. At 0 the button says that it is free.</summary>
    /// <param name="place">Recorded with the payment, for statistics.</param>
    /// <param name="onPaid">Called after the payment, to grant the goods.</param>
    public void SetUp(int price, CurrencyType currency, Place place, Action onPaid)
    {
        (this.price, this.currency, this.onPaid, shownState) = (price, currency, onPaid, null);
        tryToPay = () => price <= 0 || PurchaseHandler.Purchase(price, currency, place);
        Get<Button>()?.Costs = price > 0;
        priceText.Text = price > 0 ? GameUtility.Amount(price) : LocalizationHandler.GetText("Common/FreeText");
        sign.Sprite = price > 0 && CurrencyKind.Of(currency)?.Picture is { } picture ? SpriteLibrary.Get(picture) : null;
        sign.Object.Shown = sign.Sprite != null;
        if (Get<TagLook>()?.label is { } label)
        {
            // hidden if the button shows nothing but the price
            label.Object.Shown = label.Text.Length > 0 || label.Get<LocalizationTextUI>() is { textID.Length: > 0 };
            priceText.Size = label.Size;
        }
        Frame();
    }

    /// <summary>Sells a product of the store, which the buyer grants. Hidden if the store does not sell it.</summary>
    public void SetUp(string productId, IOnPurchased buyer)
    {
        Object.Shown = Store.PriceOf(productId) is not null;
        if (Store.PriceOf(productId) is not { } storePrice) return;
        SetUp(storePrice.Amount, storePrice.Currency, Place.IAP, static () => { });
        priceText.Text = storePrice.Text;
        tryToPay = () =>
        {
            if (PurchaseHandler.BalanceOf(storePrice.Currency) < storePrice.Amount) return false;
            Store.Buy(productId, buyer);
            return true;
        };
    }

    /// <summary>What the button costs; null before it is set up.</summary>
    public CurrencyType? Currency => onPaid == null ? null : currency;

    /// <summary>Whether the player has enough of the currency.</summary>
    public bool CanPay => price <= 0 || PurchaseHandler.BalanceOf(currency) >= price;

    /// <summary>Called by a click. Asks the player first if there is a question, then pays.</summary>
    public void Pay()
    {
        if (price <= 0) PressFilter.MeaningChanged();   // a double-click takes a free gift once
        if (onPaid == null || mayPay?.Invoke() == false) return;
        if (CanPay && (question?.Invoke() ?? PriceQuestion) is { } text) AskThenBuy(text).Forget();
        else Buy();
    }

    /// <summary>The question for an expensive product, see <see cref="confirmKey"/>; null if there is none.</summary>
    string? PriceQuestion => confirmKey.Length == 0 || price <= 0 ? null
        : $"{LocalizationHandler.GetText(confirmKey)}\n"
            + string.Format(LocalizationHandler.GetText("Shop/ConfirmPrice"), ItemDetails.Counted(ItemData.Of(CurrencyKind.Of(currency)!.Id), price));

    /// <summary>Asks the player, and buys if the answer is yes.</summary>
    async Task AskThenBuy(string text)
    {
        var isConfirmed = await ConfirmPanel.Ask(text, isUnexpected: hasNewPrice);
        if (isConfirmed && mayPay?.Invoke() != false) Buy();   // something may have changed since the question
    }

    /// <summary>Pays and calls back, or leads to where the player can get more.</summary>
    void Buy()
    {
        var paidFor = onPaid;   // the payment may set up the button for the next purchase
        if (!tryToPay())
        {
            OfferMore(currency, price);
            return;
        }
        paidFor?.Invoke();
    }

    /// <summary>
    /// Leads to where the player can get more of a currency, or to the places where it is found. If there are none, says
    /// that there is too little.
    /// </summary>
    public static void OfferMore(CurrencyType currency, int price)
    {
        var kind = CurrencyKind.Of(currency);
        if (FeatureRegistry.CanBuy(currency)) FeatureRegistry.Buy(currency, price);
        else if (kind is { NotEnoughText: null, Places.Length: > 0 }) DirectPanel.Create(panel => panel.SetUp(ItemData.Of(kind.Id)));
        else QuickMessagePopup.Say(LocalizationHandler.GetText(kind?.NotEnoughText ?? "NotEnoughResourcePanel/Text"));
    }

    /// <summary>
    /// Updates the price's colour, which shows whether the player can pay and whether the button can be clicked.
    /// </summary>
    public void Frame()
    {
        var now = (CanPay, Works: Get<Button>() is not { Clickable: false });
        if (now == shownState) return;
        shownState = now;
        var kind = Get<TagLook>()?.Kind ?? TagKind.Indigo;
        priceText.color = !now.Works ? Palette.Paper
            : now.CanPay ? Palette.On(kind)
            : kind is TagKind.Amber or TagKind.Jade ? Palette.Missing
            : Palette.TooDear;
    }
}
