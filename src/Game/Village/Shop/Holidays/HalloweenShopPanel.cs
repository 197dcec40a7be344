using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Sound;

namespace Game.Village.Shop.Holidays;

/// <summary>The holiday shop, in which everything costs candy.</summary>
[Template("EventShopPanel")]
public sealed class HalloweenShopPanel : SinglePanel<HalloweenShopPanel>
{
    public List<CandyGood> normalBtns = [], epicBtns = [];

    Holiday holiday = null!;

    public void SetUp(Holiday holiday)
    {
        this.holiday = holiday;
        HolidayPart.Show(this, holiday);
        Show();
    }

    public override void Refresh()
    {
        normalBtns.Fill(holiday.CandyShop.Where(pack => pack.id!.Contains(holiday.Simple)), static (good, pack) => good.SetUp(pack));
        epicBtns.Fill(holiday.CandyShop.Where(pack => pack.id!.Contains(holiday.Epic)), static (good, pack) => good.SetUp(pack));
    }
}

/// <summary>A pack in the holiday shop. The first press asks for confirmation, a second one soon after it buys.</summary>
public sealed class CandyGood : Component
{
    const float AsksFor = 3;   // seconds

    public ItemView card = null!;
    public Label limitText = null!;
    public PriceButton buy = null!;
    public GameObject soldOutObj = null!;

    ShopButtonData data = null!;
    bool asks;

    public void SetUp(ShopButtonData data)
    {
        this.data = data;
        card.SetUp(ItemData.Of(data.listItem[0].id), PackGoods.Amount(data.listItem[0].quantity));
        limitText.Text = string.Format(LocalizationHandler.GetText("Halloween/LimitText"), data.PurchasesLeft);
        limitText.Object.Shown = buy.Object.Shown = data.PurchasesLeft > 0;
        soldOutObj.Shown = data.PurchasesLeft <= 0;
        buy.mayPay = () => !buy.CanPay || Confirm();
        Ask(false);
    }

    bool Confirm()
    {
        if (asks) return true;
        SoundManager.Play("HalloweenShopPanel.confirmSFX");
        Ask(true);
        CancelCall(Forget);
        CallLater(Forget, AsksFor);
        return false;
    }

    void Forget() => Ask(false);

    void Ask(bool asks)
    {
        this.asks = asks;
        var look = buy.Get<TagLook>()!;
        look.label!.Text = asks ? LocalizationHandler.GetText("EventShopPanel/Confirm") : "";
        look.Kind = asks ? TagKind.Jade : TagKind.Indigo;
        buy.SetUp(data.price, data.currencyType, Place.HalloweenShop, Give);
    }

    void Give()
    {
        if (data.PurchasesLeft <= 0) return;
        var goods = PackGoods.Of(data);
        DataManager.Instance.userProgressSaveData.Purchase(data.id!);
        RewardHandleController.Instance.ApplyReward(goods, Place.HalloweenShop);
        SoundManager.Play("HalloweenShopPanel.candySFX");
        RewardPanel.Create(panel => panel.SetUp(goods));
        SetUp(data);
    }
}
