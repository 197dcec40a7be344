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

/// <summary>The shop of Halloween or Christmas, in which everything costs candy.</summary>
[Template("EventShopPanel")]
public sealed class HalloweenShopPanel : SinglePanel<HalloweenShopPanel>
{
    /// <summary>The packs on the first and on the second shelf.</summary>
    public List<CandyOffer> normalBtns = [], epicBtns = [];

    Holiday holiday = null!;

    public void SetUp(Holiday holiday)
    {
        this.holiday = holiday;
        HolidayPart.Show(this, holiday);
        Show();
    }

    public override void Refresh()
    {
        normalBtns.Fill(holiday.CandyShop.Where(pack => pack.id!.Contains(holiday.SimpleIdPart)), static (good, pack) => good.SetUp(pack));
        epicBtns.Fill(holiday.CandyShop.Where(pack => pack.id!.Contains(holiday.EpicIdPart)), static (good, pack) => good.SetUp(pack));
    }
}

/// <summary>A pack in the holiday shop. The first press asks for confirmation, a second one soon after it buys.</summary>
public sealed class CandyOffer : Component
{
    const float ConfirmSeconds = 3;   // after the first press, within which a second one buys

    public ItemView card = null!;

    /// <summary>How often the player can still buy the pack.</summary>
    public Label limitText = null!;
    public PriceButton buy = null!;
    public GameObject soldOutObj = null!;

    ShopButtonData data = null!;
    bool isConfirming;   // the next press buys

    public void SetUp(ShopButtonData data)
    {
        this.data = data;
        card.SetUp(ItemData.Of(data.listItem[0].id), PackContents.Amount(data.listItem[0].quantity));
        limitText.Text = string.Format(LocalizationHandler.GetText("Halloween/LimitText"), data.PurchasesLeft);
        limitText.Object.Shown = buy.Object.Shown = data.PurchasesLeft > 0;
        soldOutObj.Shown = data.PurchasesLeft <= 0;
        buy.mayPay = () => !buy.CanPay || Confirm();
        SetConfirming(false);
    }

    /// <summary>Returns whether this is the second press. The first one only changes the button's text.</summary>
    bool Confirm()
    {
        if (isConfirming) return true;
        SoundManager.Play("HalloweenShopPanel.confirmSFX");
        SetConfirming(true);
        CancelCall(StopConfirming);
        CallLater(StopConfirming, ConfirmSeconds);
        return false;
    }

    void StopConfirming() => SetConfirming(false);

    /// <summary>Shows the price, or asks for the second press.</summary>
    void SetConfirming(bool isConfirming)
    {
        this.isConfirming = isConfirming;
        var look = buy.Get<TagLook>()!;
        look.label!.Text = isConfirming ? LocalizationHandler.GetText("EventShopPanel/Confirm") : "";
        look.Kind = isConfirming ? TagKind.Jade : TagKind.Indigo;
        buy.SetUp(data.price, data.currencyType, Place.HalloweenShop, Grant);
    }

    /// <summary>Grants the pack, saves it and shows it, unless the player has already bought all of them.</summary>
    void Grant()
    {
        if (data.PurchasesLeft <= 0) return;
        var goods = PackContents.Of(data);
        DataManager.Instance.userProgressSaveData.Purchase(data.id!);
        RewardHandleController.Instance.ApplyReward(goods, Place.HalloweenShop);
        SoundManager.Play("HalloweenShopPanel.candySFX");
        RewardPanel.Create(panel => panel.SetUp(goods));
        SetUp(data);
    }
}
