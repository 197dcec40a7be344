using Engine.Interface;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>The screen for wishes: normal ones with the blue lantern, legend wishes with the golden one.</summary>
public sealed class GachaPanel : SinglePanel<GachaPanel>
{
    /// <summary>The gift of the day that a free wish uses up. Only the first normal one of each day uses up none.</summary>
    [GiftOfTheDay] const string Gift = nameof(Place.Gacha);

    public GachaCutSceneComponent gachaCutScene = null!;

    /// <summary>The buttons for free normal wishes and for free legend wishes.</summary>
    public FreeWishButton normalFree = null!, premiumFree = null!;

    /// <summary>Makes ten normal wishes if the player owns that many, else one.</summary>
    public PriceButton normalBtn = null!;

    /// <summary>Makes one legend wish.</summary>
    public PriceButton premiumBtn = null!;

    /// <summary>Makes ten legend wishes for gems.</summary>
    public PriceButton multiPremiumBtn = null!;

    /// <summary>Makes ten legend wishes that the player owns.</summary>
    public PriceButton amuletBtn = null!;
    public Button wishListBtn = null!;

    /// <summary>The text of the button for normal wishes: it makes one, or ten.</summary>
    public Label normalText = null!;

    /// <summary>Says how many legend wishes are left until a sure Epic scroll.</summary>
    public Label premiumCounterTmp = null!;

    /// <summary>How many legend wishes count toward the next sure Epic scroll, "4/11".</summary>
    public Label countText = null!;

    /// <summary>Fills with each legend wish that counts toward the next sure Epic scroll.</summary>
    public Image counterBar = null!;

    /// <summary>The chances by quality. Legend wishes never bring Common scrolls, so theirs begin one quality later.</summary>
    public List<Label> normalRates = [], premiumRates = [];

    /// <summary>Pictures of the first scrolls on the wish list.</summary>
    public List<Image> wished = [];

    /// <summary>The currency that the last wish has cost; null before the first one.</summary>
    CurrencyType? lastCurrency;

    /// <summary>Sets up the button that makes the same wish again; null if that is not offered.</summary>
    Action<PriceButton>? setUpAgainButton;

    static UserData User => DataManager.Instance.userSaveData;
    static UserProgressSaveData Progress => DataManager.Instance.userProgressSaveData;
    static GameInfo Info => SheetDataManager.Instance.gameInfo;

    /// <summary>How many normal wishes the player owns.</summary>
    static int NormalWishes => DataManager.Instance.currency.normalWish;

    public void SetUp()
    {
        Wishing.Init();
        for (var i = 0; i < normalRates.Count; i++) normalRates[i].Text = $"{Info.gachaRate[i]}%";
        for (var i = 0; i < premiumRates.Count; i++) premiumRates[i].Text = $"{Info.gachaPremiumRate[i + 1]}%";
        Show();
    }

    /// <summary>Updates all buttons and counts. Also called after each wish and each change of the wish list.</summary>
    public override void Refresh()
    {
        if (IsDestroyed) return;   // the wish list can stay open longer than this screen
        var now = TimeManager.GetCurrentTime();
        normalFree.SetUp(Wishing.FreeNormal, Info.totalAdClaimNormalGacha, GameDay.NextStart(now), Refresh);
        premiumFree.SetUp(Wishing.FreePremium, Info.totalAdClaimPremiumGacha,
            GameDay.StartOf(GameDay.FromTicks(User.timeGetPremiumGachaByTicks)).AddDays(UserProgressSaveData.DaysBetweenPremiumWishes), Refresh);

        var toEpic = Wishing.numberToEpic - User.premiumGachaCount;
        counterBar.Fill = (float)User.premiumGachaCount / Wishing.numberToEpic;
        countText.Text = $"{User.premiumGachaCount}/{Wishing.numberToEpic}";
        premiumCounterTmp.Text = GameUtility.Pluralize(LocalizationHandler.GetText("Gacha/ProgressPremium"), toEpic,
            Qualities.NameOf(EquipRank.Epic), LocalizationHandler.GetText("Gacha/Item/Scroll"));
        wished.Fill(DataManager.Instance.miracleList, static (picture, wish) => picture.Sprite = MiraclePanel.IconOf(wish));
        wishListBtn.Clickable = User.Lesson == VillageLesson.Over;
        SetUpPrice();
        setUpAgainButton?.Invoke(gachaCutScene.againBtn);
        NoticeIcon.RecheckState();
    }

