using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;
using Game.Village.Home;

namespace Game.Village.Shop.Offers;

/// <summary>Shows the three special offers of <see cref="FirstOffers"/>, and sells the current one.</summary>
public sealed class FirstPurchasePackPanel : SinglePanel<FirstPurchasePackPanel>, IOnPurchased
{
    const float StampAngle = 14;   // degrees by which every other stamp leans; those between lean half as far to the other side

    public LocalizationTextUI titleText = null!;

    /// <summary>The three offers in their order.</summary>
    public List<OfferParcel> parcels = [];

    /// <summary>Points from the popup's lower part to the current offer.</summary>
    public Rect tail = null!;

    /// <summary>The items of the current offer.</summary>
    public CellList rewardView = null!;

    public PriceButton buy = null!;

    /// <summary>Holds the stamps and the button to get one. Shown only for the first offer.</summary>
    public GameObject stampsObj = null!;

    /// <summary>The fields for stamps. The first child of each is its stamp.</summary>
    public List<GameObject> stamps = [];

    /// <summary>The button for the stamp of the day.</summary>
    public GiftButton watchBtn = null!;

    /// <summary>The width of the price button beside the stamps, and without them, in canvas units.</summary>
    public float narrowWidth = 480, fullWidth = 720;

    Cells<RewardPackage, RewardView>? goods;

    /// <summary>Opens the popup. If all offers are taken, only a message appears.</summary>
    public void SetUp()
    {
        if (FirstOffers.IsOver)
        {
            QuickMessagePopup.Say(LocalizationHandler.GetText("FirstPurchasePackPanel/Over"));
            return;
        }
        if (FirstOffers.Step > 0) SoundManager.Play("FirstPurchasePackPanel.nextSFX");
        FirstOffers.MarkSeen();
        WhenClosed(static () => HomeController.Instance?.CheckOffers());
        Show();
    }

    public override void Refresh()
    {
        var step = FirstOffers.Step;
        titleText.textID = step == 0 ? "FirstPurchase/FirstPurchasePack" : "BestOffer/OfferTitle";
        for (var i = 0; i < parcels.Count; i++) parcels[i].SetUp(FirstOffers.ProductOf(i), FirstOffers.ItemsOf(i), i - step);
        tail.At = tail.At with { X = parcels[step].Object.Placement!.At.X };
        (goods ??= rewardView.Bind<RewardPackage, RewardView>(static (card, line) => card.SetUp(line))).Items = FirstOffers.ItemsOf(step);
        buy.SetUp(FirstOffers.ProductOf(step), this);
        buy.confirmKey = titleText.textID;   // the popup opens by itself, perhaps under a click meant for something else
        ((Rect)buy.Object.Placement!).Width = step == 0 ? narrowWidth : fullWidth;
        stampsObj.Shown = step == 0;
        ShowStamps();
    }

    /// <summary>Shows the stamps that the player has, and updates the button for the next one.</summary>
    void ShowStamps()
    {
        for (var i = 0; i < stamps.Count; i++)
        {
            stamps[i].Shown = i < FirstOffers.StampsNeeded;
            var mark = stamps[i].Child(0);
            mark.Shown = i < FirstOffers.Stamps;
            mark.Rotation = i % 2 == 0 ? StampAngle : -StampAngle / 2;
        }
        watchBtn.SetUp(FirstOffers.Gift);
    }

    /// <summary>Takes the stamp of the day. The last one needed brings the first offer.</summary>
    public void WatchAd()
    {
        if (!FirstOffers.CanStamp) return;
        AdController.Instance.ShowRewardedAd(FirstOffers.Gift, isEarned =>
        {
            if (!isEarned) return;
            var isFull = FirstOffers.Stamp(out var parcel);
            SoundManager.Play("FirstPurchasePackPanel.stampSFX");
            if (isFull) ShowGranted(parcel);
            else QuickMessagePopup.Say(LocalizationHandler.GetText("Common/WatchAd"));
            if (IsOpen) ShowStamps();
        });
    }

    void IOnPurchased.OnPurchaseCompleted(string productId) => ShowGranted(FirstOffers.Grant(productId));

    /// <summary>Closes the popup and shows the granted items.</summary>
    void ShowGranted(List<RewardPackage> parcel)
    {
        SoundManager.Play("FirstPurchasePackPanel.purchaseSFX");
        if (IsOpen) Close();
        RewardPanel.Create(panel => panel.SetUp(parcel));
    }
}
