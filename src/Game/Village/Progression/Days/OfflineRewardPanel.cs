using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Engine.Templates;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;
using Place = Game.Core.Data.Place;

namespace Game.Village.Progression.Days;

/// <summary>
/// The forest watch: the player chooses a reward, and the hunters fight for it for some hours, also while the game is closed.
/// </summary>
public sealed class OfflineRewardPanel : SinglePanel<OfflineRewardPanel>, IFrame
{
    const int ReminderId = 100;   // of the notification that the watch has ended
    const int MinReminderHours = 3;   // the notification of a shorter watch comes this late, too, not to annoy
    const float ClimbSeconds = 0.75f;   // how long the hunters climb out of the window
    [GiftOfTheDay] const string Gift = nameof(Place.OfflineReward);   // the free gift that doubles the reward

    public GameObject selectionContent = null!;   // the page with the choices
    public GameObject waitingContent = null!;   // the page of a running or ended watch
    public GameObject awayObj = null!;   // on that page, shown until the watch ends
    public GameObject claimObjs = null!;   // on that page, shown when the watch has ended

    /// <summary>Holds the choices.</summary>
    public GameObject optionHolder = null!;

    public List<ItemView> rewardIcons = [];   // the reward, in awayObj and in claimObjs
    public List<Label> bannerRewardNameTmps = [];   // the reward's name, in awayObj and in claimObjs

    public Label remainTimeClaimTmp = null!;   // time until the watch ends
    public Label limitTmp = null!;   // how often the running watch's choice can still be made today
    public Image progress = null!;   // a bar that fills during the watch
    public Rect candle = null!;   // burns down during the watch
    public GiftButton claimX2Btn = null!;
    public TagLook claimLook = null!;   // of the button for the simple reward. Stands out if there is no double one today
    public AnimationController guards = null!;   // the hunters beside the choices; they climb out of the window
    public OfflineCombatTimeline combatTimeline = null!;

    readonly List<ForestWatchOption> listOptions = [];
    long shownSeconds = -1;   // seconds in remainTimeClaimTmp, to rewrite the text only once per second

    static OfflineRewardControl Watch => DataManager.Instance.offlineRewardControl;
    static List<OfflineRewardDataSO.OfflineRewardOptionInfo> Options => SheetDataManager.Instance.offlineRewardDataSO.listOptions;

    /// <summary>The amount of a watch's reward at the player's rank.</summary>
    public static int AmountOf(OfflineRewardDataSO.OfflineRewardOptionInfo info) =>
        info.amount[Math.Clamp(DataManager.Instance.userSaveData.GetRank(), 0, info.amount.Length - 1)];

    public void SetUp()
    {
        if (listOptions.Count == 0) Init();
        if (IsOpen) Refresh();
        else Show();
        if (Watch.CanSelect()) SetUpSelectionContent();
        else SetUpWaitingContent();
    }

    /// <summary>Creates the choices.</summary>
    void Init()
    {
        foreach (var _ in Options) listOptions.Add(Assets.Copy("WatchOption", optionHolder).Get<ForestWatchOption>()!);
    }

    /// <summary>Turns to the page with the choices.</summary>
    void SetUpSelectionContent()
    {
        waitingContent.Hide();
        selectionContent.Show();
    }

    public override void Refresh()
    {
        Watch.Check();
        for (var option = 0; option < listOptions.Count; option++) listOptions[option].SetUp(Options[option], Watch.numClaimRewards[option], option);
        if (Watch.GetSelectedOption() is not (>= 0 and var chosen)) return;
        var item = ItemData.Of(Options[chosen].id);
        foreach (var icon in rewardIcons) icon.SetUp(item, AmountOf(Options[chosen]));
        foreach (var name in bannerRewardNameTmps) name.Text = ItemDetails.NameOf(item);
        limitTmp.Text = string.Format(LocalizationHandler.GetText("Dungeon/AutoRemain"), Watch.Left(chosen));
        shownSeconds = -1;
        ShowState();
    }

