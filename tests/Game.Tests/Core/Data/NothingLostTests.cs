/*
 * Puts a player's progress through events that could cost it, and checks what is left. A test
 * starts a game, changes its save, its files or its clock, then runs or restarts it and compares
 * the result. Folder leaves the save of a finished game on disk for tests that go on to open it
 * under worse conditions, and Wait runs a game that was constructed but not yet loaded until its
 * loading succeeds or fails. Much of the state is reached through static instances such as
 * DataManager.Instance, which refer to the game at hand.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Journey.Campaign.Screens;
using Game.Journey.Dungeon;
using Game.Village.Blacksmith.Wishes;
using Game.Village.DressingRoom;
using Game.Village.Gallery;
using Game.Village.Progression.Days;
using Game.Village.Shop.Pass;

namespace Game.Tests.Core.Data;

/// <summary>Players keep their progress despite other programs, incomplete files, wrong clocks and saves of newer versions.</summary>
public sealed class NothingLostTests
{
    /// <summary>
    /// A Tuesday, five hours after the game day starts at 07:00, so adding whole days moves the
    /// game on by as many game days.
    /// </summary>
    static readonly DateTime noon = new(2026, 3, 10, 12, 0, 0);

    [Fact]
    public void Save_locked_by_another_program_can_be_opened_later()
    {
        var folder = Folder(static player => CurrencyKind.Coin.Add(70, Place.Quest));
        // FileShare.None makes any other attempt to open the file fail with an IOException for as
        // long as the holder lives.
        var holder = new FileStream(Path.Combine(folder, SaveUtility.FileName), FileMode.Open, FileAccess.ReadWrite, FileShare.None);

        using var player = new Player(folder);
        Assert.ThrowsAny<IOException>(() => Wait(player, DataManager.Instance.SetUpData()));
        // A locked file says nothing about its contents, so it must not be set aside as damaged.
        Assert.Empty(Directory.GetFiles(folder, "*.damaged-*"));

        holder.Dispose();
        // The same player loads again, so a failed SetUpData must leave things in a state from
        // which it can be repeated.
        Wait(player, DataManager.Instance.SetUpData());
        Assert.Equal((70, SaveTrouble.None), (player.Save.currency.coin, SaveStatus.Trouble));
    }

    [Fact]
    public void Unplayable_save_is_replaced_by_the_previous_one_unless_both_are_unplayable()
    {
        // The explicit save holds 70 coins and a valid pass. Closing the window then saves the
        // pass type 7, which makes the current file unplayable and leaves the good one as the
        // previous copy.
        var folder = Folder(static player =>
        {
            CurrencyKind.Coin.Add(70, Place.Quest);
            player.Save.SaveNow();
            player.Save.BPSaveData[1].type = (BattlePassType)7;
        });

        using (var player = Player.Start(folder))
        {
            Assert.Equal((70, SaveTrouble.OlderCopyLoaded), (player.Save.currency.coin, SaveStatus.Trouble));
            Assert.Single(Directory.GetFiles(folder, "*.damaged-*"));
            // Two saves in a row are needed: the first spoils the current file, and the second
            // moves that one into the place of the previous copy.
            player.Save.BPSaveData[1].type = (BattlePassType)7;
            player.Save.SaveNow();
            player.Save.SaveNow();
        }

        using var second = new Player(folder);   // now both files are unplayable, and both are left untouched
        Assert.Throws<InvalidDataException>(() => Wait(second, DataManager.Instance.SetUpData()));
        // With nothing playable left, loading throws and starts no new game, which would overwrite
        // the two files.
        Assert.Equal(2, Directory.GetFiles(folder, "*").Count(static file => !file.Contains("damaged")));
    }

    [Fact]
    public void Unknown_data_of_a_newer_version_stays_in_the_save()
    {
        // Unknown data is placed both at the top level and inside a known part, since each object
        // has to keep its own. Raising the coins from 5 to 6 shows that known fields are still
        // written from memory.
        var save = SaveJson.FromText<FullSavePackage>("""{"pets": [{"name": "Otto"}], "currency": {"coin": 5, "pearls": 12}}""")!;
        save.currency.coin++;
        var json = SaveJson.ToText(save);
        Assert.Contains("\"pets\":[{\"name\":\"Otto\"}]", json);
        Assert.Contains("\"pearls\":12", json);
        Assert.Contains("\"coin\":6", json);
    }

    [Fact]
    public void Saved_run_of_an_unknown_dungeon_does_not_break_the_panel_of_modes()
    {
        using var village = new PlayedGame();
        // The battle and stage make this a run in progress, under a dungeon number that the game
        // does not know.
        DataManager.Instance.dungeonSave.dungeonSaveData[50] = new DungeonSaveData(50, isUnlocked: true) { battleId = "1", stage = 2 };
        village.Restart();
        CampaignModePanel.Create(static modes => modes.SetUp(0));
        // There is no assertion: the test passes if opening the panel and running it throws
        // nothing.
        village.Run(1);
    }

    [Fact]
    public void Piece_of_an_unknown_set_stays_in_the_save_and_does_not_break_the_inventory()
    {
        using var village = new PlayedGame();
        SampleProfile.Fill(DataManager.Instance);
        var piece = DataManager.Instance.playerInventory.equips.list[^1];
        piece.setName = (SetEffect)4;
        // The piece is also worn, so the unknown set is met on the hunter as well as in the list
        // of equipment.
        DataManager.Instance.cis.listCharacter[0].Equip(piece.uniqueId!, (int)piece.name);
        village.Restart();
        Inventory.Create(static room => room.SetUp());
        village.Run(1);
        Assert.Single(village.ReadSave().playerInventory.equips.list, static one => one.setName == (SetEffect)4);
    }

    [Fact]
    public void Every_part_of_the_save_is_the_same_after_a_restart()
    {
        using var village = new PlayedGame();
        SampleProfile.Fill(DataManager.Instance);
        village.Restart();   // closes the panels that the sample profile has opened
        var data = DataManager.Instance;
        Wishing.Init();
        data.miracleList.Add(data.premiumGachaPools![3]);
        // The claim must pay something, or else the save would hold no claimed quest to compare.
        Assert.NotEmpty(data.achievementSaveData.conquests!.quests[0].Claim());

        var before = Parts();
        village.Restart();
        var after = Parts();
        // Comparing names of parts makes a failure list exactly the parts that changed.
        Assert.Equal([], before.Keys.Where(part => before[part] != after[part]));

        // Reflection over the public fields takes in a newly added part of the save without a
        // change here. Values that move with time are masked: numbers of 15 or more digits, such
        // as the 18 digits of a present date in ticks, and three named counters, so that
        // "timePlay":12.5 becomes "a time".
        static Dictionary<string, string> Parts() => typeof(FullSavePackage).GetFields().ToDictionary(static part => part.Name,
            static part => Regex.Replace(SaveJson.ToText(part.GetValue(DataManager.Instance.fullSavePackage)!),
                """\d{15,}|"(timePlay|totalOnlineTime|loginCountOfDay)":[\d.]+""", "a time"));
    }

    [Fact]
    public void Correcting_a_clock_that_was_ahead_keeps_energy_gifts_letters_and_salary_coming()
    {
        // Energy, salary and gifts get their time stamps 400 days ahead. If the game simply waited
        // for those moments to pass, nothing would come for over a year after the correction.
        using var player = Player.Start(now: noon.AddDays(400));
        player.GameInfo.energyRecoverTime = 60;
        TimeManager.Instance.Checking();
        CurrencyKind.Energy.Add(-10, Place.Dungeon);
        player.Save.diduzaClanSaveData.ClaimSalary();
        player.Run(2);

        player.Now = noon;   // set right while the game runs
        player.Run(62);
        // Spending 10 leaves 20, and the 62 seconds hold one recovery period of 60, which makes
        // 21.
        Assert.Equal(21, player.Save.currency.energy);
        Assert.Equal(DailyGiftState.Available, player.Save.dailyGiftData.dailyStates[player.Save.dailyGiftData.GetCurrentDay()].state);

        player.Now = noon.AddDays(1);
        player.Run(2);
        Assert.True(player.Save.diduzaClanSaveData.IsSalaryAvailable());
        Assert.True(LetterCondition.IsMet("Day 2"));   // since the first start
        Assert.Equal((1, DailyGiftState.Available), (player.Save.dailyGiftData.GetCurrentDay(), player.Save.dailyGiftData.dailyStates[1].state));
    }

    [Fact]
    public void Clock_that_fell_back_to_1970_affects_neither_subscriptions_nor_daily_gifts()
    {
        using var player = Player.Start(now: noon);
        TimeManager.Instance.Checking();
        player.Profile.transactionData.OnPurchased(Subscriptions.Monthly);
        // Today's gift counts as taken, so the next valid day must find one check-in and stand at
        // index 1.
        player.Save.dailyGiftData.dailyStates[0].state = DailyGiftState.Finished;
        player.Run(2);

        player.Now = new DateTime(1970, 1, 1);   // the battery is empty
        player.Run(2);
        player.Now = noon.AddDays(1);
        player.Run(2);

        // The 30 days still count from the purchase, untouched by the jump to 1970 and back.
        Assert.Equal(noon.AddDays(30), Subscriptions.EndOf(Subscriptions.Monthly));
        Assert.Equal((1, 1), (player.Save.dailyGiftData.CalculateTotalCheckin(), player.Save.dailyGiftData.GetCurrentDay()));
    }

    [Fact]
    public void Each_save_contains_the_time_played_so_far()
    {
        using var player = Player.Start();
        player.Save.SaveNow();
        var before = player.Profile.timePlay;
        player.Run(90);
        player.Save.SaveNow();
        // Reads the file and not the memory, as the time must be brought up to date before
        // writing. The tolerance allows for rounding when many short frames are added up.
        Assert.Equal(before + 90, player.Load(out _)!.userSaveData.timePlay, 0.1f);
    }

    /// <summary>
    /// Days and weeks turn at 07:00. Tuesday 06:30 is still Monday's game day, so the first case
    /// starts a day but no week, while Monday 06:30 belongs to the old week and 07:00 opens the new
    /// one.
    /// </summary>
    [Theory]
    [InlineData("2026-03-10 06:30", "2026-03-10 07:00", false)]
    [InlineData("2026-03-09 06:30", "2026-03-09 07:00", true)]   // a Monday
    [InlineData("2026-03-08 12:00", "2026-03-10 12:00", true)]   // Monday was skipped
    [InlineData("2026-03-07 12:00", "2026-03-09 03:00", false)]   // still Sunday until 07:00
    public void New_day_or_week_resets_its_counters(string last, string next, bool isNewWeek)
    {
        using var player = Player.Start(now: DateTime.Parse(last, CultureInfo.InvariantCulture));
        var (counts, profile) = (player.Save.userProgressSaveData, player.Profile);
        counts.dailyGiftReclaimAd = counts.autoCountOfDay = counts.adClaimGemShopCount = 1;
        counts.adClaimNormalGachaCount = counts.adClaimPremiumGachaCount = counts.claimFreeRerollStone = 1;
        // A used offer is 0 and a reset puts it back to 1, the opposite of the counters above.
        foreach (var offers in (int[][])[profile.dailySaleList, profile.weeklySaleList, profile.coinDoubleList, profile.gemDoubleList]) offers[2] = 0;
        player.Save.offlineRewardControl.numClaimRewards = [2, 1];

        TimeManager.Instance.Checking();
        player.Now = DateTime.Parse(next, CultureInfo.InvariantCulture);
        player.Run(2);

        Assert.Equal((0, 0, 0, 0), (counts.dailyGiftReclaimAd, counts.autoCountOfDay, counts.adClaimGemShopCount, counts.adClaimNormalGachaCount));
        // The count of premium draws outlasts this reset, even where two days were skipped, and is
        // cleared by the later one below. The free reroll stone follows the week.
        Assert.Equal((1, isNewWeek ? 0 : 1), (counts.adClaimPremiumGachaCount, counts.claimFreeRerollStone));
        var weekly = isNewWeek ? 1 : 0;
        Assert.Equal((1, weekly, weekly, weekly), (profile.dailySaleList[2], profile.weeklySaleList[2], profile.coinDoubleList[2], profile.gemDoubleList[2]));
        Assert.Equal([0, 0], player.Save.offlineRewardControl.numClaimRewards);

        player.Now = player.Now.AddDays(2);
        player.Run(2);
        Assert.Equal(0, counts.adClaimPremiumGachaCount);
    }

    /// <summary>
    /// Advances the game frame by frame until the task ends, yielding so that other threads can
    /// work on it. GetResult then throws the task's own exception, not an AggregateException, which
    /// the exact type in Assert.Throws depends on.
    /// </summary>
    static void Wait(Player player, Task ready)
    {
        while (!ready.IsCompleted)
        {
            player.Run(1 / 60.0);
            Thread.Yield();
        }
        ready.GetAwaiter().GetResult();
    }

    /// <summary>Plays, closes the window and returns the save folder.</summary>
    static string Folder(Action<Player> play)
    {
        using var player = Player.Start();
        play(player);
        // Closing the window saves, so changes made by play reach the disk without a call of
        // SaveNow.
        player.CloseWindow();
        return player.Folder;
    }
}
