/*
 * Tests advertisements, analytics, the review popup and reminders with small replacements for the
 * outside services. The replacements go into static members such as AdController.Networks,
 * AnalyticsController.Service, NotificationService.Notifications and Clock.Calendar, and record
 * what they receive in lists owned by the test. PlayedGame.Run moves time on, which lets loads,
 * timeouts and due reminders happen. Where start-up behaviour is tested, the replacement must be
 * set before the game starts or restarts.
 */
using Engine.Input;
using Engine.Sound;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Services;
using Game.Shell.Popups;
using Game.Shell.Services;
using Game.Shell.Settings;

namespace Game.Tests.Shell.Services;

public class ServiceTests
{
    /// <summary>A network whose advertisements take some seconds to load and end when the test says so.</summary>
    sealed class StandIn(double loads = 0) : IAdHandler
    {
        /// <summary>
        /// The largest double means that no advertisement is on its way, since the clock does not
        /// reach it.
        /// </summary>
        double rewardComes = double.MaxValue, nativeComes = double.MaxValue;

        /// <summary>
        /// Holds the callback of the advertisement being shown, and null until the first one. The
        /// test calls it to end the advertisement.
        /// </summary>
        public Action<bool>? OnScreen;

        public void Init(SDKConfigData settings) { }
        public bool IsRewardAvailable() => Clock.RealNow >= rewardComes;
        /// <summary>
        /// Min keeps the earliest arrival, so asking again does not delay it. With a load time of
        /// 3, a request at second 10 arrives at 13, and another at 12 leaves it at 13.
        /// </summary>
        public void LoadRewardedAd() => rewardComes = Math.Min(rewardComes, Clock.RealNow + loads);

        public void ShowRewardedAd(Action<bool> onRewarded)
        {
            // Showing uses the advertisement up, so the next one has to be loaded first.
            rewardComes = double.MaxValue;
            OnScreen = onRewarded;
            AdRevenueTracker.Send(new ImpressionData(0.0015, "stand-in", "USD", "rewarded"));
        }

        public void LoadNativeAd() => nativeComes = Clock.RealNow + loads;
        public bool IsNativeAdLoaded() => Clock.RealNow >= nativeComes;
        public NativeAd GetCurrentNativeAd() => new("A shop", "", [], static () => { });
    }

    /// <summary>A network that throws an exception when asked for an advertisement.</summary>
    sealed class Broken : IAdHandler
    {
        /// <summary>
        /// The other members of IAdHandler have default bodies, so a network may leave them out.
        /// </summary>
        public void Init(SDKConfigData settings) { }
        public bool IsRewardAvailable() => throw new InvalidOperationException("out of order");
    }

    sealed class Events(List<string> seen) : IAnalytics
    {
        /// <summary>
        /// A span cannot be stored, so the event is turned into one line of text here, such as
        /// "review stars=4 words=".
        /// </summary>
        public void Log(string eventName, ReadOnlySpan<(string Name, object Value)> parameters)
        {
            var text = eventName;
            foreach (var (name, value) in parameters) text += $" {name}={value}";
            seen.Add(text);
        }
    }

    [Fact]
    public void Rewarded_advertisement_pauses_the_game_and_reports_its_result_once()
    {
        using var village = new PlayedGame();
        var (ads, answers, events) = (AdController.Instance, new List<bool>(), new List<string>());
        var network = new StandIn(loads: 3);
        AnalyticsController.Service = new Events(events);
        village.Run(6);   // just after the start requests are dropped

        ads.ShowRewardedAd("Shop", answers.Add);
        Assert.Equal([true], answers);   // without a network, the reward is given at once

        ads.adConfig = new AdConfig();
        // The broken network comes first, so the controller has to get past its exception to reach
        // the working one.
        AdController.Networks.AddRange([new Broken(), network]);
        ads.ShowRewardedAd("Shop", answers.Add);
        village.Run(2);
        // Loading takes 3 seconds: nothing is on screen after 2, and the advertisement is there
        // after 4.
        Assert.Null(network.OnScreen);
        village.Run(2);
        Assert.Equal((0, true, true), (Clock.Scale, Speakers.Current.AllPaused, ads.isBusy));

        network.OnScreen!(true);
        // A network may report twice. This second result must be ignored, so answers gains one
        // entry and not two.
        network.OnScreen(false);
        village.Run(1);
        Assert.Equal([true, true], answers);
        Assert.Equal((1, false, false, false), (Clock.Scale, Speakers.Current.AllPaused, ads.isBusy, WaitingPanel.IsShown));
        // The list is compared as a whole, which also shows that the first request, answered
        // without a network, logged nothing.
        Assert.Equal(
            ["ADS_REWARD_START_Shop", "ad_impression ad_platform=stand-in ad_format=rewarded currency=USD value=0.0015", "ADS_REWARD_DONE_Shop"], events);

        AdController.Networks.Remove(network);   // now no network has an advertisement
        village.Run(5);
        ads.ShowRewardedAd("Shop", answers.Add);
        village.Run(7);
        // A request that no network can serve is not refused at once: it is still open after 7
        // seconds and answered with false by 9.
        Assert.Equal(2, answers.Count);
        village.Run(2);
        Assert.Equal([true, true, false], answers);

        // The list is static and would keep the broken network for later tests.
        AdController.Networks.Clear();
        Assert.Contains("out of order", village.TakeErrors()[0]);
    }

