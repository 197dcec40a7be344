/*
 * Uses the panels for dungeons, chapters and raids as players do, with taps and keys, and checks
 * what is selected, opened and paid. OpenChoice prepares the save and opens the choice of
 * dungeons, where most tests begin. Many of them press twice or at a bad moment and compare the
 * energy before and after, since a run or raid must be paid once and only if it takes place. The
 * short runs between the inputs are part of these checks: they decide whether a press meets a
 * panel that is still moving.
 */
using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Time;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Journey.Campaign.Screens;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.AutoPlay;
using Game.Journey.Dungeon.Run;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Raids;
using Game.Journey.DungeonModes.Select;
using Game.Shell.Kit;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Village.Home;

namespace Game.Tests.Journey.DungeonModes;

public sealed class SelectTests
{
    /// <summary>
    /// These shortcuts look up the current objects at each use, so they also work after a restart.
    /// Choice needs the panel to have been created.
    /// </summary>
    static DungeonGroupSaveData Save => DataManager.Instance.dungeonSave;
    static DungeonModeSelectPanel Choice => DungeonModeSelectPanel.Instance!;
    static int Energy => CurrencyManager.Instance.currency.energy;

    /// <summary>Opens the choice of dungeons. All dungeons before the current one are cleared.</summary>
    static void OpenChoice(PlayedGame game, int current)
    {
        // With current 2, dungeons 0 and 1 are finished and 2 is unlocked but not finished.
        for (var id = 0; id <= current; id++)
        {
            Save.AddDungeon(new DungeonSaveData(id, isUnlocked: true));
            Save.GetSave(id)!.isFinished = id < current;
        }
        Save.currentDungeon = current;
        DungeonFeature.Dungeons.Open();
        game.WaitFor(static () => DungeonModeSelectPanel.Instance is { IsOpen: true });
        // Gives the panel time to finish opening before a test taps on it.
        game.Run(0.5);
    }

    [Fact]
    public void Choice_of_dungeons_turns_with_keys_and_quick_taps()
    {
        using var game = new PlayedGame();
        OpenChoice(game, current: 12);   // more than there are dungeons
        var last = SheetDataManager.Instance.dungeonMapData.totalDungeon - 1;
        // A current dungeon beyond the end falls back to the last one.
        Assert.Equal(last, Choice.cycleView.selectedIndex);

        // Going on from the last dungeon leads around to the first.
        game.Tap(Key.E);
        game.Run(1);
        Assert.Equal(0, Choice.cycleView.selectedIndex);

        // The taps come without a pause, and none may get lost while the view is still turning.
        for (var i = 0; i < 3; i++) game.Tap(Choice, "After");
        game.Run(1);
        var view = Choice.cycleView;
        // IconAt counts from the selected dungeon, so with 3 in the middle its neighbours must be
        // 2 and 4. This shows that the icons have kept up with the index.
        Assert.Equal((3, 3, 2, 4), (view.selectedIndex, view.IconAt(0).data.id, view.IconAt(-1).data.id, view.IconAt(1).data.id));

        game.Tap(Choice.cycleView.IconAt(1).Object);
        game.Run(1);
        Assert.Equal(4, Choice.cycleView.selectedIndex);

        Choice.cycleView.Next();   // opened anew while it turns
        // Setting up anew must stop the turn, or the icons would end up one dungeon away from the
        // selected index.
        Choice.SetUp();
        game.Run(1);
        Assert.Equal((last, last), (Choice.cycleView.selectedIndex, Choice.cycleView.IconAt(0).data.id));
    }

    [Fact]
    public void Selection_is_on_the_current_dungeon_when_keys_are_used()
    {
        using var game = new PlayedGame();
        // Pressed before the panel opens, so that keys already count as in use when it decides
        // whether to select something.
        game.Tap(Key.Down);
        OpenChoice(game, current: 2);
        Assert.Equal(Choice.cycleView.IconAt(0).Object, Selection.Current);
    }

