using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.Dungeon.Screens;
using Game.Journey.Objectives;
using Game.Shell.Features;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Start;
using Game.Village.Home;

namespace Game.Village.Progression.Objectives;

/// <summary>Announces reached objectives with a <see cref="QuestCompleteNotiBanner"/>. One instance serves all scenes.</summary>
public sealed class ObjectiveAnnouncer : Component
{
    const double SecondsAfterLoading = 1.5;   // from the loading screen to a banner: the stage shows its name first
    const double SecondsAfterPanel = 0.5;   // from a panel or a reached objective to a banner: often something else opens
    const double SecondsToRead = 1.5;   // for which a message must have been visible, or else it is shown again

    /// <summary>What a banner announces.</summary>
    sealed record Message(string Title, string Detail, string Sign)
    {
        /// <summary>For how long it has been visible, in all banners together.</summary>
        public double SecondsSeen;
    }

    /// <summary>Text key of the title, and icon, for a kind of task; null for stars, which are shown elsewhere.</summary>
    static (string TitleKey, string Icon)? TitleAndIcon(TaskOwner owner) => owner switch
    {
        TaskOwner.ClanDaily => ("NotiBanner/DiduzaDaily", "ui/icon-quest"),
        TaskOwner.ClanChallenge => ("NotiBanner/DiduzaChallenge", "ui/icon-time"),
        TaskOwner.RankTrial => ("NotiBanner/DiduzaTrial", $"icons/ranks/{DataManager.Instance.userSaveData.GetNextRank()?.rank ?? 0}"),
        TaskOwner.BattlePass => ("NotiBanner/BattlePass", "ui/icon-crown"),
        TaskOwner.Conquest => ("NotiBanner/Conquest", "days/icon-conquest"),
        _ => null,
    };

    static ObjectiveAnnouncer? Instance { get; set; }

    readonly List<Message> waiting = [];   // messages for the next banners

    protected override void OnCreated()
    {
        Instance = this;
        TaskDataSO.onFinished += OnQuestFinished;
    }

    protected override void OnDestroyed() => TaskDataSO.onFinished -= OnQuestFinished;

    /// <summary>
    /// Announces rewards that were granted because the player had not claimed them. Does nothing during the lessons, or if the
    /// list is empty.
    /// </summary>
    /// <param name="from">The text key of the feature's name.</param>
    /// <param name="sign">The name of the banner's icon.</param>
    public static void AnnounceLatePay(string from, string sign, List<RewardPackage> pay)
    {
        if (pay.Count == 0 || !HomeController.IsSettled) return;
        var detail = $"{LocalizationHandler.GetText(from)}: {ItemDetails.ListOf(RewardPackage.SumByItem(pay))}";
        Instance?.Announce(LocalizationHandler.GetText("NotiBanner/LatePay"), detail, sign);
    }

    /// <summary>Announces a reached task, unless the player has not yet unlocked its feature. Updates the red dots.</summary>
    void OnQuestFinished(TaskDataSO task)
    {
        if (DataManager.Instance is not { isInit: true } save || !HomeController.IsSettled) return;
        // Clan quests count before the clan is unlocked, and quests of passes while they are locked. These are not announced, nor are
        // those that a pass still has from earlier days and does not show.
        var isHidden = task.type switch
        {
            TaskOwner.ClanDaily or TaskOwner.ClanChallenge or TaskOwner.RankTrial => !save.userSaveData.IsOpen(FunctionType.DiduzaClan),
            TaskOwner.BattlePass => save.BPSaveData.Exists(pass => pass.HasLockedQuestFor(task) || pass.HasLeftOverQuestFor(task)),
            _ => false,
        };
        if (!isHidden && TitleAndIcon(task.type) is { } look)
            Announce(LocalizationHandler.GetText(look.TitleKey), task.GetTitle(), look.Icon);
        NoticeIcon.RecheckState();
    }

    /// <summary>Adds a message to those that wait for a banner.</summary>
    void Announce(string title, string detail, string sign)
    {
        waiting.Add(new Message(title, detail, sign));
        if (waiting.Count == 1) ShowAll().Forget();
    }

    /// <summary>
    /// Shows one banner at a time, and only while no panel is open. Messages of an interrupted banner are shown
    /// again until they could be read.
    /// </summary>
    async Task ShowAll()
    {
        while (waiting.Count > 0)
        {
            await UntilBannerFits();
            var banner = await QuestCompleteNotiBanner.CreateAsync();
            var shown = waiting.FindAll(one => one.Title == waiting[0].Title);   // several reached objectives share a banner
            while (shown.Count > 1 && !banner.HasRoomFor(Details(shown))) shown.RemoveAt(shown.Count - 1);   // as many as fit
            banner.SetUp(shown[0].Title, Details(shown), SpriteLibrary.Get(shown[0].Sign));
            var since = Clock.RealNow;
            await Tasks.Until(() => !banner.IsOpen || !CanShowBanner);
            foreach (var message in shown) message.SecondsSeen += Clock.RealNow - since;
            if (banner.IsOpen) banner.Deactive();   // without an animation, since the game may be paused
            await Tasks.Until(() => banner.IsDestroyed || !banner.Object.Shown);
            waiting.RemoveAll(static message => message.SecondsSeen >= SecondsToRead);   // not earlier: a new message would start a second loop
        }
    }

    /// <summary>Waits until a banner could have been shown for a moment. Otherwise it would only flash up before something covers it.</summary>
    static async Task UntilBannerFits()
    {
        var showAt = Clock.RealNow + SecondsAfterPanel;
        while (Clock.RealNow < showAt)
        {
            await Tasks.NextFrame();
            if (!CanShowBanner) showAt = Clock.RealNow + (LevelLoading.Instance is { IsShown: true } ? SecondsAfterLoading : SecondsAfterPanel);
        }
    }

    /// <summary>The texts of several messages in one line, each only once.</summary>
    static string Details(List<Message> shown) => string.Join(" · ", shown.Select(static one => one.Detail).Distinct());

    /// <summary>A banner would be visible: no panel, loading screen or stage name is open, and the player does not leave the village.</summary>
    static bool CanShowBanner => LoadingScreen.Instance is null && LevelLoading.Instance is not { IsShown: true } && !StageBanner.IsSeen
        && HomeController.Instance is not { isLoadingGame: true } && PanelManager.Instance is { HasNoOpenPanels: true };
}
