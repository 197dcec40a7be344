using Engine.Drawing;
using Engine.Interface;
using Game.Core;
using Game.Core.Data.Wallet;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Village.Shop.Market;

/// <summary>
/// Confirms a purchase in the shop: shows what the pack contains, and lets the player choose how many, if the shop sells
/// several. If the price is too high, <see cref="PurchaseSuggesPanel"/> opens over it and returns to it.
/// </summary>
public sealed class ConfirmMultiBuyPanel : SinglePanel<ConfirmMultiBuyPanel>, IStacks
{
    const int MaxPacks = 99;   // in one purchase
    const float HeightForOne = 519, HeightForMany = 630;   // of the popup in canvas units; higher with the choice of an amount

    /// <summary>The pack's name.</summary>
    public Label nameTmp = null!;

    /// <summary>
    /// The packs times the amount in each, "3 × 50". Hidden for a single pack, and if several contain more than that: the monthly
    /// card's bonus is rounded down only once.
    /// </summary>
    public Label numberOfPackTmp = null!;

    /// <summary>How many of the pack's item the player already owns. Hidden for currencies.</summary>
    public Label ownedTmp = null!;
    public Image icon = null!;

    /// <summary>The popup's background. It is higher if the player can choose how many packs to buy.</summary>
    public Rect sheet = null!;

    /// <summary>The items and the honour of the packs.</summary>
    public List<ItemLine> lines = [];

    /// <summary>Lets the player choose how many packs to buy. Hidden if only one can be bought.</summary>
    public Stepper stepper = null!;
    public PriceButton acceptButton = null!;

    ShopOffer offer = null!;
    Action? onAction;   // called after a purchase

    /// <param name="onAction">Called after a purchase.</param>
    public void SetUp(string packName, ShopOffer offer, Action? onAction = null)
    {
        (this.offer, this.onAction) = (offer, onAction);
        nameTmp.Text = packName;
        icon.Sprite = SpriteLibrary.Get(offer.Picture);
        stepper.Object.Shown = offer.SellsMany;
        sheet.Size = sheet.Size with { Y = offer.SellsMany ? HeightForMany : HeightForOne };
        stepper.Changed -= SetUpInfo;
        stepper.SetUp(1, MaxPacks, 1);
        stepper.Changed += SetUpInfo;
        Show();
    }

    public override void Refresh() => SetUpInfo(stepper.Value);

    /// <summary>Shows what this many packs contain and cost.</summary>
    void SetUpInfo(int packs)
    {
        var (goods, inPack) = (offer.ItemsOf(packs), offer.AmountOf(offer.Pack.listItem[0]));
        lines.Fill(goods, static (line, good) => line.SetUp(good.id, good.amount));
        numberOfPackTmp.Object.Shown = packs > 1 && inPack > 1 && packs * inPack == goods[0].amount;
        numberOfPackTmp.Text = $"{packs} × {GameUtility.Amount(inPack)}";
        ownedTmp.Object.Parent!.Shown = CurrencyKind.ByRewardId(offer.Pack.listItem[0].id) is null && offer.SellsMany;   // balances are shown above
        ownedTmp.Text = GameUtility.Amount(Blacksmith.Forge.Forging.Owned(offer.Pack.listItem[0].id));
        offer.SetUp(acceptButton, OnBought, packs);
    }

    /// <summary>Closes the popup and tells the caller.</summary>
    void OnBought()
    {
        Close();
        onAction?.Invoke();
    }
}
