using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Village.Shop.Pass;

/// <summary>
/// The levels and rewards of a season, and the quests of the day. Claims change the save at once; the animations follow
/// afterwards.
/// </summary>
public sealed class BattlePassDetailPanel : Component
{
    const int Levels = BattlePassCollectionDataSO.Levels;
    const float LanternSeconds = 0.25f;   // per level, while the shown level rises

    /// <summary>The gift of the day that unlocks a quest.</summary>
    [GiftOfTheDay] internal const string Gift = nameof(Place.BattlePass);

    /// <summary>All levels with their rewards.</summary>
    public CellList levels = null!;

    /// <summary>The quests of the shown day.</summary>
    public CellList questTabs = null!;

    /// <summary>The level of the next skin among the rewards.</summary>
    public LevelLantern prizeLantern = null!;

    /// <summary>The next skin among the rewards, which stays visible while the player scrolls.</summary>
    public ItemView prize = null!;

    /// <summary>The reached level.</summary>
    public Label levelText = null!;

    /// <summary>The next level.</summary>
    public Label nextText = null!;

    /// <summary>The day of the shown quests, counted from 1.</summary>
    public Label dayText = null!;

    /// <summary>Says that new quests open every day, or that the season has not begun.</summary>
    public Label tipText = null!;
    public ProgressBarUI xpBar = null!;

    /// <summary>The place in the bar to which claimed experience flies.</summary>
    public GameObject xpTip = null!;

    /// <summary>The time until the shown quests begin. Written in place of the tip.</summary>
    public Countdown untilQuests = null!;

    /// <summary>Opens the popup that sells the unlocking of all quests.</summary>
    public GameObject unlockAllQuestBtn = null!;

    /// <summary>Claims all finished quests and available rewards.</summary>
    public GameObject claimBtn = null!;

    /// <summary>The red dot on the button that claims, with <see cref="claimCount"/>.</summary>
    public GameObject claimNotice = null!;

    /// <summary>How many quests and rewards can be claimed.</summary>
    public Label claimCount = null!;

    /// <summary>Shows the price of the premium pass, and opens <see cref="BattlePassUnlockPanel"/>.</summary>
    public PriceButton buyBtn = null!;

    /// <summary>Shown in place of the quests if the season has not begun.</summary>
    public GameObject questLockObj = null!;

    BattlePassSaveData pass = null!;
    int season;   // index of the shown season
    int shownLevel;   // rises in steps after a claim, later than the level in the save
    bool isLocked;   // the shown season has not begun
    Cells<(int Level, BattlePassSaveData.RewardData Row), BattlePassRewardPairSlot>? rows;
    Cells<QuestSaveData.QuestData, BattlePassQuestTab>? quests;

    /// <param name="season">The current season, or a later one.</param>
    public void SetUp(BattlePassSaveData pass, int season)
    {
        (this.pass, this.season, isLocked) = (pass, season, pass.seasonId != season);
        shownLevel = isLocked ? 0 : pass.level;
        rows ??= levels.Bind<(int Level, BattlePassSaveData.RewardData Row), BattlePassRewardPairSlot>((slot, level) => slot.SetUp(
            level.Level, level.Row, isLit: level.Level <= shownLevel,
            this.pass.CanClaim(level.Row) && !isLocked, () => ClaimReward(slot, level.Row)));
        if (quests == null)
        {
            quests = questTabs.Bind<QuestSaveData.QuestData, BattlePassQuestTab>((tab, quest) => tab.SetUp(quest, this.pass, this));
            quests.Order = (a, b) => SortKey(a).CompareTo(SortKey(b));
        }
        Object.Show();
        Refresh();
        quests.ScrollToTop();
        StartRoutine(ScrollToFirst(), nameof(ScrollToFirst));
    }

    public void Refresh()
    {
        ShowLevel();
        RefreshClaims();
    }

