/*
 * Checks the battle pass and the lucky wheel over days and whole seasons: claiming quests and
 * rewards, unlocking, buying tickets, and loading saves with unknown content. Each test runs a
 * PlayedGame whose calendar reads the field now, so moving that field and calling Run brings the
 * next day. Finish completes a quest, Claim or a tap on the page collects it, and the handler
 * Count records what was really paid out. Restart is used where progress must survive saving and
 * loading.
 */
using Engine.Input;
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Village.Shop;
using Game.Village.Shop.Pass;
using Game.Village.Shop.Wheel;

namespace Game.Tests.Village.Shop;

public sealed class PassTests : IDisposable
{
    /// <summary>
    /// Total amount per item id paid by the battle pass. Tests clear it to start counting at a
    /// chosen moment.
    /// </summary>
    readonly Dictionary<string, int> granted = [];
    int won;
    /// <summary>
    /// The calendar lambdas read this field, so adding to it moves the game's clock. Noon is five
    /// hours after the daily reset at 07:00, which leaves 19 hours until the next one.
    /// </summary>
    DateTime now = new(2026, 3, 2, 12, 0, 0);

    /// <summary>
    /// The event is static and outlives the test, so Dispose has to remove the handler; otherwise
    /// later tests would still call the counters of this one.
    /// </summary>
    public PassTests() => RewardHandleController.onRewardClaimed += Count;
    public void Dispose() => RewardHandleController.onRewardClaimed -= Count;

    void Count(RewardPackage reward, Place place, Place adLocation)
    {
        if (place == Place.LuckyWheel) won++;
        if (place == Place.BattlePass) granted[reward.item.id] = granted.GetValueOrDefault(reward.item.id) + reward.amount;
    }

    /// <summary>
    /// Looked up anew on each use, because a reference kept across a Restart could point to data
    /// from before the loading.
    /// </summary>
    static BattlePassSaveData Free => DataManager.Instance.BPSaveData[0];
    static BattlePassSaveData Premium => DataManager.Instance.BPSaveData[1];

    /// <summary>Opens the page of the free pass.</summary>
    static BattlePassPanel OpenSeason(PlayedGame village)
    {
        BattlePassPanel.Create(static panel => panel.SetUp(BattlePassType.Free));
        village.Run(0.3);
        var window = BattlePassPanel.Instance!;
        village.Tap(window, "Backdrop/Seasons/0");
        village.Run(0.6);
        return window;
    }

    /// <summary>
    /// Brings a quest to its target and lets Check notice it. The quest is then finished but not
    /// claimed, and nothing here opens its lock.
    /// </summary>
    static void Finish(QuestSaveData.QuestData quest)
    {
        quest.Quest.progress = quest.Quest.GetTargetPoint();
        quest.Quest.Check();
    }

    /// <summary>
    /// A prefix of the saved list that grows by four quests a day: 4 on day 0, 8 on day 1, 120 on
    /// day 29.
    /// </summary>
    static IEnumerable<QuestSaveData.QuestData> OpenQuests(BattlePassSaveData pass) => pass.quests!.questSaveData.Take(4 * (pass.day + 1));

    /// <summary>Uses the wheel before its panel is shown, so the prize comes without an animation.</summary>
    void SpinTwice(PlayedGame village)
    {
        // Both values are read before the wheel is used, since a spin changes them.
        var (isFree, prizes) = (LuckyWheelPanel.IsFree, won);
        LuckyWheelPanel.Create(static wheel =>
        {
            // The second click must win nothing: a free day gives one prize, another day none.
            for (var tap = 0; tap < 2; tap++) wheel.OnClickAdsSpin();
        });
        village.Run(0.1);
        Assert.Equal(isFree ? 1 : 0, won - prizes);
        village.Run(0.1);
        while (RewardPanel.Instance is { IsOpen: true } reward) reward.Deactive();
    }

