using Engine.Drawing;
using Engine.Interface;
using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Village.Shop.Market;

/// <summary>How many packs of one material: one price for all of them.</summary>
public sealed class ConfirmMultiBuyPanel : SinglePanel<ConfirmMultiBuyPanel>
{
    const int Most = 99;

    public Label nameTmp = null!, quantityTmp = null!, numberOfPackTmp = null!, ownedTmp = null!;
    public Image icon = null!;
    public Stepper stepper = null!;
    public PriceButton acceptButton = null!;

    ShopOffer offer = null!;
    Action? onAction;

    public void SetUp(string text, ShopOffer offer, Action? onAction = null)
    {
        (this.offer, this.onAction) = (offer, onAction);
        nameTmp.Text = text;
        icon.Sprite = SpriteLibrary.Get(SheetDataManager.Instance.itemDictionaryData.GetById(offer.Pack.listItem[0].id).ToIcon()!);
        stepper.Changed -= SetUpInfo;
        stepper.SetUp(1, Most, 1);
        stepper.Changed += SetUpInfo;
        SetUpInfo(1);
        Show();
    }

    void SetUpInfo(int packs)
    {
        var line = offer.Pack.listItem[0];
        quantityTmp.Text = GameUtility.Amount(PackGoods.Amount(line.quantity, packs));
        numberOfPackTmp.Text = $"{packs} × {GameUtility.Amount(line.quantity)}";
        ownedTmp.Text = $"{GameUtility.Amount(Blacksmith.Forge.Anvil.Owned(line.id))}";
        acceptButton.SetUp(offer.Pack.price * packs, offer.Pack.currencyType, Place.ShopMaterial, () => Buy(packs));
    }

    void Buy(int packs)
    {
        ShopOffer.Grant(PackGoods.Of(offer.Pack, packs: packs), Place.Shop);
        Close();
        onAction?.Invoke();
    }
}
