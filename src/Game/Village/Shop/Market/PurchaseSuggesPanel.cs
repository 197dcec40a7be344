using Engine.Drawing;
using Engine.Interface;
using Game.Core;
using Game.Core.Data.Wallet;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Village.Shop.Market;

/// <summary>Something is missing to pay with, or somebody wants more of it: here it is, without leaving the screen.</summary>
[Template("PurchaseSuggestPanel")]
public sealed class PurchaseSuggesPanel : SinglePanel<PurchaseSuggesPanel>
{
    public LocalizationTextUI title = null!;
    public List<ShopCard> packs = [];

    /// <summary>What the player has of it now.</summary>
    public Label balanceTmp = null!;
    public Image balanceSign = null!;

    (ShopTag Type, int Needed) shown;

    /// <summary>What lay here when gems for it were missing: it comes back with them.</summary>
    (ShopTag Type, int Needed)? before;

    public ShopTag Sells => shown.Type;

    /// <param name="needed">The price that could not be paid, if it is known.</param>
    public void SetUp(ShopTag type, int needed = 0)
    {
        before = IsOpen && type != shown.Type ? shown : null;
        shown = (type, needed);
        Object.SiblingIndex = int.MaxValue;   // whoever asked for more of it than he can pay has that question above this sheet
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
        packs.Fill(tab.Pages[0].Offers, (card, offer) => card.SetUp(offer, OnBought));
    }

    /// <summary>The counter behind this sheet may have promised the same double.</summary>
    void OnBought()
    {
        if (IsOpen && before is { } wanted && ConfirmMultiBuyPanel.Instance is null)   // otherwise that question waits for the gems
        {
            SetUp(wanted.Type, wanted.Needed);
            before = null;
        }
        else if (IsOpen) Close();
        if (ShopPanel.Instance is { IsOpen: true } shop) shop.OnClickPage();
    }
}
