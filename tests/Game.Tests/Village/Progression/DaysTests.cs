/*
 * Covers the gift calendar, the forest watch and the inbox, mostly in a played village whose clock
 * returns a local variable. A test changes that variable and then runs the game, or calls a
 * refresh, before it looks at panels and saves. Days turn at seven in the morning, so times are
 * picked at noon or close to that hour on purpose. Most payment checks note the balance first and
 * then claim more often than allowed.
 */
using System.Globalization;
using Engine.Interface;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Data.Toolkit;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.AutoPlay;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes.Raids;
using Game.Journey.DungeonModes.Select;
using Game.Shell.Features;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Tests.Core.Data;
using Game.Village.Blacksmith.Forge;
using Game.Village.DressingRoom.Details;
using Game.Village.Progression;
using Game.Village.Progression.Days;
using Game.Village.Shop.Holidays;

namespace Game.Tests.Village.Progression;

/// <summary>The calendar of gifts, the forest watch and the letters.</summary>
public sealed class DaysTests
{
    /// <summary>
    /// Read anew on each use, so it follows the save of the game that the test has just created.
    /// </summary>
    static DailyGiftSaveData Gifts => DataManager.Instance.dailyGiftSaveData;

    [Fact]
    public void Calendar_opens_one_window_a_day_and_missed_ones_can_be_caught_up()
    {
        using var village = new PlayedGame();
        // Noon is well clear of the reset at seven, so moving by whole days changes the game day
        // by the same number.
        var today = Game.Core.TimeManager.GetCurrentTime().Date.AddHours(12);
        Clock.Calendar = () => today;
        (Gifts.startDailyRewardDay, Gifts.endDay) = (today.Date.AddDays(-1).AddHours(7), today.Date.AddDays(29).AddHours(7));   // the first day is missed
        DailyRewardPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        var panel = DailyRewardPanel.Instance!;
        // The calendar began yesterday, so today's window has index 1.
        var gift = SheetDataManager.Instance.dailyGiftData.rewardByDays[1];
        var owned = Forging.Owned(gift.id);
        panel.QuickClaim();
        panel.QuickClaim();   // a double-click
        Assert.Equal(owned + gift.amount, Forging.Owned(gift.id));

        today = today.AddDays(4);
        panel.SetUp();
        // Today now has index 5, and the windows 0, 2, 3 and 4 were missed. Three can be caught
        // up, oldest first, so the fourth click does nothing: 0 to 3 are finished, 4 stays
        // skipped, 5 is available and 6 is locked.
        for (var click = 0; click < 4; click++) panel.OnClickReClaim();
        Assert.Equal([.. Enumerable.Repeat(DailyGiftState.Finished, 4), DailyGiftState.Skipped, DailyGiftState.Available, DailyGiftState.Lock],
            Gifts.dailyStates.Take(7).Select(static day => day.state));
        // One window is still missed, but the day's allowance is used up and that alone disables
        // the button.
        Assert.False(panel.reClaimBtn.Clickable);

        panel.OnBack();   // leaving at once still shows what was claimed
        village.Run(2);
        Assert.Single(PlayedGame.All<RewardPanel>(), static sheet => sheet.IsOpen);
    }

