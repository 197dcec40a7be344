using Engine.Interface;
using Engine.Skeletons;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Journey.Dungeon.Run;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>Shown when the hunters have lost. Once per stage they can be revived, for gems or a gift of the day.</summary>
public sealed class DungeonLosePanel : SinglePanel<DungeonLosePanel>
{
    [GiftOfTheDay] const string Gift = "DungeonRevive";

    public LocalizationTextUI titleText = null!, adviceText = null!;
    public Label stageText = null!;

    /// <summary>The run's rewards, which the player keeps.</summary>
    public RewardStripView rewards = null!;

    /// <summary>The panel's background.</summary>
    public Rect sheet = null!;
    public float lowSheetHeight = 300, highSheetHeight = 414;   // without and with rewards, in canvas units
    public PriceButton reviveGemBtn = null!;
    public GiftButton reviveAdBtn = null!;   // revives for a gift of the day

    /// <summary>For players who use keys, the gift is selected first; if there is none, the button to leave.</summary>
    public SelectedLast leaveBtn = null!;

    /// <summary>The hunters' figures.</summary>
    public SkeletonGraphic zeduz = null!, rovo = null!;

    bool hasRevive;   // a revival is still allowed on this stage
    Action<bool>? onContinue;   // called with true for a revival, false to leave

    static BattleDungeonController Run => BattleDungeonController.Instance!;

    /// <param name="why">The text key of the title.</param>
    /// <param name="advice">The text key of the old man's advice.</param>
    /// <param name="hasRevive">A revival is still allowed on this stage.</param>
    /// <param name="onContinue">Called with true for a revival, false to leave.</param>
    /// <param name="brokenRule">Names the challenge rule that has lost the run. Shown instead of the advice.</param>
    public void SetUp(string why, string advice, bool hasRevive, Action<bool> onContinue, string? brokenRule = null)
    {
        (titleText.textID, adviceText.textID) = (why, brokenRule is null ? advice : "");
        if (brokenRule != null) adviceText.Get<Label>()!.Text = brokenRule;
        (this.hasRevive, this.onContinue) = (hasRevive, onContinue);
        Show();
        zeduz.Animation.Set("katana/die", loop: false);
        rovo.Animation.Set("bow/die", loop: false);
        SoundManager.Instance?.ChangeMusic(SoundCatalogue.Clip("DungeonLosePanel.themeSFX"), 0.6f, noFade: true);
        SoundManager.Play("DungeonLosePanel.penSFX");
    }

    public override void Refresh()
    {
        stageText.Text = Run.StageName;
        rewards.SetUp(Run.Earned);
        sheet.Height = Run.Earned.Count > 0 ? highSheetHeight : lowSheetHeight;
        reviveGemBtn.Object.Shown = hasRevive;
        reviveAdBtn.Object.Shown = hasRevive;
        reviveAdBtn.SetUp(Gift);
        leaveBtn.IsOn = reviveAdBtn.Get<Button>()!.Clickable;
        SetUpGemButton();
    }

    protected override void OnEnabled() => CurrencyManager.onUpdated += OnCurrencyChanged;

    protected override void OnDisabled()
    {
        CurrencyManager.onUpdated -= OnCurrencyChanged;
        base.OnDisabled();
    }

    /// <summary>The player may get gems while the panel is open.</summary>
    void OnCurrencyChanged(CurrencyKind currency, int value, int max, int change)
    {
        if (currency == CurrencyKind.Gem) SetUpGemButton();
    }

    void SetUpGemButton()
    {
        var price = SheetDataManager.Instance.dungeonConfigData.reviveGem;
        var standsOut = !leaveBtn.IsOn && PurchaseHandler.BalanceOf(CurrencyType.gem) >= price;   // not beside the free choice
        reviveGemBtn.Get<TagLook>()!.Kind = standsOut ? TagKind.Amber : TagKind.Indigo;
        reviveGemBtn.SetUp(price, CurrencyType.gem, Place.DungeonRevive, Revive);
    }

    public void ReviveWithGift() => AdController.Instance.ShowRewardedAd(Gift, isGiven => { if (isGiven) Revive(); });

    /// <summary>Closes the panel and reports that the player has paid for a revival.</summary>
    void Revive()
    {
        SoundManager.Play("DungeonLosePanel.reviveSFX");
        Answer(ref onContinue, true);
    }

    /// <summary>Leaves the run. Asks first if a revival is still possible.</summary>
    public async void Leave()
    {
        if (hasRevive && !await ConfirmPanel.Ask(LocalizationHandler.GetText(Run.Kind.GiveUpQuestion), isUnexpected: true)) return;
        SoundManager.Play("DungeonLosePanel.leaveSFX");
        Answer(ref onContinue, false);
    }

    public override void OnBack() => Leave();
}