    protected override void OnEnabled() => CurrencyManager.onUpdated += OnCurrencyChanged;

    protected override void OnDisabled()
    {
        CurrencyManager.onUpdated -= OnCurrencyChanged;
        base.OnDisabled();
    }

    void OnCurrencyChanged(CurrencyKind currency, int value, int max, int change)
    {
        if (currency == CurrencyKind.NormalWish || currency == CurrencyKind.LegendWish) SetUpPrice();
    }

    /// <summary>Sets up the four buttons that cost something.</summary>
    void SetUpPrice()
    {
        normalText.Text = LocalizationHandler.GetText(NormalWishCount > 1 ? "GachaPanel/MultiTicket" : "GachaPanel/NormalOpen");
        SetUpNormalButton(normalBtn, NormalWishCount);
        SetUpPremiumButton(premiumBtn);
        SetUpButton(multiPremiumBtn, Info.priceMultiPremiumGacha, CurrencyType.gem, MultiPremium);
        SetUpButton(amuletBtn, Wishing.MultiCount, CurrencyType.legendWish, MultiPremium);
    }

    /// <summary>How many normal wishes the button makes: ten at once if the player has that many.</summary>
    static int NormalWishCount => !Wishing.IsLesson && NormalWishes >= Wishing.MultiCount ? Wishing.MultiCount : 1;

    /// <summary>
    /// Offers normal wishes. If the player owns none, offers a single one for gems, which is free in the lesson.
    /// </summary>
    void SetUpNormalButton(PriceButton button, int count)
    {
        if (NormalWishes > 0) SetUpButton(button, count, CurrencyType.normalWish, () => Normal(count));
        else SetUpButton(button, Wishing.IsLesson ? 0 : Info.priceNormalGacha, CurrencyType.gem, () => Normal(1));
    }

    /// <summary>Offers a legend wish: one that the player owns, or else one for gems.</summary>
    void SetUpPremiumButton(PriceButton button)
    {
        if (DataManager.Instance.currency.legendWish > 0) SetUpButton(button, 1, CurrencyType.legendWish, MakeLegendWish);
        else SetUpButton(button, Info.pricePremiumGacha, CurrencyType.gem, MakeLegendWish);
    }

    /// <summary>Sets price and action of a wish button. During the lesson, only the one for normal wishes works.</summary>
    void SetUpButton(PriceButton button, int price, CurrencyType currency, Action wish)
    {
        button.Get<Button>()!.Clickable = ReferenceEquals(button, normalBtn) || User.Lesson is not (VillageLesson.FindWishes or VillageLesson.Wish);
        button.mayPay = Connection.RequireInternet;
        button.hasNewPrice = HasNewPrice(button, currency);
        button.confirmKey = button.hasNewPrice ? "GachaPanel/PremiumOpen" : "";
        button.SetUp(price, currency, Place.Gacha, () =>
        {
            if (currency == CurrencyType.gem) button.hasNewPrice = false;
            lastCurrency = currency;
            wish();
        });
    }

    /// <summary>
    /// Whether a button costs gems, but something else before, until the player pays gems with it. For the button that repeats the last
    /// wish, that wish counts.
    /// </summary>
    bool HasNewPrice(PriceButton button, CurrencyType currency)
    {
        if (currency != CurrencyType.gem) return false;
        if (ReferenceEquals(button, gachaCutScene.againBtn)) return WasOther(lastCurrency);
        return button.hasNewPrice || WasOther(button.Currency);

        static bool WasOther(CurrencyType? before) => before is not (null or CurrencyType.gem);
    }

