using Engine.Drawing;
using Engine.Interface;
using Game.Core;
using Game.Core.Data.Wallet;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Village.Shop.Market;

/// <summary>Sells a currency that the player has too little of, or wants more of, over the current screen.</summary>
[Template("PurchaseSuggestPanel")]
public sealed class PurchaseSuggesPanel : SinglePanel<PurchaseSuggesPanel>
{
    static readonly TimeSpan RefillDelay = TimeSpan.FromSeconds(1);   // balances only rise once a second

    public LocalizationTextUI title = null!;
    public List<ShopCard> packs = [];

    /// <summary>The player's balance, and the needed amount if it is higher.</summary>
    public Label balanceTmp = null!;

    /// <summary>The icon of the currency.</summary>
    public Image balanceSign = null!;

    /// <summary>When the needed amount will have come back by itself. Hidden if it never will.</summary>
    public Countdown wait = null!;

    /// <summary>The tab whose currency is sold, and the price that could not be paid, or 0.</summary>
    (ShopTag Type, int Needed) shown;

    /// <summary>
    /// What the popup showed before, if the player could not pay for it. It returns to that after the purchase.
    /// </summary>
    (ShopTag Type, int Needed)? previous;

    /// <summary>The tab of the shop that sells the same currency.</summary>
    public ShopTag Sells => shown.Type;

    /// <param name="type">The tab whose currency the popup sells.</param>
    /// <param name="needed">The price that could not be paid; 0 if it is not known.</param>
    public void SetUp(ShopTag type, int needed = 0)
    {
        previous = IsOpen && type != shown.Type ? shown : null;
        shown = (type, needed);
        Object.SiblingIndex = int.MaxValue;   // over the question that was open, if the player could not pay its price
        Show();
    }

    public override void Refresh()
    {
        var (type, needed) = shown;
        var tab = ShopTab.Of(type);
        var currency = CurrencyKind.Of(tab.Currency!.Value)!;
        var balance = currency.Amount;
        title.textID = needed > balance ? "PurchaseSuggestPanel/Title" : tab.Title;
        var owned = GameUtility.Amount(balance);
        balanceTmp.Text = needed > balance ? $"<color={Palette.Missing.ToHex()}>{owned}</color> / {GameUtility.Amount(needed)}" : owned;
        balanceSign.Sprite = SpriteLibrary.Get(currency.Picture!);
        if (needed > balance && CurrencyManager.Instance.TimeUntil(currency, needed) is { } time) wait.For(time + RefillDelay, Refresh);
        else wait.Object.Hide();
        packs.Fill(tab.Pages[0].Offers, (card, offer) => card.SetUp(offer, OnBought));
    }

    /// <summary>Returns to what was shown before, or closes. Updates the shop below, which may show the same packs.</summary>
    void OnBought()
    {
        if (IsOpen && previous is { } wanted && ConfirmMultiBuyPanel.Instance is null)   // otherwise the question below still waits for an answer
        {
            SetUp(wanted.Type, wanted.Needed);
            previous = null;
        }
        else if (IsOpen) Close();
        if (ShopPanel.Instance is { IsOpen: true } shop) shop.Refresh();
    }
}