    /// <summary>Updates everything but the level, which rises after the animation.</summary>
    void RefreshClaims()
    {
        ShowRewards();
        ShowQuests();
        var claimable = isLocked ? 0 : pass.CountClaimable();
        var ownsPass = pass.isBattlePassUnlocked;
        unlockAllQuestBtn.Shown = !isLocked && ownsPass && pass is { level: < Levels, HasClosedQuests: true };
        claimBtn.Shown = !isLocked && ownsPass;
        claimBtn.Get<Button>()!.Clickable = claimable > 0;
        buyBtn.Object.Shown = !isLocked && !ownsPass;
        if (Store.PriceOf(PassProducts.Premium) is { } price) buyBtn.SetUp(price.Amount, price.Currency, Place.IAP, static () => { });
        claimNotice.Shown = claimable > 0;
        claimCount.Text = claimable.ToString();
    }

    /// <summary>Shows the rewards of all levels, and the next skin among them.</summary>
    void ShowRewards()
    {
        IReadOnlyList<BattlePassSaveData.RewardData> all = isLocked ? BattlePassSaveData.RewardsOf(Look.Season) : pass.rewards!;
        rows!.Items = all.Select(static (row, index) => (index + 1, row));
        var next = SeasonLook.NextSkinLevel(shownLevel);
        prizeLantern.SetUp(next, isLit: next <= shownLevel, isPrize: true);
        var last = all[next - 1].rewards[^1];
        prize.SetUp(last.item, last.amount);
        prize.Look.Count = "";
    }

    /// <summary>The look of the shown season.</summary>
    SeasonLook Look => new(pass.type, SheetDataManager.Instance.battlePassCollectionData.GetData(pass.type).data[season]);

    void ShowLevel()
    {
        levelText.Text = $"{LocalizationHandler.GetText("Common/LevelText", "Level")} {shownLevel}";
        nextText.Text = Math.Min(shownLevel + 1, Levels).ToString();
        xpBar.Object.Shown = !isLocked && pass.level < Levels;
        if (xpBar.Object.Shown) xpBar.SetValue(pass.currentXP, pass.XpRequired);
    }

    /// <summary>Shows the quests of the day, and the time until they begin if that is tomorrow.</summary>
    void ShowQuests()
    {
        questLockObj.Shown = isLocked;
        tipText.Text = LocalizationHandler.GetText(isLocked ? "BattlePass/BPLock" : "BattlePass/UnlockNewQuest");
        untilQuests.Stop();
        if (!isLocked && pass.ShowsTomorrow) untilQuests.Until(GameDay.NextStart(TimeManager.GetCurrentTime()), pass.UpdateStatus);
        dayText.Text = isLocked ? "" : string.Format(LocalizationHandler.GetText("DailyGift/DayText", "Day {0}"), pass.ShownDay + 1);
        quests!.Items = isLocked ? [] : pass.GetAvailableQuests();
    }

    /// <summary>The order of the quests: first those to claim, then unfinished and locked ones, then claimed ones.</summary>
    int SortKey(QuestSaveData.QuestData quest) => pass.CanClaim(quest) ? 0 : quest.isClaimed ? 2 : 1;

    /// <summary>Scrolls to the first reward that can be claimed, or else to the next level.</summary>
    IEnumerator<Wait> ScrollToFirst()
    {
        yield return Wait.Frame;   // until the list is laid out
        if (rows!.CellOf(rows.Shown[FirstRow()]) is { } cell) levels.View?.FocusOnItem((Rect)cell.Object.Placement!, 0.6f);

        int FirstRow()
        {
            if (isLocked) return 0;
            var claimable = pass.rewards!.FindIndex(pass.CanClaim);
            return claimable >= 0 ? claimable : Math.Clamp(pass.level, 0, Levels - 1);
        }
    }

    // Claiming

    /// <summary>Claims the experience of a quest, which flies to the bar. Offers the pass to players who do not own it.</summary>
    internal void Claim(BattlePassQuestTab tab, QuestSaveData.QuestData quest)
    {
        if (!pass.CanClaim(quest))
        {
            if (!pass.isBattlePassUnlocked) UnlockAllQuest();
            return;
        }
        pass.Claim([quest]);
        SoundManager.Play("BattlePassQuestTab.claimSFX");
        FlyingPictures.Send(SpriteLibrary.Get("ui/icon-exp"), tab.Object, xpTip, 5, OnExperienceArrived);
        RefreshClaims();
    }

