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
    const int ReminderId = 100, SoonestReminder = 3;   // hours; an earlier reminder would be annoying
    const float ClimbSeconds = 0.75f;   // until the hunters have climbed out of the window
    [GiftOfTheDay] const string Gift = nameof(Place.OfflineReward);

    /// <summary>
    /// The page with the choices and the page of a running watch; on the latter, what is shown before and after its end.
    /// </summary>
    public GameObject selectionContent = null!, waitingContent = null!, awayObj = null!, claimObjs = null!;

    /// <summary>Holds the choices.</summary>
    public GameObject optionHolder = null!;

    /// <summary>The reward's icons and names, before and after the end.</summary>
    public List<ItemView> rewardIcons = [];
    public List<Label> bannerRewardNameTmps = [];

    public Label remainTimeClaimTmp = null!, limitTmp = null!;
    public Image progress = null!;
    public Rect candle = null!;
    public GiftButton claimX2Btn = null!;
    public TagLook claimLook = null!;
    public AnimationController guards = null!;
    public OfflineCombatTimeline combatTimeline = null!;

    readonly List<ForestWatchOption> listOptions = [];
    long shownSeconds = -1;   // the remaining time in the text, to rewrite it only once per second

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

    void Init()
    {
        foreach (var _ in Options) listOptions.Add(Assets.Copy("WatchOption", optionHolder).Get<ForestWatchOption>()!);
    }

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

    /// <summary>Starts a watch. Returns false and plays a sound if its daily limit is reached, but true if a watch is already running.</summary>
    public bool OnSelect(int index)
    {
        if (!Watch.OnSelect(index))
        {
            if (Watch.CanSelect()) SoundManager.Play("OfflineRewardPanel.emptySFX");
            return !Watch.CanSelect();   // the second click of a double-click: the watch has started
        }
        var time = TimeSpan.FromHours(Math.Max(SoonestReminder, Options[index].timeClaim));
        NotificationService.Instance?.Set(ReminderId, time, "Home/ForestWatchText", "ForestWatch/NotiFinish");
        NoticeIcon.RecheckState();
        SoundManager.Play("OfflineRewardPanel.leaveSFX");
        guards.SetTrigger("Leave");
        Refresh();
        if (Watch.Left(index) == 0) SoundManager.Play("OfflineRewardPanel.candleSFX");
        CallLater(SetUpWaitingContent, ClimbSeconds);
        return true;
    }

    /// <summary>Shows the hunters' fight outside, after they have left through the window.</summary>
    void SetUpWaitingContent()
    {
        selectionContent.Hide();
        if (Watch.GetSelectedOption() < 0) return;
        waitingContent.Show();
        combatTimeline.SetUp(!Watch.IsReady);
    }

    /// <summary>Shows whether the watch is still running or can be claimed.</summary>
    void ShowState()
    {
        var isReady = Watch.IsReady;
        awayObj.Shown = !isReady;
        claimObjs.Shown = isReady;
        if (!isReady) return;
        claimX2Btn.SetUp(Gift);
        claimLook.Kind = claimX2Btn.Get<Button>()!.Clickable ? TagKind.Indigo : TagKind.Amber;
    }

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
