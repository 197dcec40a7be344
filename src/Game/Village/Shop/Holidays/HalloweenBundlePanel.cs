using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Services;

namespace Game.Village.Shop.Holidays;

/// <summary>Sells the bundles of Halloween or Christmas. Their prices come from the store.</summary>
[Template("EventBundleShopPanel")]
public sealed class HalloweenBundlePanel : SinglePanel<HalloweenBundlePanel>
{
    public List<EventBundleView> bundles = [];

    Holiday holiday = null!;

    public void SetUp(Holiday holiday)
    {
        this.holiday = holiday;
        HolidayPart.Show(this, holiday);
        Show();
    }

    public override void Refresh()
    {
        for (var i = 0; i < bundles.Count; i++) bundles[i].SetUp(holiday.Packs[i]);
    }
}

/// <summary>A holiday bundle. The player can only ever buy a limited number of each.</summary>
public sealed class EventBundleView : Component, IOnPurchased
{
    public Image picture = null!;

    /// <summary>Pictures of the bundle's items and honour. Spare ones are hidden.</summary>
    public List<Image> icons = [];

    /// <summary>The amounts of the bundle's items and honour, in the order of <see cref="icons"/>.</summary>
    public List<Label> amounts = [];

    /// <summary>How often the player can still buy the bundle.</summary>
    public Label limitText = null!;
    public PriceButton buy = null!;
    public GameObject soldOutObj = null!;

    ShopButtonData data = null!;

    /// <summary>The bundle's items and honour. The active monthly card adds a tenth to both.</summary>
    List<RewardPackage> Goods => [.. data.listItem.Append(new ShopButtonData.ItemPack(PackContents.Honour, data.honor))
        .Select(static line => new RewardPackage(ItemData.Of(line.id), PackContents.Amount(line.quantity)))];

    public void SetUp(ShopButtonData data)
    {
        this.data = data;
        picture.Sprite = SpriteLibrary.Get($"icons/shop/{data.id}");
        var goods = Goods;
        for (var i = 0; i < icons.Count; i++)
        {
            icons[i].Object.Shown = amounts[i].Object.Shown = i < goods.Count;
            if (i >= goods.Count) continue;
            icons[i].Sprite = goods[i].item.Picture;
            amounts[i].Text = GameUtility.Amount(goods[i].amount);
        }
        limitText.Text = string.Format(LocalizationHandler.GetText("Halloween/LimitText"), data.PurchasesLeft);
        buy.SetUp(data.id!, this);
        buy.Object.Shown &= data.PurchasesLeft > 0;
        limitText.Object.Shown = data.PurchasesLeft > 0;
        soldOutObj.Shown = data.PurchasesLeft <= 0;
    }

    void IOnPurchased.OnPurchaseCompleted(string productId)
    {
        var goods = Goods;
        DataManager.Instance.userProgressSaveData.Purchase(data.id!);
        PackContents.Grant(goods, Place.HalloweenBundleShop, productId);
        if (!IsDestroyed) SetUp(data);
    }
}