    /// <summary>
    /// From dungeon 0, After leads to the next one and Before around to the last, so the hand has
    /// to point in both directions.
    /// </summary>
    [Theory]
    [InlineData("After")]
    [InlineData("Before")]
    public void Pointer_hand_leads_new_players_back_to_their_first_dungeon(string choice)
    {
        using var game = new PlayedGame();
        DataManager.Instance.userSaveData.Lesson = VillageLesson.FirstRun;
        OpenChoice(game, current: 0);
        game.Tap(Choice, choice);
        game.Run(1);
        var hand = Choice.handTut.Object;
        Assert.True(hand.IsActive);
        // Taps exactly where the hand points. Its position is in units of the canvas, so the
        // matrix turns it into a place in the window.
        game.Tap(Vector2.Transform(hand.Position, hand.Owner<Canvas>()!.ToWindow));
        game.Run(1);
        Assert.Equal(0, Choice.cycleView.selectedIndex);
    }

    /// <summary>Otherwise, the selection would jump to a reward and show its name.</summary>
    [Fact]
    public void Dungeon_stays_selected_while_its_curtains_open()
    {
        using var game = new PlayedGame();
        game.Tap(Key.Down);
        OpenChoice(game, current: 1);
        game.Run(1);
        game.Tap(Key.Enter);
        // Read after the first Enter, so the check below is about the second one only.
        var energy = Energy;
        game.Run(0.2);
        // Both keys come while the curtains are still moving and must neither turn to another
        // dungeon nor pay.
        game.Tap(Key.Right);
        game.Tap(Key.Enter);
        game.Run(0.1);
        Assert.Equal((Choice.cycleView.IconAt(0).Object, 1, energy), (Selection.Current, Choice.cycleView.selectedIndex, Energy));
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(1.5)]   // behind the loading screen
    public void Energy_is_returned_if_the_game_closes_before_the_dungeon_opens(double seconds)
    {
        using var game = new PlayedGame();
        OpenChoice(game, current: 1);
        var energy = Energy;
        game.Tap(Choice, "Sheet/Start");
        game.Run(seconds);
        // The energy is taken at the start and not when the dungeon opens, which is why closing
        // the game in between has to return it.
        Assert.True(Energy < energy);
        game.Restart();
        Assert.Equal(energy, Energy);
    }

    [Fact]
    public void Double_click_pays_once_and_an_interrupted_run_continues_for_free()
    {
        using var game = new PlayedGame();
        OpenChoice(game, current: 1);
        var energy = Energy;
        // Dungeon 2 is locked, so its start button must not take any energy. PageUp then turns
        // back to dungeon 1.
        game.Tap(Choice, "After");   // locked
        game.Run(1);
        game.Tap(Choice, "Sheet/Start");
        game.Run(1);
        Assert.Equal(energy, Energy);
        game.Tap(Key.PageUp);
        game.Run(1);

        game.Tap(Choice, "Sheet/Start");
        game.Tap(Choice, "Sheet/Start");
        // Escape right after the start must not lead out of the panel or change the price.
        game.Tap(Key.Escape);
        Assert.Equal(energy - SheetDataManager.Instance.gameInfo.energyDungeonRequire, Energy);
        game.WaitFor(static () => BattleDungeonController.Instance is { isProcessing: true } && !LevelLoading.Instance.IsShown);
        Assert.Equal(1, BattleDungeonController.Instance!.dungeonData.id);

        game.Restart();
        // Read again after the restart, as the comparison below is only about continuing the run.
        energy = Energy;
        DungeonFeature.Dungeons.Open();
        game.WaitFor(static () => DungeonModeSelectPanel.Instance is { IsOpen: true });
        game.Run(0.5);
        game.Tap(Key.Enter);
        game.Tap(Key.Enter);
        game.WaitFor(static () => BattleDungeonController.Instance is { isProcessing: true } && !LevelLoading.Instance.IsShown);
        Assert.Equal(energy, Energy);
    }