    // Free wishes: the first normal one of each day is simply free, the others are gifts of the day

    /// <summary>Makes a free normal wish. All but the first one of the day use up a gift of the day.</summary>
    public void NormalGachaWithAd()
    {
        if (!Wishing.HasFreeNormal) return;
        if (Progress.adClaimNormalGachaCount == 0) Claim(true);
        else AdController.Instance.ShowRewardedAd(Gift, Claim);

        void Claim(bool isEarned)
        {
            if (!isEarned) return;
            Progress.adClaimNormalGachaCount++;
            lastCurrency = CurrencyType.free;
            Normal(1);
        }
    }

    /// <summary>Makes a free legend wish, for a gift of the day.</summary>
    public void PremiumGachaWithAd()
    {
        if (!Wishing.HasFreePremium || !Connection.RequireInternet()) return;
        AdController.Instance.ShowRewardedAd(Gift, isEarned =>
        {
            if (!isEarned) return;
            Progress.adClaimPremiumGachaCount++;
            lastCurrency = CurrencyType.free;
            MakeLegendWish();
        });
    }

    // The wishes. Their scrolls are in the inventory before the animation begins

    /// <summary>Makes normal wishes and shows their scrolls. Then offers another one, for free if that is possible.</summary>
    void Normal(int count) => ShowWishes(GachaType.Normal, Wishing.Normal(count), button =>
    {
        if (Wishing.HasFreeNormal) SetUpButton(button, 0, CurrencyType.normalWish, NormalGachaWithAd);
        else SetUpNormalButton(button, 1);
    });

    /// <summary>
    /// Makes a legend wish and shows its scroll. Then offers another one, but not after the last free wish: a quick second
    /// press would pay for it.
    /// </summary>
    void MakeLegendWish()
    {
        var wishes = Wishing.Premium();
        var wasLastFree = lastCurrency == CurrencyType.free && !Wishing.HasFreePremium;
        ShowWishes(GachaType.Premium, wishes, wasLastFree ? null : OfferAnother);

        void OfferAnother(PriceButton button)
        {
            if (Wishing.HasFreePremium) SetUpButton(button, 0, CurrencyType.legendWish, PremiumGachaWithAd);
            else SetUpPremiumButton(button);
        }
    }

    /// <summary>Makes ten legend wishes, which the player has paid for, and shows their scrolls.</summary>
    void MultiPremium() => ShowWishes(GachaType.MultiPremium, Wishing.MultiPremium(), null);

    /// <summary>Shows the scrolls of wishes that were already made. During the lessons, the screen closes afterwards.</summary>
    void ShowWishes(GachaType type, List<Wish> wishes, Action<PriceButton>? setUpAgainButton)
    {
        AnalyticsController.LogEvent("gacha", ("type", type.ToString()), ("scrolls", wishes.Count));
        SoundManager.Instance?.PlaySFX(SFX.clickGachaCardSFX, 1, 0);
        this.setUpAgainButton = setUpAgainButton;
        Refresh();
        gachaCutScene.againBtn.Object.Shown = setUpAgainButton != null && User.Lesson == VillageLesson.Over;
        gachaCutScene.Gacha(type, wishes, () =>
        {
            if (User.Lesson != VillageLesson.Over) Close();   // the next lesson waits in the village
        });
    }

    /// <summary>Tells the player that a grey button works after the lessons.</summary>
    public void SayAfterLessons() => LockMessagePopUp.Say(LocalizationHandler.GetText("UnlockLevel/Lessons"));

    /// <summary>Opens the wish list. Does nothing during the lessons.</summary>
    public void OnClickWishList()
    {
        if (User.Lesson == VillageLesson.Over) MiraclePanel.Create(panel => panel.SetUp(Refresh));
    }

    /// <summary>While scrolls of a wish are shown, opens them or returns to the lanterns; otherwise closes the screen.</summary>
    public override void OnBack()
    {
        if (gachaCutScene.IsShowing) gachaCutScene.CloseGachaContent();
        else base.OnBack();
    }
}