    [Fact]
    public void Season_of_thirty_days_pays_each_reward_once_and_ends()
    {
        using var village = new PlayedGame(calendar: () => now);
        PassProducts.Grant(PassProducts.Premium);
        // Drops whatever the purchase itself handed out, so that only season rewards are compared
        // at the end.
        granted.Clear();
        // Kept from the start, as Season gives the next season once this one has ended.
        var (free, premium) = (Free.Season!, Premium.Season!);
        var (levels, spins, ended) = (new HashSet<int>(), 0, 0);
        for (var day = 0; day < 30; day++)
        {
            foreach (var pass in DataManager.Instance.BPSaveData)
            {
                // A pass that has already moved to the next season is left alone, so its new
                // rewards do not enter the totals.
                if (pass.seasonId > 0) continue;
                Assert.Equal(day, pass.day);
                foreach (var quest in OpenQuests(pass).Where(static quest => !quest.isFinished).ToList()) Finish(quest);
                pass.Claim(pass.quests!.questSaveData);
                pass.Claim(pass.quests.questSaveData);   // a second tap
                // The rows are copied first, because a claim can end the season and change
                // pass.rewards during the loop. Claiming a row twice shows that the second claim
                // pays nothing.
                foreach (var row in pass.rewards!.ToList())
                {
                    pass.Claim([row]);
                    pass.Claim([row]);
                }
                if (pass == Free) levels.Add(pass.level);
            }
            if (LuckyWheelPanel.IsFree) spins++;
            SpinTwice(village);
            now = now.AddDays(1);
            village.Run(1.1);   // the reset
            var nextFree = SheetDataManager.Instance.luckyWheelDataSO.NextFree(DataManager.Instance.userSaveData.timeGetSpinByTick);
            // The wheel is free every second day. After the spin on day 0, 2 March, the clock
            // stands at noon on 3 March and the next free spin comes on 4 March at 07:00. After
            // day 1 it is noon on 4 March and that time has passed. This gives 15 free spins, on
            // days 0, 2 and so on up to 28.
            Assert.Equal(now.Date.AddHours(7).AddDays(day % 2 == 0 ? 1 : 0), nextFree);
            // A restart in mid-season shows that progress and claims survive saving and loading.
            if (day == 11) village.Restart();
            village.Run(1.1);
            ended += DataManager.Instance.BPSaveData.Count(static pass => pass.seasonId == 1) == 2 ? 1 : 0;
        }

        Assert.Equal(15, spins);
        Assert.True(ended > 0 && levels.Max() == 30);
        // Both passes stand at the start of the next season. The free one is open by itself, while
        // the premium one has to be bought again.
        Assert.Equal((1, 0, true), (Free.seasonId, Free.level, Free.isBattlePassUnlocked));
        Assert.Equal((1, 0, false), (Premium.seasonId, Premium.level, Premium.isBattlePassUnlocked));
        // Sums the promised amounts per item over both passes. Equality with the granted amounts
        // rules out rewards paid twice as well as rewards left out, and sorting makes the
        // comparison independent of dictionary order.
        var promised = free.rewards.Concat(premium.rewards).SelectMany(static row => row).GroupBy(static line => line.id)
            .ToDictionary(static one => one.Key, static one => one.Sum(static line => line.amount));
        Assert.Equal(promised.OrderBy(static one => one.Key), granted.OrderBy(static one => one.Key));
    }

    [Fact]
    public void Experience_counts_once_even_if_the_panel_closes_during_its_animation()
    {
        using var village = new PlayedGame(calendar: () => now);
        var window = OpenSeason(village);
        Finish(Free.quests!.questSaveData[0]);
        Finish(Free.quests.questSaveData[1]);
        // Finish changed the data behind the open page, so the page is refreshed before the claim
        // button is used.
        window.detailPanel.Refresh();
        village.Run(0.1);
        for (var tap = 0; tap < 4; tap++) village.Tap(window, "Stage/Detail/ClaimAll");
        // Closes twice in the middle of the animation. The result is checked before more time
        // passes, so the experience has to be complete at this moment.
        window.Close();
        window.Close();
        Assert.Equal((1, 40), (Free.level, Free.currentXP));
        village.Run(2);
        village.Restart();
        // The same values after two seconds and a restart show that the rest of the animation
        // added nothing and that the result was saved.
        Assert.Equal((1, 40, 2), (Free.level, Free.currentXP, Free.quests!.questSaveData.Count(static quest => quest.isClaimed)));
    }