    [Fact]
    public void Holiday_dungeon_takes_its_own_price_once()
    {
        using var game = new PlayedGame();
        // Opens the confirmation directly, without the choice of dungeons, as holiday dungeons
        // have ids and a price of their own.
        ConfirmPlayDungeonPanel.Create(static panel => panel.SetUp(DungeonMapData.FirstSpecialDungeon));
        game.Run(0.5);
        var energy = Energy;
        for (var tap = 0; tap < 2; tap++) game.Tap(ConfirmPlayDungeonPanel.Instance!, "Sheet/Start");
        game.WaitFor(static () => BattleDungeonController.Instance is { isProcessing: true } && !LevelLoading.Instance.IsShown);
        Assert.Equal(
            (energy - SheetDataManager.Instance.gameInfo.energyEventDungeonRequire, DungeonMapData.FirstSpecialDungeon),
            (Energy, BattleDungeonController.Instance!.dungeonData.id));
    }

    /// <summary>A double-click does not switch back, although the button for the dungeons appears in the same place.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Player_can_switch_to_the_chapters_as_soon_as_the_dungeons_are_open(int clicks)
    {
        using var game = new PlayedGame();
        OpenChoice(game, current: 0);
        // The pixel is kept, so a second click hits whatever the first one has put there.
        var button = PlayedGame.PixelOf(CampaignModePanel.Instance!.modeBtns[CampaignModePanel.Chapters]);
        for (var click = 0; click < clicks; click++) game.Tap(button);
        game.Run(0.3);
        Assert.Equal((true, false), (ChapterSelectPanel.Instance!.IsOpen, Choice.IsOpen));
    }

    [Fact]
    public void Back_key_leads_from_the_dungeons_to_the_village()
    {
        using var game = new PlayedGame();
        OpenChoice(game, current: 0);
        game.Tap(Key.Escape);
        game.Run(1);
        // The pattern accepts a panel that is closed as well as one that no longer exists.
        Assert.True(CampaignModePanel.Instance is not { IsOpen: true } && HomeController.Instance is { Object.IsActive: true });
    }

    [Fact]
    public void Raid_continues_while_the_game_is_closed_and_pays_once()
    {
        using var game = new PlayedGame();
        OpenChoice(game, current: 1);
        // Turns from the current dungeon 1 to the finished dungeon 0, where the raid is sent.
        game.Tap(Key.PageUp);
        game.Run(1);
        var (energy, left) = (Energy, AutoUses.Left);
        game.Tap(Choice, "Sheet/Raid/Send");
        game.WaitFor(static () => RaidConfirmPanel.Instance is { IsOpen: true });
        game.Tap(Key.Escape);
        game.Run(1);
        // Leaving the confirmation must cost nothing and start nothing.
        Assert.Equal((energy, DungeonGroupSaveData.NoRaid), (Energy, Save.raidDungeon));

        game.Tap(Choice, "Sheet/Raid/Send");
        game.WaitFor(static () => RaidConfirmPanel.Instance is { IsOpen: true });
        game.Run(0.5);
        // This query is evaluated only in the comparison below, so that has to stay ahead of the
        // tap that closes the panel.
        var promised = RaidConfirmPanel.Instance!.rewards.Object.AllBelow<ItemView>().Select(static card => (card.Item!.GetId(), card.Amount));
        Assert.Equal(DungeonGroupSaveData.RewardsOf(0).Select(static line => (line.item.GetId(), line.amount)), promised);
        game.Tap(RaidConfirmPanel.Instance!, "Sheet/Start");
        game.WaitFor(static () => RaidPanel.Instance is { IsOpen: true });
        // A raid costs the energy of a run and one automatic use. The 0 is the id of the raided
        // dungeon; NoRaid stands for none.
        Assert.Equal((energy - SheetDataManager.Instance.gameInfo.energyDungeonRequire, left - 1, 0), (Energy, AutoUses.Left, Save.raidDungeon));
        // The raid must already be in the stored save, or closing the game now would lose it.
        Assert.Equal(0, game.ReadSave().dungeonSave.raidDungeon);

        game.Restart();
        Assert.Equal(0, Save.raidDungeon);
        var coins = CurrencyManager.Instance.currency.coin;
        var pay = DungeonGroupSaveData.RewardsOf(0).First(static line => line.item.id == "100").amount;
        // Moves the end of the raid to now, so the game completes it by itself and opens the
        // rewards.
        Save.raidFinishTime = Clock.Today;
        game.WaitFor(static () => RewardPanel.Instance is { IsOpen: true });
        // A second completion finds no raid and must not pay again.
        Save.CompleteRaid();
        Assert.Equal((coins + pay, DungeonGroupSaveData.NoRaid), (CurrencyManager.Instance.currency.coin, Save.raidDungeon));

        // In the first round the raid is already over, and the gift stays at 1. In the second it
        // is still running, and skipping uses the gift up.
        for (var gifts = 1; gifts >= 0; gifts--)   // a finished raid needs no gift, a running one ends with one
        {
            Save.RaidDungeon(0);
            RaidPanel.Create(static panel => panel.SetUp());
            game.Run(0.5);
            if (gifts > 0) Save.raidFinishTime = Clock.Today;
            RaidPanel.Instance!.SkipWaiting();
            Assert.Equal((gifts, DungeonGroupSaveData.NoRaid), (GiftsOfTheDay.Left("RaidSkip"), Save.raidDungeon));
            Assert.False(RaidPanel.Instance is { IsOpen: true });
        }
        // One payment comes from the raid before the loop and one from each of its two rounds.
        Assert.Equal(coins + 3 * pay, CurrencyManager.Instance.currency.coin);
    }

