/*
 * Checks the services around the game: rewards for ads, reminders and the local notes. The tests
 * put small fakes into the static places AdController.Network and NotificationService.Notices, run
 * the village for some seconds and compare what the fakes or callbacks have collected. Reminder
 * tests move the time by replacing the calendar or by setting a due time in the past.
 */
using Game.Services;
using Game.Shell;
using Game.Shell.Popups;
using Game.Tests.Shell;

namespace Game.Tests.Services;

public class ServiceTests
{
    /// <summary>A network that fails in the given way.</summary>
    sealed class Network(Action<Action<bool>> answer) : IAdHandler
    {
        public void Init(SDKConfigData settings) { }
        public bool IsOpenAdAvailable() => false;
        public void LoadOpenAd() { }
        /// <summary>
        /// The game's callback goes straight to answer, so a test decides how often it is called
        /// and with what.
        /// </summary>
        public void ShowOpenAd(Action<bool> onShow) => answer(onShow);
        public void ShowRewardedAd(Action<bool> onRewarded) => answer(onRewarded);
        public void ShowInterstitial(Action<bool> onShow) => answer(onShow);
    }

    [Fact]
    public void Each_request_for_a_reward_gets_one_answer()
    {
        using var village = new Village();
        var ads = AdController.Instance;
        var answers = new List<bool>();
        village.Run(6);   // just after the start requests are dropped

        // With SKIP_AD the reward is granted within the call, before any frame runs and without
        // asking the network.
        ads.adConfig = new AdConfig { configs = [new AdProperty { key = EAdConfigProperty.SKIP_AD, value = 1 }] };
        ads.ShowRewardedAd("Shop", answers.Add);
        Assert.Equal([true], answers);

        ads.adConfig = new AdConfig();
        // The network answers twice and contradicts itself. Only the first answer may reach the
        // caller, so the list grows by a single true.
        AdController.Network = new Network(static answer => { answer(true); answer(false); });
        ads.ShowRewardedAd("Shop", answers.Add);
        village.Run(1);
        Assert.Equal([true, true], answers);
        Assert.False(ads.isBusy);
        Assert.False(WaitingPanel.IsShown);
        // The network is static and would otherwise answer in later tests too.
        AdController.Network = new NoAds();
    }

    [Fact]
    public void Reminders_come_when_due_but_not_at_night()
    {
        using var village = new Village();
        var shown = new List<string>();
        NotificationService.Notices = new Notices(shown);
        var now = TimeManager.GetCurrentTime();
        NotificationService.Instance!.Set(200, TimeSpan.FromHours(1), "Raid is completed", "");
        // Set takes a delay, so the time until 3:30 of the next day is computed: at 20:00 it is
        // 7.5 hours.
        NotificationService.Instance.Set(100, now.Date.AddDays(1).AddHours(3.5) - now, "Night", "");

        // The raid reminder comes at 7:00 but the one due at 3:30 does not, so the due time
        // decides about waiting. By 8:36 it has to be there.
        Engine.Time.Clock.Calendar = () => now.Date.AddDays(1).AddHours(7);
        village.Run(3);
        Assert.Contains("Raid is completed", shown);
        Assert.DoesNotContain("Night", shown);

        Engine.Time.Clock.Calendar = () => now.Date.AddDays(1).AddHours(8.6);
        village.Run(3);
        Assert.Contains("Night", shown);
    }

    [Fact]
    public void A_reminder_that_fell_due_while_the_game_was_closed_waits_for_the_village()
    {
        using var village = new Village();
        NotificationService.Instance!.Set(200, TimeSpan.FromDays(-2), "Raid is completed", "");
        var seenAt = new List<string?>();
        // Set before the restart, so that a notice in an earlier scene would be recorded as well.
        // The list must hold the village alone, which also rules out a second notice.
        NotificationService.Notices = new Witness(seenAt);
        village.Restart();
        village.Run(2);
        Assert.Equal([Game.Shell.Start.SceneKey.MENU], seenAt);
    }

    /// <summary>Notes the scene in which a notice comes.</summary>
    sealed class Witness(List<string?> scenes) : INotices
    {
        public void Show(string title, string message) => scenes.Add(Engine.Objects.Scenes.ActiveName);
    }

    sealed class Notices(List<string> shown) : INotices
    {
        public void Show(string title, string message) => shown.Add(title);
    }

    [Fact]
    public void Notes_leave_the_players_folders_out()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var notes = new LocalNotes(folder);
        notes.Log("item", [("path", Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) + "/save")]);
        // Read right after Log, so the note has to be written by the time Log returns.
        Assert.Contains("item path=~/save", File.ReadAllText(Path.Combine(folder, "notes.log")));
    }
}