    /// <summary>Lets the shown level rise to the one in the save.</summary>
    void OnExperienceArrived()
    {
        if (IsActive) StartRoutine(RaiseLevel(), nameof(RaiseLevel));
    }

    /// <summary>
    /// Raises the shown level in steps, then scrolls to the next rewards. At the last level, opens the popup that claims all rewards.
    /// </summary>
    IEnumerator<Wait> RaiseLevel()
    {
        while (shownLevel < pass.level)
        {
            shownLevel++;
            SoundManager.Play("BattlePassDetailPanel.lanternSFX");
            RefreshClaims();
            ShowLevel();
            yield return Wait.RealSeconds(LanternSeconds);
        }
        ShowLevel();
        StartRoutine(ScrollToFirst(), nameof(ScrollToFirst));
        if (xpBar.Object.Shown) xpBar.SetValueTween(pass.currentXP, pass.XpRequired);
        if (pass.level == Levels && pass.CountClaimable() > 0) BattlePassClearPanel.Create(panel => panel.SetUp(Look, ClaimAll));
    }

    /// <summary>Claims the rewards of a level. If that is not possible, offers the pass or shows the reward's details.</summary>
    void ClaimReward(BattlePassRewardPairSlot slot, BattlePassSaveData.RewardData row)
    {
        var needsPass = row is { isUnlock: true, isClaimed: false } && !pass.isBattlePassUnlocked;
        if (isLocked) slot.Preview();
        else if (needsPass) UnlockAllQuest();
        else if (pass.Claim([row]) is { Count: > 0 } granted) ShowGranted(granted);
        else slot.Preview();
    }

    /// <summary>Updates the screen, and shows the granted rewards in a popup.</summary>
    void ShowGranted(List<RewardPackage> granted)
    {
        Refresh();
        RewardPanel.Create(panel => panel.SetUp(granted));
    }

    /// <summary>
    /// Claims all finished quests, then all available rewards. If the quests complete the last level,
    /// <see cref="BattlePassClearPanel"/> claims the rewards. Offers the pass to players who do not own it.
    /// </summary>
    public void ClaimAll()
    {
        if (!pass.isBattlePassUnlocked)
        {
            UnlockAllQuest();
            return;
        }
        var before = pass.level;
        pass.Claim(pass.quests?.questSaveData ?? []);
        if (before < Levels && pass.level == Levels && IsActive)
        {
            RefreshClaims();
            OnExperienceArrived();   // BattlePassClearPanel claims the rewards
            return;
        }
        var granted = pass.Claim(pass.rewards!);
        OnExperienceArrived();
        if (granted.Count > 0) RewardPanel.Create(panel => panel.SetUp(RewardPackage.SumByItem(granted), pass.UpdateStatus));
        RefreshIfOpen();
    }

    /// <summary>Unlocks a quest with a gift of the day, and claims it if it is already finished.</summary>
    internal void UnlockNow(BattlePassQuestTab tab, QuestSaveData.QuestData quest) => AdController.Instance.ShowRewardedAd(Gift, isEarned =>
    {
        if (!isEarned) return;
        pass.Unlock(quest);
        RefreshIfOpen();
        if (IsActive && pass.CanClaim(quest)) Claim(tab, quest);
    });

    /// <summary>Offers the premium pass; for the free pass, offers to unlock all quests.</summary>
    public void UnlockAllQuest()
    {
        if (pass.type == BattlePassType.Premium) BattlePassUnlockPanel.Create(panel => panel.SetUp(Look, RefreshIfOpen));
        else BattlePassUnlockAllQuestPanel.Create(panel => panel.SetUp(RefreshIfOpen));
    }

    /// <summary>Updates the screen after a purchase or gift, which may arrive after the screen has closed.</summary>
    void RefreshIfOpen()
    {
        if (IsActive) Refresh();
    }
}