    [Fact]
    public void Claiming_all_scrolls_to_the_next_level()
    {
        using var village = new PlayedGame(calendar: () => now);
        // Level 15 with nothing claimed leaves the rewards waiting from the first row on, so the
        // list has to open at its very beginning. Init brings the pass in line with the level set
        // by hand.
        Free.level = 15;
        Free.Init();
        var window = OpenSeason(village);
        village.Run(1);
        Assert.Equal(0, window.detailPanel.levels.View!.ScrollPosition.X, 0.05);   // at the first reward to claim
        village.Tap(window, "Stage/Detail/ClaimAll");
        village.Run(3);
        Assert.True(window.detailPanel.levels.View.ScrollPosition.X > 0.3, "the list still shows claimed rewards");
    }

    [Fact]
    public void Claiming_the_last_level_pays_all_waiting_rewards_and_ends_the_season()
    {
        using var village = new PlayedGame(calendar: () => now);
        // One level below the top and, further down, one point short of the next, so a single
        // quest is enough to reach the last level.
        Free.level = BattlePassCollectionDataSO.Levels - 1;
        Free.Init();
        Free.currentXP = Free.XpRequired - 1;
        Finish(Free.quests!.questSaveData[0]);
        BattlePassPanel.Create(static panel => panel.SetUp(BattlePassType.Free));
        village.Run(0.3);
        var window = BattlePassPanel.Instance!;
        Assert.Equal("30", window.banners[0].noticeText.Text);   // a quest, and a row for each level but the last
        village.Tap(window, "Backdrop/Seasons/0");
        village.Run(0.6);
        Assert.Equal("30", window.detailPanel.claimCount.Text);

        // Taken before the claim, because afterwards Free.Season is no longer this season.
        var season = Free.Season!;
        granted.Clear();
        village.Tap(window, "Stage/Detail/ClaimAll");
        village.WaitFor(static () => BattlePassClearPanel.Instance is { IsOpen: true });
        // Nothing is paid while the closing panel of the season is up. Once Escape dismisses it
        // the rewards follow, including the row of the last level, which the count of 30 did not
        // contain yet.
        Assert.Empty(granted);
        village.Run(1);
        village.Tap(Key.Escape);
        village.Run(1);
        Assert.Equal(season.rewards.Sum(static row => row.Sum(static line => line.amount)), granted.Values.Sum());
        Assert.True(RewardPanel.Instance is { IsOpen: true });
        Assert.False(window.detailPanel.claimNotice.Shown);

        village.Run(3);   // the season has ended by now
        // The season changes behind the open reward panel, and the message waits until that panel
        // is closed.
        Assert.Equal((1, false), (Free.seasonId, MessagePanel.Instance is { IsOpen: true }));
        RewardPanel.Instance!.Close();
        village.Run(2);
        Assert.True(MessagePanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void Locked_quest_tells_when_a_gift_can_unlock_it()
    {
        using var village = new PlayedGame(calendar: () => now);
        DataManager.Instance.userProgressSaveData.giftsTaken[nameof(Place.BattlePass)] = 3;   // all gifts of this day are used up
        BattlePassPanel.Create(static panel => panel.SetUp(BattlePassType.Free));
        village.Run(0.3);
        village.Tap(BattlePassPanel.Instance!, "Backdrop/Seasons/0");
        village.Run(0.6);
        // One quest of the day is locked, so Single finds one tab with an active unlock button.
        // Its label counts from noon to 07:00 tomorrow, 19 hours. The same button is checked after
        // the change of day, so the open page has to update itself.
        var locked = BattlePassPanel.Instance!.AllBelow<BattlePassQuestTab>().Single(static tab => tab.unlockBtn.Object.IsActive).unlockBtn;
        Assert.Equal((false, "19:00:00"), (locked.Get<Button>()!.Clickable, locked.AllBelow<Label>()[0].Text));
        now = now.AddDays(1);
        village.Run(0.1);
        Assert.True(locked.Get<Button>()!.Clickable);
    }

    [Fact]
    public void Red_dot_also_shows_finished_quests_that_a_gift_can_unlock()
    {
        using var village = new PlayedGame(calendar: () => now);
        Free.Claim(Free.quests!.questSaveData);   // the quest to log in
        Assert.Equal(0, NoticeIcon.Count(NoticeType.BattlePassFree));
        // A locked quest counts once it is finished, as long as a gift could open it. Count is
        // read straight after each change, without a Run, so it must work from the current data.
        Finish(Free.quests.questSaveData.First(static quest => quest.isLocked));
        Assert.Equal(1, NoticeIcon.Count(NoticeType.BattlePassFree));
        DataManager.Instance.userProgressSaveData.giftsTaken[nameof(Place.BattlePass)] = 3;   // all gifts of this day are used up
        Assert.Equal(0, NoticeIcon.Count(NoticeType.BattlePassFree));
    }

    [Fact]
    public void Locked_quest_of_an_earlier_day_does_not_hide_todays_quests()
    {
        using var village = new PlayedGame(calendar: () => now);
        FinishAndClaimOpenQuests(day: 0);
        Assert.Equal(0, Free.ShownDay);   // its locked quest is left

        now = now.AddDays(1);
        village.Run(1.1);
        Assert.Equal(1, Free.ShownDay);
        FinishAndClaimOpenQuests(day: 1);
        Assert.Equal(0, Free.ShownDay);   // nothing else to do: the locked quests come back, the oldest first

        static void FinishAndClaimOpenQuests(int day)
        {
            // The list holds five quests for each day, the fifth of them locked, so day 1 means
            // the indices 5 to 8.
            var open = Free.quests!.questSaveData.Skip(5 * day).Take(4).ToList();
            foreach (var quest in open.Where(static quest => !quest.isFinished)) Finish(quest);
            Free.Claim(open);
        }
    }

    [Fact]
    public void Unlocking_all_quests_merges_those_that_count_the_same_enemies()
    {
        using var village = new PlayedGame(calendar: () => now);
        var source = Free.Season!.quests.Where(static quest => quest.id == 0).ToList();
        Finish(Free.quests!.questSaveData[1]);   // 25 enemies, finished but not claimed
        // Together with the line above, this leaves three states before the purchase: one quest
        // claimed, one finished but unclaimed, and the rest open.
        Finish(Free.quests.questSaveData[0]);
        Free.Claim([Free.quests.questSaveData[0]]);
        PassProducts.Grant(PassProducts.FreePassQuests);
        var honour = DataManager.Instance.userSaveData.honorPoint;

        var slay = Free.quests.questSaveData.Where(static quest => quest.id == 0).ToList();
        // The finished quest stays on its own and can still be claimed. The later ones become a
        // single quest with the sum of their targets and experience.
        Assert.Equal([true, false], slay.Select(static quest => quest.isFinished));
        Assert.Equal(
            (source.Skip(1).Sum(static quest => quest.config[0]), source.Skip(1).Sum(static quest => quest.xp)),
            (slay[1].configs[0], slay[1].rewardXP));
        Assert.Equal(source[1].config[0], Free.Season.quests.Where(static quest => quest.id == 0).ElementAt(1).config[0]);   // the tables are unchanged
        Assert.Equal((50, Free.quests.questSaveData.Count), (honour, Free.GetAvailableQuests().Count));
        village.Restart();
        // After loading, the live quest must take its target from the merged value in the save and
        // not from one row of the table.
        Assert.Equal(slay[1].configs[0], Free.quests!.questSaveData.Last(static quest => quest.id == 0).Quest.GetTargetPoint());
    }

    [Fact]
    public void Unknown_quest_is_dropped_and_a_season_after_the_last_counts_as_cleared()
    {
        using var village = new PlayedGame(calendar: () => now);
        // Writes values that the tables do not know, which the restart then has to load. One of
        // 150 quests is dropped, leaving 149.
        Free.quests!.questSaveData[3].id = 99;
        Premium.seasonId = 7;
        village.Restart();
        Assert.Equal(149, Free.quests!.questSaveData.Count);
        Assert.Empty(Premium.GetAvailableQuests());
        Premium.UpdateStatus();
        BattlePassPanel.Create(static panel => panel.SetUp(BattlePassType.Premium));
        village.Run(0.5);
        Assert.True(BattlePassPanel.Instance!.banners.TrueForAll(static banner => banner.isCleared));
    }

    /// <summary>Opens the popup with the two tickets.</summary>
    static BattlePassUnlockPanel OpenTickets(PlayedGame village)
    {
        // Needs a pass whose season exists, as the look of the popup is built from Premium.Season.
        BattlePassUnlockPanel.Create(static panel => panel.SetUp(new SeasonLook(BattlePassType.Premium, Premium.Season!), static () => { }));
        village.Run(0.5);
        return BattlePassUnlockPanel.Instance!;
    }

    [Fact]
    public void Progress_of_an_unknown_season_is_kept_for_a_newer_version()
    {
        using var village = new PlayedGame(calendar: () => now);
        foreach (var quest in Free.quests!.questSaveData.Take(4)) Finish(quest);
        // Claims three of the four finished quests, so that one is still waiting when the state is
        // recorded.
        Free.Claim(Free.quests.questSaveData.Take(3));
        Free.Claim(Free.rewards!);
        var before = (Free.level, Free.currentXP, Free.CountClaimable(), Free.rewards!.Count(static row => row.isClaimed));
        Assert.NotEqual(0, before.Item4);
        // Season 7 and the third pass are unknown to the game. Their progress must be neither
        // claimable nor lost: with the season set back to 0, the recorded numbers return.
        Free.seasonId = 7;
        DataManager.Instance.BPSaveData.Add(new BattlePassSaveData { type = (BattlePassType)2, level = 5 });

        village.Restart();
        Assert.Equal((7, 0, 0), (Free.seasonId, Free.CountClaimable(), Free.Claim(Free.quests!.questSaveData)));
        Free.seasonId = 0;
        village.Restart();
        Assert.Equal(before, (Free.level, Free.currentXP, Free.CountClaimable(), Free.rewards!.Count(static row => row.isClaimed)));
        Assert.Equal(5, DataManager.Instance.BPSaveData[2].level);
    }

    [Fact]
    public void Premium_pass_is_paid_once_and_counts_earlier_progress()
    {
        using var village = new PlayedGame(calendar: () => now);
        now = now.AddDays(2);
        village.Run(1.1);
        // Finished before the pass is bought: it cannot be claimed yet, but counts as soon as the
        // pass is paid.
        Finish(Premium.quests!.questSaveData[0]);
        Assert.Equal((0, 0), (Premium.CountClaimable(), Premium.Claim(Premium.quests.questSaveData)));

        DataManager.Instance.currency.gem = 5000;
        var shop = OpenTickets(village);
        village.Tap(shop, "Sheet/Tickets/Pass/Buy");
        village.Tap(shop, "Sheet/Tickets/Pass/Buy");
        village.Run(0.5);
        // The second tap did not pay again: 5000 gems less one price of 1800 leave 3200.
        Assert.Equal((3200, 100, 1), (DataManager.Instance.currency.gem, DataManager.Instance.userSaveData.honorPoint, Premium.CountClaimable()));
        Assert.True(RewardPanel.Instance is { IsOpen: true });
        RewardPanel.Instance.Close();
        village.Run(1);

        shop = OpenTickets(village);
        Assert.False(shop.pass.Object.IsActive);   // the pass is not sold twice
        village.Tap(shop, "Sheet/Tickets/Quests/Buy");
        village.Run(0.5);
        Assert.Equal((2700, true), (DataManager.Instance.currency.gem, Premium.isAllQuestUnlocked));
    }

    [Fact]
    public void Unlocking_all_quests_is_offered_only_while_it_brings_something()
    {
        using var village = new PlayedGame(calendar: () => now);
        PassProducts.Grant(PassProducts.Premium);
        Assert.True(Premium.HasClosedQuests);
        // After thirty days the quests of each day have come, so the premium pass has none closed,
        // while the free pass keeps its locked ones.
        now = now.AddDays(30);
        village.Run(7);
        Assert.Equal((false, true), (Premium.HasClosedQuests, Free.HasClosedQuests));   // the free pass keeps its locks
        Assert.True(OpenSeason(village).detailPanel.unlockAllQuestBtn.Shown);
        Free.level = BattlePassCollectionDataSO.Levels;   // no reward is left
        Assert.False(OpenSeason(village).detailPanel.unlockAllQuestBtn.Shown);
        Free.level = 0;
        // At level 0 there are rewards to earn again, but with no lock left the offer has nothing
        // to give.
        foreach (var quest in Free.quests!.questSaveData.Where(static quest => quest.isLocked)) Free.Unlock(quest);
        Assert.False(OpenSeason(village).detailPanel.unlockAllQuestBtn.Shown);
    }

    [Fact]
    public void Quests_of_the_next_day_show_the_time_until_they_count()
    {
        using var village = new PlayedGame(calendar: () => now);
        var page = OpenSeason(village).detailPanel;
        var tip = page.tipText.Text;
        // Takes the whole day, including the locked quest, which is opened by hand below. Only
        // when nothing is left for today does the page turn to the next day.
        var today = Free.quests!.questSaveData.Take(5).ToList();
        foreach (var quest in today)
        {
            Free.Unlock(quest);
            Finish(quest);
        }
        Free.Claim(today);
        page.Refresh();
        village.Run(0.1);
        Assert.Equal(("New quests in 19:00:00", true), (page.tipText.Text, IsWaiting()));

        // Exactly 07:00, so the new quests must count from the first moment of the reset.
        now = now.Date.AddDays(1).AddHours(7);
        village.Run(0.2);
        Assert.Equal((tip, false), (page.tipText.Text, IsWaiting()));

        bool IsWaiting() => page.Object.AllBelow<BattlePassQuestTab>()[0].lockObj.Shown;
    }

    [Fact]
    public void Large_ticket_includes_the_premium_pass_and_all_its_quests()
    {
        using var village = new PlayedGame(calendar: () => now);
        DataManager.Instance.currency.gem = 5000;
        // Bought without owning the pass, this ticket brings the pass and its quests together,
        // with 120 honour points where the pass alone gives 100.
        village.Tap(OpenTickets(village), "Sheet/Tickets/Quests/Buy");
        village.Run(0.5);
        Assert.Equal((true, true, 120), (Premium.isBattlePassUnlocked, Premium.isAllQuestUnlocked, DataManager.Instance.userSaveData.honorPoint));
    }

    [Fact]
    public void Gift_unlocks_a_locked_quest()
    {
        using var village = new PlayedGame(calendar: () => now);
        var window = OpenSeason(village);
        var locked = Free.quests!.questSaveData.First(static quest => quest.isLocked);
        window.Object.AllBelow<BattlePassQuestTab>().Single(static quest => quest.unlockBtn.Object.Shown).UnlockNow();
        Assert.False(locked.isLocked);
    }

    [Fact]
    public void Gift_claims_a_locked_quest_that_is_already_done()
    {
        using var village = new PlayedGame(calendar: () => now);
        var window = OpenSeason(village);
        var locked = Free.quests!.questSaveData.First(static quest => quest.isLocked);
        // The flag is set while the quest is still locked, so one gift has to do both steps,
        // unlocking and claiming.
        locked.isFinished = true;
        Free.UpdateStatus();
        window.Object.AllBelow<BattlePassQuestTab>().Single(static quest => quest.unlockBtn.Object.Shown).UnlockNow();
        Assert.Equal((false, true), (locked.isLocked, locked.isClaimed));
    }
}