    [Fact]
    public void Rewards_of_a_raid_wait_until_the_new_level_has_been_celebrated()
    {
        using var game = new PlayedGame();
        // Switches the celebration on, as this test depends on it.
        LevelUpPanel.Celebrates = true;
        Save.RaidDungeon(0);
        Save.raidFinishTime = Clock.Today;
        game.WaitFor(static () => LevelUpPanel.IsVisible);
        // Two seconds later the celebration must still be on top, with the rewards held back. Only
        // when it is gone may they open.
        game.Run(2);
        Assert.IsType<LevelUpPanel>(PanelManager.Instance!.Top);
        Assert.True(game.RunUntil(static () => RewardPanel.Instance is { IsOpen: true }, 4));
        Assert.False(LevelUpPanel.IsVisible);
    }

    [Fact]
    public void Repeated_Enter_presses_that_open_the_dungeons_do_not_pay_for_a_run()
    {
        using var game = new PlayedGame();
        OpenChoice(game, current: 0);
        var energy = Energy;
        var panel = CampaignModePanel.Instance!;
        game.Run(1);
        game.Tap(panel.modeBtns[CampaignModePanel.Chapters]);
        game.Run(1);
        Selection.Select(panel.modeBtns[CampaignModePanel.Dungeons]);
        // The first press opens the dungeons, and the others follow every 0.4 seconds, as from an
        // impatient player. None of them may start a run.
        for (var press = 0; press < 5; press++)
        {
            game.Tap(Key.Enter);
            game.Run(0.4);
        }
        Assert.Equal((energy, true), (Energy, Choice.IsOpen));

        // After a pause a single press pays, so the protection ends and does not block the key for
        // good.
        game.Run(1);
        game.Tap(Key.Enter);
        Assert.True(Energy < energy);
    }

    [Fact]
    public void Repeated_Enter_presses_send_a_raid_but_keep_the_gift_that_ends_it()
    {
        using var game = new PlayedGame();
        OpenChoice(game, current: 1);
        game.Tap(Key.PageUp);
        game.Run(1);
        Selection.Select(Choice.Object.Find("Sheet/Raid/Send"));
        // The presses first open the confirmation and then send the raid. Those that follow meet
        // the panel of the running raid, where they must not spend the gift that ends it.
        for (var press = 0; press < 10; press++)
        {
            game.Tap(Key.Enter);
            game.Run(0.8);
        }
        Assert.Equal((0, 1), (Save.raidDungeon, GiftsOfTheDay.Left("RaidSkip")));
    }

    [Fact]
    public void Raid_to_an_unknown_dungeon_ends_without_a_message()
    {
        using var game = new PlayedGame();
        (Save.raidDungeon, Save.raidFinishTime) = (77, Clock.Today.AddYears(90));
        // No dungeon has the id 77, and the end lies 90 years ahead, so the raid cannot have ended
        // because its time was up. Loading the save must remove it.
        game.Restart();
        Assert.Equal(DungeonGroupSaveData.NoRaid, Save.raidDungeon);
        // The problem is logged exactly once.
        Assert.Single(game.TakeErrors());
    }
}