    [Fact]
    public void Double_click_claims_a_window_and_a_later_click_shows_its_details()
    {
        using var village = new PlayedGame();
        DailyRewardPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        // Chosen by its state and not by its index, because the available window depends on the
        // day.
        var window = DailyRewardPanel.Instance!.house.AllBelow<DailyRewardItem>().First(static window => window.checkIn.state == DailyGiftState.Available);
        for (var click = 0; click < 2; click++) village.Tap(window.Object);
        village.Run(0.3);
        // The second tap must not be taken as a click on a finished window, which would open the
        // details.
        Assert.Equal((DailyGiftState.Finished, null), (window.checkIn.state, ResourceDetailPanel.Instance));
        village.Run(2);
        // The reward sheet has to be gone before the third tap can reach the window.
        RewardPanel.Instance!.Claim();
        village.Run(1);
        village.Tap(window.Object);
        village.Run(0.5);
        Assert.True(ResourceDetailPanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void Reward_of_a_streak_waits_until_it_is_claimed_or_the_next_calendar_begins()
    {
        using var village = new PlayedGame();
        var lastDay = Game.Core.TimeManager.GetCurrentTime().Date.AddHours(12);
        Clock.Calendar = () => lastDay;
        (Gifts.startDailyRewardDay, Gifts.endDay) = (lastDay.Date.AddDays(-27).AddHours(7), lastDay.Date.AddDays(3).AddHours(7));
        // Today is the 28th day. With 27 days and three streaks finished, only today's gift and
        // the fourth streak remain, and the first completes the second.
        foreach (var cell in Gifts.dailyStates.Take(27).Concat(Gifts.weeklyStates.Take(3))) cell.state = DailyGiftState.Finished;
        DailyRewardPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        List<string> given = [];
        RewardHandleController.onRewardClaimed += Record;
        // After the first claim the streak still waits, and after the second nothing does.
        foreach (var isWaiting in new[] { true, false })   // the last day's gift, then the streak's
        {
            DailyRewardPanel.Instance!.QuickClaim();
            Assert.Equal(isWaiting, Gifts.IsWaiting());
        }
        village.Run(2);
        // Comes after the run, so that claims reported meanwhile are still recorded.
        RewardHandleController.onRewardClaimed -= Record;
        Assert.Matches("^0[23]", given[1]);   // the scroll itself, not a random item
        void Record(RewardPackage line, Place place, Place gift) => given.Add(line.item.id);

        Gifts.weeklyStates[3].state = DailyGiftState.Available;   // not claimed before the next calendar begins
        // The table entry is replaced to make the payment predictable: three pieces of a known
        // item.
        var streak = SheetDataManager.Instance.dailyGiftData.rewardByWeeks[3] = new RewardInfo("04000000", 3);
        var owned = Forging.Owned(streak.id);
        lastDay = Gifts.endDay.AddDays(1);
        // The first refresh starts the new calendar and pays the waiting streak. The second must
        // not pay it again.
        for (var look = 0; look < 2; look++) Gifts.Refresh();
        Assert.Equal((owned + 3, DailyGiftState.Lock), (Forging.Owned(streak.id), Gifts.weeklyStates[3].state));
    }

    /// <summary>
    /// The hour is kept as written and the zone is dropped. Converting would turn 07:00 at +09:00
    /// into 22:00 UTC of the day before and shift the whole calendar.
    /// </summary>
    [Theory]
    [InlineData("-08:00")]
    [InlineData("+09:00")]
    public void Calendar_saved_in_another_time_zone_still_turns_at_seven(string zone)
    {
        var gifts = SaveJson.FromText<DailyGiftSaveData>($$"""{"startDailyRewardDay": "2026-06-04T07:00:00{{zone}}"}""")!;
        Assert.Equal(new DateTime(2026, 6, 4, 7, 0, 0), gifts.startDailyRewardDay);
    }

    [Fact]
    public void Forest_watch_pays_once_however_often_it_is_claimed()
    {
        using var village = new PlayedGame();
        var now = Game.Core.TimeManager.GetCurrentTime().Date.AddHours(12);
        Clock.Calendar = () => now;
        var watch = DataManager.Instance.offlineRewardControl;
        OfflineRewardPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        var panel = OfflineRewardPanel.Instance!;
        Assert.True(panel.OnSelect(0));
        panel.OnSelect(1);   // the hunters have left already
        village.Run(1);
        panel.OnClaim();   // too early
        // The first option is still selected and two of its three watches are left, so neither the
        // second selection nor the early claim changed anything.
        Assert.Equal((0, 2), (watch.selectedOption, watch.Left(0)));

        now = now.AddHours(1);
        village.Run(0.1);
        Assert.True(panel.claimObjs.Shown);
        var coins = DataManager.Instance.currency.coin;
        panel.OnClaimX2();
        panel.OnClaim();
        panel.OnClaimX2();
        // The doubled claim comes first and pays twice the amount. The two claims after it find
        // nothing to pay.
        Assert.Equal(coins + 2 * SheetDataManager.Instance.offlineRewardDataSO.listOptions[0].amount[0], DataManager.Instance.currency.coin);
        // Watches are still left to send today, so the panel goes on asking for attention.
        Assert.True(watch.IsWaiting());
        village.Run(2);

        panel.OnSelect(2);   // the next watch, for six hours
        // A visible damage number proves that the fight in the background is running. It gets ten
        // seconds to appear.
        var isHurt = village.RunUntil(() => panel.combatTimeline.numbers.Exists(static number => number.Object.IsActive), 10);
        Assert.True(isHurt, "no fight is shown behind the window");
        // Four hours and then two more make up the six of this watch, so the message may come only
        // after the second step.
        now = now.AddHours(4);
        village.Run(1.5);
        Assert.Null(QuickMessagePopup.Instance);   // no message while the hunters are away
        now = now.AddHours(2);
        village.Run(1.5);
        Assert.Contains("over", QuickMessagePopup.Instance!.messageText.Text);
    }

    [Fact]
    public void New_day_updates_open_panels()
    {
        using var village = new PlayedGame();
        // Six in the morning is one hour before the reset. The run that follows lets the game
        // settle in this day before its counters are changed.
        var now = Game.Core.TimeManager.GetCurrentTime().Date.AddDays(1).AddHours(6);
        Clock.Calendar = () => now;
        village.Run(2);
        // A count of 99 is above the daily limit, so the panels show that nothing is left. The
        // reroll gift below is used up in the same way.
        DataManager.Instance.userProgressSaveData.autoCountOfDay = 99;
        Door.Parse("Dungeons").Open();
        OfflineRewardPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        Assert.True(OfflineRewardPanel.Instance!.OnSelect(2));
        RaidConfirmPanel.Create(static panel => panel.SetUp(0, 20, static () => true, static () => { }));
        AutoPlayPanel.Create(static panel => panel.SetUp(static _ => { }));
        DataManager.Instance.userProgressSaveData.giftsTaken["DungeonReroll"] = 99;
        StyleSelectPanel.Create(static panel => panel.SetUp(1, 4, static _ => { }));
        village.Run(2);
        // Three panels show the same daily count, and each has to refresh its own label.
        Label[] counts = [DungeonModeSelectPanel.Instance!.raid.autoCountText, RaidConfirmPanel.Instance!.left, AutoPlayPanel.Instance!.left];
        Assert.All(counts, static count => Assert.StartsWith("0 ", count.Text));
        var (watches, cards) = (OfflineRewardPanel.Instance.limitTmp, StyleSelectPanel.Instance!);
        // Selecting a watch has already reduced the limit, so the text must change when the new
        // day restores it.
        var before = watches.Text;
        Assert.False(cards.rerollGift.Object.Shown);

        // This is 07:30, past the reset. No panel is set up again from here on, so each change
        // below comes from the panels' own updates.
        now = now.AddHours(1.5);
        village.Run(2);
        Assert.All(counts, static count => Assert.False(count.Text.StartsWith("0 ")));
        Assert.NotEqual(before, watches.Text);
        Assert.True(cards.rerollGift.Object.Shown);
    }

    /// <summary>
    /// One unknown item voids the whole letter, including its valid 70 coins. Comments and trailing
    /// commas are accepted, while a payload that cannot be read or is missing pays nothing and
    /// leaves the letter merely read. A null isClaimed stands for a letter addressed to another
    /// player, which is not listed at all.
    /// </summary>
    [Theory]
    [InlineData("""{"type": 2, "pl": "{\"rewards\": [{\"id\": \"100\", \"amount\": 70}]}"}""", 70, true)]
    [InlineData("""{"type": 2, "pl": "{\"rewards\": [{\"id\": \"100\", \"amount\": 70}, {\"id\": \"no such thing\", \"amount\": 1}]}"}""", 0, false)]
    [InlineData("""{"type": 2, /* by hand */ "pl": "{\"rewards\": [{\"id\": \"100\", \"amount\": 70,}]}"}""", 70, true)]
    [InlineData("""{"type": 2, "pl": "torn"}""", 0, false)]
    [InlineData("""{"type": 2, "tui": "somebody else", "pl": "{\"rewards\": [{\"id\": \"100\", \"amount\": 70}]}"}""", 0, null)]
    [InlineData("""{"t": "A notice", "m": "Nothing in it"}""", 0, false)]
    public void Letter_pays_its_rewards_once_if_they_are_all_valid(string letter, int coins, bool? isClaimed)
    {
        using var player = Player.Start();
        // Builds a new handler on each call while the player's save stays the same, which is how
        // the loop below imitates a restart.
        InboxHandler Post()
        {
            var post = new Engine.Objects.GameObject("Post").Add<InboxHandler>();
            post.Read(CompressService.Compress($$"""{"inboxes": [{{letter}}]}"""));
            return post;
        }
        for (var start = 0; start < 2; start++)   // a letter without an id is recognised after a restart
        {
            var post = Post();
            foreach (var message in post.Messages)
            {
                InboxHandler.Open(message);
                // Only the first claim of the first start may succeed. After the second start the
                // saved status already says claimed.
                Assert.Equal(isClaimed == true && start == 0, InboxHandler.Claim(message));
                Assert.False(InboxHandler.Claim(message));
                Assert.Equal(isClaimed == true ? InboxStatus.Claimed : InboxStatus.Read, InboxHandler.StatusOf(message));
            }
            Assert.Equal(isClaimed == null ? 0 : 1, post.Messages.Count());
            // Nothing waits once the letters are opened, even if their rewards could not be paid.
            Assert.Equal(0, post.Waiting);
        }
        Assert.Equal(coins, player.Save.currency.coin);
    }

    [Fact]
    public void Letters_arrive_on_their_days_and_stay_once_opened()
    {
        using var village = new PlayedGame();
        HolidayCalendar.IsOn = true;
        var (post, progress) = (InboxHandler.Instance!, DataManager.Instance.userProgressSaveData);
        string Letters() => string.Join(' ', post.Messages.Select(static letter => letter.id));
        // Puts the game at 20:00 on a day, with the first login the given number of days earlier
        // and one kind of monster slain, and returns the ids of the letters then present. The
        // default monster brings no letter.
        string On(string day, int later = 0, string defeated = "EnemyGoblin_True")
        {
            var today = DateTime.Parse(day, CultureInfo.InvariantCulture).AddHours(20);
            DataManager.Instance.userSaveData.firstTimeLogin = today.AddDays(-later);
            Clock.Calendar = () => today;
            progress.monsterSlayCount = new() { [defeated] = 1 };
            return Letters();
        }

        // Title and Text must differ from the raw fields, which shows that those hold keys to be
        // looked up and not the words themselves.
        Assert.All(post.inboxes!.inboxes, static letter =>
            Assert.True(letter.Rewards.Count > 0 && letter.Title != letter.title && letter.Text != letter.message));
        // The elements are evaluated in order, and each call moves the clock. The first letter
        // needs one day since the first login, the second six, and the third a certain defeated
        // boss.
        Assert.Equal(["", "old-man", "old-man first-week", "first-boss"],
            [On("2026-06-01"), On("2026-06-02", later: 1), On("2026-06-07", later: 6), On("2026-06-01", defeated: "EnemyGoblinSamurai_False")]);
        // The Halloween letter is there from 19 October, and the Christmas letter from 14 December
        // through 5 January.
        Assert.Equal(["", "halloween", "", "christmas", "christmas", ""],
            [On("2026-10-18"), On("2026-10-19"), On("2026-12-13"), On("2026-12-14"), On("2027-01-05"), On("2027-01-06")]);
        // Called only to set the date, and its result is not needed.
        On("2026-12-14");
        InboxPanel.Create(static panel => panel.SetUp());   // opens the first letter
        village.Run(0.5);
        // Months after its days the letter is still listed, because opening it was saved.
        Assert.Equal("christmas", On("2027-06-01"));
        InboxPanel.Instance!.ClaimBtn();
        village.Run(0.5);
        Assert.Equal((InboxStatus.Claimed, true, false),
            (InboxHandler.StatusOf(post.Messages.Single()), RewardPanel.Instance is { IsOpen: true }, InboxPanel.Instance.claimBtn.Object.Shown));
    }

    [Fact]
    public void Letter_of_a_new_day_appears_in_the_open_inbox()
    {
        // Two minutes later it is 07:01, so the day turns while the inbox is open and empty.
        var now = new DateTime(2026, 6, 2, 6, 59, 0);
        using var village = new PlayedGame(calendar: () => now);
        InboxPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        Assert.True(InboxPanel.Instance!.emptyObj.Shown);
        now = now.AddMinutes(2);
        village.Run(2);
        Assert.False(InboxPanel.Instance.emptyObj.Shown);
        // The row was added without a new SetUp, and it has to react to a tap like the others.
        village.Tap(PlayedGame.All<InboxRow>()[0].Object);
        Assert.Equal(InboxHandler.Instance!.Messages.Single().Title, InboxPanel.Instance.title.Text);
    }

    [Theory]
    [InlineData(3, "Place 3 {and more}", "2-3")]
    [InlineData(0, "Place Unranked {and more}", "1000")]
    public void Letter_of_a_tower_season_states_the_place_and_pays_for_it(int place, string text, string row)
    {
        using var player = Player.Start();
        // The four rows pay 10, 20, 30 and 40, so the amount alone tells which row was used.
        SheetDataManager.Instance.dungeonMapData.towerLBRewards =
            [.. new[] { "1", "2-3", "4-10", "1000" }.Select(static (rank, i) =>
                new Game.Journey.Dungeon.LeaderBoardRewardInfo(rank, [new RewardInfo("100", 10 * (i + 1))]))];
        // Writes the player's own id at the given place among five. Place 0 matches none of them,
        // so the player is missing from the list, counts as unranked and gets the last row.
        var players = string.Join(',', Enumerable.Range(1, 5).Select(i => i == place ? $"\"{player.Profile.loginData!.id}\"" : $"\"{i}\""));
        // The message holds braces that are no placeholder. Only {0} may be replaced, since
        // string.Format would throw on the rest.
        var letter = new Inbox { id = "a", type = InboxType.TowerSeason, message = "Place {0} {and more}", payload = $$"""{"players": [{{players}}]}""" };
        Assert.Equal(text, letter.Text);
        Assert.Equal(SheetDataManager.Instance.dungeonMapData.towerLBRewards.First(one => one.rank == row).rewards[0].amount, letter.Rewards[0].amount);
    }
}
