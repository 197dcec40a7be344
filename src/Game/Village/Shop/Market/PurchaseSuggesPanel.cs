using Engine.Interface;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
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
        var goods = SheetDataManager.Instance.shopItemData;
        var (list, currency, name) = type switch
        {
            ShopTag.Gem => (goods.gemTab, CurrencyType.gem, "ShopPanel/TabGem"),
            ShopTag.Coins => (goods.coinTab, CurrencyType.coin, "ShopPanel/TabCoins"),
            ShopTag.Enegry => (goods.enegryTab, CurrencyType.energy, "ShopPanel/TabEnergy"),
            _ => (goods.towerTicketData, CurrencyType.towerTicket, "ShopPanel/TabTowerTicket"),
        };
        var balance = Core.Data.Wallet.PurchaseHandler.BalanceOf(currency);
        title.textID = needed > balance ? "PurchaseSuggestPanel/Title" : name;
        var owned = GameUtility.Amount(balance);
        balanceTmp.Text = needed > balance ? $"<color={Palette.Missing.ToHex()}>{owned}</color> / {GameUtility.Amount(needed)}" : owned;
        balanceSign.Sprite = Engine.Drawing.SpriteLibrary.Get(CurrencyKind.Of(currency)!.Picture!);
        packs.Fill(list.Index(), (card, pack) =>
            card.SetUp(new ShopOffer(pack.Item, type, 0, pack.Index), ShopPanel.PictureOf(pack.Item, type, pack.Index), "", OnBought));
        Object.SiblingIndex = int.MaxValue;   // whoever asked for more of it than he can pay has that question above this sheet
        Show();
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