    /// <summary>
    /// Starts a watch, and a moment later turns to its page. Returns false and plays a sound if the daily limit of this choice is
    /// reached, but true if a watch is already running.
    /// </summary>
    public bool OnSelect(int index)
    {
        if (!Watch.OnSelect(index))
        {
            if (Watch.CanSelect()) SoundManager.Play("OfflineRewardPanel.emptySFX");
            return !Watch.CanSelect();   // the second click of a double-click: the watch has started
        }
        var time = TimeSpan.FromHours(Math.Max(MinReminderHours, Options[index].timeClaim));
        NotificationService.Instance?.Set(ReminderId, time, "Home/ForestWatchText", "ForestWatch/NotiFinish");
        NoticeIcon.RecheckState();
        SoundManager.Play("OfflineRewardPanel.leaveSFX");
        guards.SetTrigger("Leave");
        Refresh();
        if (Watch.Left(index) == 0) SoundManager.Play("OfflineRewardPanel.candleSFX");
        CallLater(SetUpWaitingContent, ClimbSeconds);
        return true;
    }

    /// <summary>Turns to the page of the running watch, with the hunters' fight outside.</summary>
    void SetUpWaitingContent()
    {
        selectionContent.Hide();
        if (Watch.GetSelectedOption() < 0) return;
        waitingContent.Show();
        combatTimeline.SetUp(!Watch.IsReady);
    }

    /// <summary>Shows the remaining time, or the buttons to collect the reward once the watch has ended.</summary>
    void ShowState()
    {
        var isReady = Watch.IsReady;
        awayObj.Shown = !isReady;
        claimObjs.Shown = isReady;
        if (!isReady) return;
        claimX2Btn.SetUp(Gift);
        claimLook.Kind = claimX2Btn.Get<Button>()!.Clickable ? TagKind.Indigo : TagKind.Amber;
    }

    /// <summary>Updates the remaining time, and notices when the watch ends.</summary>
    public void Frame()
    {
        if (!awayObj.IsActive || Watch.GetSelectedOption() is not (>= 0 and var option)) return;
        var left = Watch.timeClaim - TimeManager.GetCurrentTime();
        if (Watch.IsReady)
        {
            SoundManager.Play("OfflineRewardPanel.readySFX");
            combatTimeline.Pause();
            ShowState();
            return;
        }
        var seconds = (long)Math.Ceiling(left.TotalSeconds);
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        var clock = GameUtility.Duration(TimeSpan.FromSeconds(seconds));
        remainTimeClaimTmp.Text = string.Format(LocalizationHandler.GetText("OfflineReward/TimeRemaining", "{0}"), " " + clock);
        progress.Fill = 1 - (float)(left.TotalHours / Options[option].timeClaim);
        candle.Height = 30 + 130 * (1 - progress.Fill);
    }

    // Collecting the reward

    /// <summary>Collects the reward.</summary>
    public void OnClaim() => Collect(times: 1);

    /// <summary>Collects the reward twice, for a gift of the day.</summary>
    public void OnClaimX2()
    {
        if (Watch.IsReady) AdController.Instance.ShowRewardedAd(Gift, isEarned => { if (isEarned) Collect(times: 2); });
    }

    /// <summary>Ends the watch, grants its reward and shows it. Does nothing before the watch has ended.</summary>
    /// <param name="times">Multiplies the reward.</param>
    void Collect(int times)
    {
        if (!Watch.IsReady) return;   // already collected
        var info = Options[Watch.GetSelectedOption()];
        var line = new RewardPackage(ItemData.Of(info.id), AmountOf(info) * times);
        Watch.OnClaim();
        RewardHandleController.Instance.ApplyReward([line], Place.OfflineReward, times > 1 ? Place.OfflineReward : Place.None);
        NotificationService.Instance?.Cancel(ReminderId);
        RewardPanel.Create(panel => panel.SetUp(line));
        if (!IsDestroyed) SetUp();
    }
}
