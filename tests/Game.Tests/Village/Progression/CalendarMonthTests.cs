/*
 * Plays the village's daily rewards through simulated days to show that each reward is paid once.
 * EagerPlayer wraps a PlayedGame, makes the game's clock read its own now field, and counts
 * reported claims by place in a dictionary that Of reads. Set and Pass move the time and then run
 * the game long enough to notice it. Assigning now directly changes what the clock returns at
 * once, but the game's periodic checks react only at the next run. The tests dispose the player so
 * that its claim handler does not stay subscribed after them.
 */
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Remote;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Rewards;
using Game.Village.Home;
using Game.Village.Progression.Days;
using Game.Village.Shop.Holidays;

namespace Game.Tests.Village.Progression;

/// <summary>A player who claims everything that a day offers, as often as the game allows.</summary>
sealed class EagerPlayer : IDisposable
{
    /// <summary>
    /// Counts claims by place. A place without an entry reads as zero through Of.
    /// </summary>
    readonly Dictionary<Place, int> granted = [];
    readonly PlayedGame village;

    /// <summary>
    /// The clock delegate reads this field on each call, so assigning it takes effect at once,
    /// without running the game.
    /// </summary>
    public DateTime now = new(2026, 10, 14, 20, 0, 0);

    public EagerPlayer()
    {
        // The game has to exist before its save can be changed. The gift data is replaced only
        // after the clock, and the zero-length pass then lets the game check the calendar at the
        // test's own time.
        village = new PlayedGame();
        HolidayCalendar.IsOn = true;
        Clock.Calendar = () => now;
        RewardHandleController.onRewardClaimed += Count;
        DataManager.Instance.fullSavePackage.dailyGiftData = new DailyGiftSaveData();
        Pass(TimeSpan.Zero);
    }

    public void Dispose()
    {
        // The event is reached through the type and outlives this player, so without this line
        // claims in later tests would still be counted here.
        RewardHandleController.onRewardClaimed -= Count;
        village.Dispose();
    }

    /// <summary>
    /// Reads through Of, so the first claim in a place gives 0 + 1 instead of failing on a missing
    /// key.
    /// </summary>
    void Count(RewardPackage line, Place place, Place gift) => granted[place] = Of(place) + 1;
    public int Of(Place place) => granted.GetValueOrDefault(place);

    public void Pass(TimeSpan time) => Set(now + time);

    /// <summary>
    /// Works in both directions, so a moment before the present one is allowed. The loop ends only
    /// when the current panel is gone or inactive, and clears reward sheets that would otherwise
    /// stay open over the next claims.
    /// </summary>
    public void Set(DateTime moment)
    {
        now = moment;
        village.Run(1.05);   // the game checks the clock once a second
        while (RewardPanel.Instance is { Object.IsActive: true } rewards) rewards.Deactive();
    }

    /// <summary>Claims everything available, and tries to claim it again.</summary>
    public void ClaimAll()
    {
        // The presses below outnumber what can be claimed. The surplus ones must pay nothing,
        // which the caller sees in the counts.
        Open(DaysFeature.DailyReward, static () => DailyRewardPanel.Instance != null);
        for (var press = 0; press < 4; press++) DailyRewardPanel.Instance!.QuickClaim();
        for (var press = 0; press < 4; press++) DailyRewardPanel.Instance!.OnClickReClaim();
        for (var press = 0; press < 2; press++) DailyRewardPanel.Instance!.QuickClaim();   // the reward of a streak that this may have completed

        Open(DaysFeature.OfflineReward, static () => OfflineRewardPanel.Instance != null);
        // The number of watches is read once, before the first is sent. Three watches move the
        // time by three hours, so the first day runs from 20:00 to 23:00 and stays before the
        // reset at seven. On a repeated call that day nothing is left and the loop is skipped.
        for (var left = DataManager.Instance.offlineRewardControl.Left(0); left > 0; left--)
        {
            OfflineRewardPanel.Instance!.OnSelect(0);
            OfflineRewardPanel.Instance.OnClaim();   // too early
            now = now.AddHours(1);
            OfflineRewardPanel.Instance.OnClaim();
            OfflineRewardPanel.Instance.OnClaim();
        }
        // No watch is left here, so this selection must not start another one.
        OfflineRewardPanel.Instance!.OnSelect(0);

        const string Parcel = """{"rewards": [{"id": "100", "amount": 5}]}""";
        // Each call delivers a new object with the same id. The expected inbox count of 1 for the
        // whole month therefore rests on claims being remembered by id.
        InboxHandler.Instance!.inboxes = new Inboxes { inboxes = [new Inbox { id = "parcel", type = InboxType.Reward, payload = Parcel }] };
        foreach (var letter in InboxHandler.Instance.Messages) InboxHandler.Claim(letter);
    }

    public void Restart() => village.Restart();
    public void Run(double seconds) => village.Run(seconds);

    /// <summary>
    /// Fails the test if the panel is not there within a second, so callers may use its Instance
    /// without a null check.
    /// </summary>
    void Open(Door door, Func<bool> isOpen)
    {
        door.Open();
        Assert.True(village.RunUntil(isOpen, 1));
    }
}

/// <summary>A month of a player who leaves the game open, stays away, travels and changes the clock.</summary>
public sealed class CalendarMonthTests
{
    const int Watches = 3;   // of the first kind, a day