    [Fact]
    public void Game_starts_even_if_outside_services_do_not_answer()
    {
        var seen = new List<string>();
        AnalyticsController.Service = new Events(seen);
        // Nothing completes this task, so the check stays unanswered. It is set before the game is
        // created because the start asks for it.
        CloudServicesManager.Check = static () => new TaskCompletionSource<DependencyStatus>().Task;
        using var village = new PlayedGame();
        AnalyticsController.LogEvent("here");
        // While the check is open, events do not reach the service, and the silence is reported as
        // one error.
        Assert.Empty(seen);
        Assert.Single(village.TakeErrors());
    }

    [Fact]
    public void Review_needs_a_star_and_is_asked_for_only_once()
    {
        var seen = new List<string>();
        using var village = new PlayedGame();
        AnalyticsController.Service = new Events(seen);
        bool? answer = null;
        // Running synchronously sets the answer on the thread that completes the task, so it is
        // there when Run returns. Null means that the popup has not answered yet.
        ReviewPanel.Ask().ContinueWith(task => answer = task.Result, TaskContinuationOptions.ExecuteSynchronously);
        village.Run(1);
        var panel = ReviewPanel.Instance!;

        village.Tap(panel, "Sheet/Done");
        // Done without a star must not send anything.
        Assert.Empty(seen);
        // These keys choose four stars. The single event expected below shows that the Enter
        // presses and the direct call of Done together send one review.
        foreach (var key in (Key[])[Key.Down, Key.Down, Key.Left, Key.Enter, Key.Enter]) village.Tap(key);
        panel.Done();
        village.Run(1);
        Assert.Equal(["review stars=4 words="], seen);
        Assert.True(answer);
        Assert.True(ReviewPanel.Ask().IsCompleted);   // the player is not asked again
    }

    [Fact]
    public void Repeated_Enter_presses_close_the_review_popup_without_an_answer()
    {
        using var village = new PlayedGame();
        bool? answer = null;
        ReviewPanel.Ask().ContinueWith(task => answer = task.Result, TaskContinuationOptions.ExecuteSynchronously);
        village.Run(0.2);
        for (var press = 0; press < 6; press++)
        {
            village.Tap(Key.Enter);
            village.Run(0.4);
        }
        // This fails for null as well, so the popup must really have closed within the six
        // presses.
        Assert.False(answer);
    }

    [Fact]
    public void Reminders_come_when_due_but_not_at_night()
    {
        using var village = new PlayedGame();
        var shown = new List<string>();
        NotificationService.Notifications = new Notices(shown);
        var now = Clock.Today;
        Clock.Calendar = () => now;
        NotificationService.Instance!.Set(200, TimeSpan.FromHours(1), "Raid is completed", "");
        // Due at 03:30 on the next day, whatever the time is now, because Set takes a delay and
        // not a date.
        NotificationService.Instance.Set(100, now.Date.AddDays(1).AddHours(3.5) - now, "Night", "");

        Clock.Calendar = () => now.Date.AddDays(1).AddHours(7);
        village.Run(3);
        Assert.Contains("Raid is completed", shown);
        Assert.DoesNotContain("Night", shown);

        // The reminder for 03:30 was still held back at 07:00 and must have come by 08:36.
        Clock.Calendar = () => now.Date.AddDays(1).AddHours(8.6);
        village.Run(3);
        Assert.Contains("Night", shown);
    }

    [Fact]
    public void Reminder_due_while_the_game_was_closed_appears_in_the_village()
    {
        using var village = new PlayedGame();
        // A negative delay makes the reminder two days overdue at once.
        NotificationService.Instance!.Set(200, TimeSpan.FromDays(-2), "Raid is completed", "");
        var seenAt = new List<string?>();
        // Set before the restart, so a notice that came too early, in a scene before the village,
        // would be recorded too.
        NotificationService.Notifications = new SceneRecorder(seenAt);
        village.Restart();
        village.Run(2);
        Assert.Equal([Game.Shell.Start.SceneKey.MENU], seenAt);
    }

    [Fact]
    public void Reminder_survives_switching_notices_off_and_on_and_uses_the_current_language()
    {
        using var village = new PlayedGame();
        var shown = new List<string>();
        NotificationService.Notifications = new Notices(shown);
        NotificationService.Instance!.Set(200, TimeSpan.FromSeconds(10), "Raid/RaidCompleteTitle", "");
        SettingPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        // The first tap switches notices off and the second on again. About 3 of the 10 seconds
        // pass by then, so the reminder is still waiting when the language changes.
        for (var tap = 0; tap < 2; tap++)
        {
            village.Tap(SettingPanel.Instance!.notification.Object);
            village.Run(1);
        }
        LocalizationHandler.ChangeLanguage(LanguageKey.Spanish);
        village.Run(10);
        // The title was given as a text key and is looked up when the notice appears, which is why
        // it comes in Spanish.
        Assert.Equal(["Incursión completada"], shown);
    }

    /// <summary>Records the scene in which each notice appears.</summary>
    sealed class SceneRecorder(List<string?> scenes) : INotifications
    {
        public void Show(string title, string message) => scenes.Add(Engine.Objects.Scenes.ActiveName);
    }

    sealed class Notices(List<string> shown) : INotifications
    {
        public void Show(string title, string message) => shown.Add(title);
    }
}
