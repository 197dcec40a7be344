using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;
using Game.Village.Shop;
using Place = Game.Core.Data.Place;

namespace Game.Village.Progression.Days;

/// <summary>The check-in calendar: a house with a window for each day, and four streak rewards.</summary>
public sealed class DailyRewardPanel : SinglePanel<DailyRewardPanel>
{
    /// <summary>How many missed days can be claimed per game day.</summary>
    public const int MAX_RECLAIM_AD = 3;

    const int DaysInRow = 7;   // windows side by side; each has its own chime
    const float SecondsAfterReset = 3;   // until the calendar updates; the daily reset comes one second early
    const float SecondsBeforePopup = 0.7f;   // from a claim until the popup with the reward: the shutters open first
    [GiftOfTheDay] const string Gift = nameof(Place.DailyGift);   // the free gift that claims a missed day

    /// <summary>Holds the windows in a grid.</summary>
    public GameObject house = null!;

    public List<DailyRewardItem> listItemByWeek = [];   // the streak rewards
    public GiftButton claimBtn = null!;   // for today's reward, or else a streak's
    public Button reClaimBtn = null!;   // for missed days
    public Label adsReclaimTmp = null!;   // how many missed days can still be claimed today
    public Countdown expText = null!;   // time until the next cycle

    readonly List<DailyRewardItem> listItems = [];   // the daily rewards

    /// <summary>Granted rewards that no popup has shown yet.</summary>
    readonly List<RewardPackage> unshownRewards = [];

    /// <summary>The streak reward that the claim button claims; -1 for today's reward.</summary>
    int currentWeekIndex;

    static DailyGiftSaveData Gifts => DataManager.Instance.dailyGiftSaveData;
    static DailyGiftDataSO Rewards => SheetDataManager.Instance.dailyGiftData;
    static UserProgressSaveData Progress => DataManager.Instance.userProgressSaveData;

    public void SetUp()
    {
        if (listItems.Count == 0)
            foreach (var _ in Rewards.rewardByDays) listItems.Add(Assets.Copy("CalendarWindow", house).Get<DailyRewardItem>()!);
        if (IsOpen) UpdateState();
        else Show();
    }

    public override void Refresh() => UpdateState();

    /// <summary>Updates all rewards and buttons.</summary>
    public void UpdateState()
    {
        Gifts.Refresh();
        var today = Gifts.GetCurrentDay();
        for (var day = 0; day < listItems.Count; day++)
            listItems[day].SetUp(DailyItemName.Daily, Rewards.rewardByDays[day], Gifts.dailyStates[day], this);
        for (var week = 0; week < listItemByWeek.Count; week++)
            listItemByWeek[week].SetUp(DailyItemName.Weekly, Rewards.rewardByWeeks[week], Gifts.weeklyStates[week], this);

        var canClaimToday = Gifts.dailyStates[today].state == DailyGiftState.Available;
        currentWeekIndex = canClaimToday ? -1 : Array.FindIndex(Gifts.weeklyStates, static cell => cell.state == DailyGiftState.Available);
        claimBtn.SetUp(canClaimToday || currentWeekIndex >= 0 ? null : Gifts.NextGift, () => CallLater(UpdateState, SecondsAfterReset));

        var left = Math.Max(0, MAX_RECLAIM_AD - Progress.dailyGiftReclaimAd);
        reClaimBtn.Clickable = left > 0 && EarliestMissedDay >= 0;
        adsReclaimTmp.Text = $"×{left}";
        expText.Until(Gifts.endDay, UpdateState);
    }

    /// <summary>The earliest missed day; -1 if there is none.</summary>
    static int EarliestMissedDay => Array.FindIndex(Gifts.dailyStates, static cell => cell.state == DailyGiftState.Skipped);

    /// <summary>Called by the claim button: claims today's reward, or else a streak's.</summary>
    public void QuickClaim() => OnClickClaim(currentWeekIndex < 0 ? listItems[Gifts.GetCurrentDay()] : listItemByWeek[currentWeekIndex]);

    public void OnClickClaim(DailyRewardItem item) => OnClickClaim(item, isAd: false);

    /// <summary>Claims the earliest missed day for a gift of the day.</summary>
    public void OnClickReClaim()
    {
        if (Progress.dailyGiftReclaimAd >= MAX_RECLAIM_AD || EarliestMissedDay < 0) return;
        AdController.Instance.ShowRewardedAd(Gift, isEarned =>
        {
            var missed = EarliestMissedDay;   // this may have changed meanwhile
            if (!isEarned || missed < 0 || Progress.dailyGiftReclaimAd >= MAX_RECLAIM_AD) return;
            Progress.dailyGiftReclaimAd++;
            Gifts.dailyStates[missed].state = DailyGiftState.Available;
            OnClickClaim(listItems[missed], isAd: true);
        });
    }

    /// <summary>Called by a click on the disabled button for missed days: says why none can be claimed today.</summary>
    public void SayNoneMissed() =>
        QuickMessagePopup.Say(LocalizationHandler.GetText(EarliestMissedDay < 0 ? "DailyRewardPanel/NoneMissed" : "DailyRewardPanel/CaughtUp"));

    /// <summary>Claims a reward and saves immediately. The animation and the popup only follow.</summary>
    /// <param name="isAd">The reward is for a missed day and costs a gift of the day. Only recorded.</param>
    public void OnClickClaim(DailyRewardItem item, bool isAd)
    {
        if (item.checkIn.state != DailyGiftState.Available) return;
        item.checkIn.state = DailyGiftState.Finished;
        var lines = SurpriseScrolls.Open([item.Line]);
        RewardHandleController.Instance.ApplyReward(lines, Place.DailyGift, isAd ? Place.DailyGift : Place.None);
        if (IsDestroyed) return;

        SoundManager.Play("DailyRewardPanel.shutterSFX");
        if (item.type == DailyItemName.Daily)
            SoundManager.Play("DailyRewardPanel.chimeSFX", item.checkIn.day % DaysInRow);
        UpdateState();
        item.WalkIn();
        unshownRewards.AddRange(lines);
        CancelCall(ShowRewards);
        CallLater(ShowRewards, SecondsBeforePopup);
    }

    /// <summary>Shows the granted rewards in one popup.</summary>
    void ShowRewards()
    {
        if (unshownRewards.Count == 0) return;
        List<RewardPackage> lines = [.. unshownRewards];
        unshownRewards.Clear();
        RewardPanel.Create(panel => panel.SetUp(lines));
    }

    /// <summary>Shows granted rewards immediately if the player leaves before the shutters are open.</summary>
    public override void Close()
    {
        if (IsOpen) ShowRewards();
        base.Close();
    }
}