    [Fact]
    public void Rewards_of_thirty_days_are_granted_exactly_once()
    {
        using var player = new EagerPlayer();
        // At 20:00 on 14 October this is seven o'clock that morning, so adding whole days always
        // lands on a daily reset.
        var first = GameDay.StartOf(player.now);
        // Counts only days with a visit. Two of the thirty are skipped, so the last comparison
        // expects 28 * 3 = 84 watches.
        var played = 0;
        for (var day = 0; day < 30; day++)
        {
            if (day is 12 or 13) continue;   // the player stays away
            var begin = first.AddDays(day);
            if (player.now < begin) player.Set(begin.AddMinutes(5));
            player.ClaimAll();
            played++;

            if (day == 5) player.Set(begin.AddMinutes(-10));   // a fast clock is corrected to a time before the daily reset
            // Day 8 starts at 07:05 and its watches end at 10:05. Nine hours less is 01:05, which
            // still belongs to the day before.
            if (day == 8) player.Pass(TimeSpan.FromHours(-9));   // a flight west
            if (day == 20) player.Restart();
            if (day is 5 or 8 or 20)
            {
                // Claims once at the disturbed time and once at 19:00 of the same game day.
                // Neither may add to the counts compared below.
                player.ClaimAll();
                player.Set(begin.AddHours(12));
                player.ClaimAll();
            }
            // The day is part of both tuples only so that a failure names it.
            Assert.Equal((day, played * Watches, 1), (day, player.Of(Place.OfflineReward), player.Of(Place.Inbox)));
        }

        var gifts = DataManager.Instance.dailyGiftSaveData;
        Assert.All(gifts.dailyStates.Concat(gifts.weeklyStates), static cell => Assert.Equal(DailyGiftState.Finished, cell.state));
        // One claim for each cell, with the two missed days caught up later. A cell paid twice
        // would make the count larger than the number of cells.
        Assert.Equal(gifts.dailyStates.Length + gifts.weeklyStates.Length, player.Of(Place.DailyGift));

        player.Set(first.AddDays(30).AddMinutes(1));   // the game stays open while a new calendar begins
        player.ClaimAll();
        Assert.Equal(DailyGiftState.Finished, DataManager.Instance.dailyGiftSaveData.dailyStates[0].state);
        Assert.Equal(1, DataManager.Instance.dailyGiftSaveData.CalculateTotalCheckin());
    }

    [Fact]
    public void Holidays_decorate_the_village_on_their_days()
    {
        using var player = new EagerPlayer();
        foreach (var (moment, holiday) in new[]
        {
            ("2026-10-20 06:59", HolidayEventType.Default), ("2026-10-20 07:01", HolidayEventType.Halloween), ("2026-11-04 06:59", HolidayEventType.Halloween),
            ("2026-11-04 07:01", HolidayEventType.Default), ("2026-12-31 12:00", HolidayEventType.Chirstmas), ("2027-01-06 06:59", HolidayEventType.Chirstmas),
            ("2027-01-06 07:01", HolidayEventType.Default),
        })
        {
            // Moves the clock without Set. The countdown is then called by hand because the short
            // run does not last the minute after which it would come by itself.
            player.now = DateTime.Parse(moment);
            HomeController.Instance!.EventCountDown();   // as every minute
            player.Run(2.2);
            Assert.Equal((moment, holiday), (moment, HolidayEventController.currentEvent));
            Assert.Equal(holiday != HolidayEventType.Default, PlayedGame.Find("HomeController/Market/Holiday").Shown);
        }
    }

    [Fact]
    public void New_day_updates_the_open_forest_watch()
    {
        using var player = new EagerPlayer();
        var watch = DataManager.Instance.offlineRewardControl;
        // Nine claims are meant to exhaust each option, which the hidden flames confirm before the
        // day changes.
        for (var option = 0; option < watch.numClaimRewards.Count; option++) watch.numClaimRewards[option] = 9;
        DaysFeature.OfflineReward.Open();
        player.Run(1);
        // The list keeps the same flame objects for both checks, so the second one proves that the
        // open panel was updated and not built anew.
        var flames = OfflineRewardPanel.Instance!.Object.AllBelow<ForestWatchOption>().Select(static option => option.flame).ToList();
        Assert.All(flames, static flame => Assert.False(flame.Shown));
        player.Set(GameDay.NextStart(player.now).AddSeconds(1));
        Assert.All(flames, static flame => Assert.True(flame.Shown));
    }

    [Fact]
    public void Holiday_that_ends_closes_its_panel_and_hides_its_run()
    {
        using var player = new EagerPlayer();
        var run = DataManager.Instance.dungeonSave.GetSave(Holiday.Halloween.FirstDungeon)!;
        (run.stage, run.battleId) = (4, "left");
        player.now = new DateTime(2026, 11, 4, 6, 59, 0);
        // Comes after the run and the time are set, so the board is built for a holiday run that
        // is still open.
        HomeController.Instance!.SetUp();
        HolidaysFeature.HolidayEvent.Open();
        player.Run(1);
        Assert.True(HalloweenPanel.Instance is { IsOpen: true });
        var board = HomeController.Instance.runText!.Object.Parent!;
        Assert.True(board.Shown);

        player.Set(new DateTime(2026, 11, 4, 7, 0, 1));
        player.Run(2);
        // The stage is still 4, so the run is only hidden and its save is kept.
        Assert.Equal((false, false, 4), (HalloweenPanel.Instance is { IsOpen: true }, board.Shown, run.stage));
    }
}
