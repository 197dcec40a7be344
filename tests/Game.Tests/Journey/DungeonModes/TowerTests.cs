/*
 * Plays the tower mode in a headless game and checks its seasons, news, tickets, floors and
 * panels. Each test starts its own PlayedGame, prepares the shared state behind Save and Tickets,
 * and then calls Save.Init, opens TowerPanel or lets a DungeonBot fight a floor. Time comes from
 * Clock.Calendar, which tests replace to move between seasons of 14 days. Disposing the game fails
 * on logged errors, so a test that provokes one has to take it first.
 */
using System.Numerics;
using Engine.Input;
using Engine.Time;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Tower;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Tests.Journey.Dungeon;

namespace Game.Tests.Journey.DungeonModes;

public sealed class TowerTests
{
    /// <summary>
    /// Looked up at each use, because a restart may put another object behind DataManager.Instance.
    /// </summary>
    static TowerSaveData Save => DataManager.Instance.towerSaveData;
    static int Tickets => CurrencyManager.Instance.currency.towerTicket;

    [Fact]
    public void Tower_season_ends_exactly_on_time_and_not_because_of_a_faulty_table()
    {
        using var game = new PlayedGame();
        var map = SheetDataManager.Instance.dungeonMapData;
        var start = new DateTime(long.Parse(map.towerSeasonStartDate));
        (double, long, int, bool)[] cases = [(-3, 0, 0, true), (4 * 14, -1, 3, true), (4 * 14, 0, 4, false), (6.5 * 14, 0, 6, false), (2 * 14, 0, 2, true)];
        // Each case starts in season 3 with two towers done. The season is the number of full 14
        // days since the start, but at least 0: one tick before day 56 it is still 3, on day 56 it
        // is 4, and day 91 gives 6. Only a later season resets current and notes the climbed
        // floors, here 200, in lastFloors.
        foreach (var (days, ticks, season, isKept) in cases)
        {
            Clock.Calendar = () => start.AddDays(days).AddTicks(ticks);
            (Save.season, Save.current) = (3, 2);
            Save.Init();
            Assert.Equal(isKept ? 0 : 200, Save.lastFloors);
            // Init does not touch lastFloors when the season is kept, so the 200 of one case would
            // spoil the next.
            Save.lastFloors = 0;
            Assert.Equal((days, season, isKept ? 2 : 0, start.AddDays(14 * (season + 1))), (days, Save.season, Save.current, Save.towerSeasonEndDate));
        }

        // With a start date that cannot be parsed, Init logs one error, keeps the progress and
        // does not let the season expire. TakeErrors also removes that error before Dispose looks
        // for any.
        map.towerSeasonStartDate = "soon";
        Save.current = 1;
        Save.Init();
        Assert.True(Save.current == 1 && !Save.IsExpired());
        Assert.Single(game.TakeErrors());
    }

    [Fact]
    public void Tower_progress_survives_a_restart_and_a_wrong_clock()
    {
        using var game = new PlayedGame();
        Save.current = 2;
        game.Restart();
        Assert.Equal(2, Save.current);

        var start = new DateTime(long.Parse(SheetDataManager.Instance.dungeonMapData.towerSeasonStartDate));
        Save.season = 3;
        // The rows build on each other, since Save.season is carried over and only current and
        // isNewSeason are set again. A clock that goes back keeps the progress, and so does the
        // return from season 0 to 3, while 4 is new. After the step back from 9 to 7, season 8
        // counts as new although 9 was seen before.
        foreach (var (season, left) in new[] { (3, 2), (0, 2), (0, 2), (3, 2), (0, 2), (4, 0), (9, 0), (7, 2), (8, 0), (9, 0) })
        {
            // Half a season more keeps the clock away from the limits: season 3 is tested on day
            // 49.
            Clock.Calendar = () => start.AddDays(14 * (season + 0.5));
            (Save.current, Save.isNewSeason) = (2, false);
            Save.Init();
            Assert.Equal((season, left, left == 0), (Save.season, Save.current, Save.isNewSeason));
        }
    }

    [Theory]
    [InlineData(7, "Tower/NewSeasonUnlock")]
    [InlineData(0, null)]   // the player has only opened the tower
    public void New_season_is_announced_once_and_only_to_players_of_the_last_one(int floors, string? announced)
    {
        using var game = new PlayedGame();
        (DataManager.Instance.userSaveData.level, DataManager.Instance.dungeonSave.maxChallenge) = (15, 1);   // knows all other modes
        Assert.Equal("Tower/TowerUnlock", ModeNews.Next()?.Title);
        Assert.Equal((null, "Tower/TowerUnlock"), (ModeNews.Next()?.Title, ModeNews.Next(repeatsTower: true)?.Title));   // after a run, again
        // Opening the panel is what ends the repetition of the unlock news, as the next check
        // shows.
        TowerPanel.Create(static panel => panel.SetUp());
        game.Run(0.5);
        Assert.Null(ModeNews.Next(repeatsTower: true));

        Save.GetCurrentTower().stage = floors;
        // Copied first, because Init moves towerSeasonEndDate on and a calendar that read it live
        // would move along.
        var later = Save.towerSeasonEndDate.AddDays(1);
        Clock.Calendar = () => later;
        Save.Init();
        Assert.Equal(announced, ModeNews.Next(repeatsTower: floors > 0)?.Ribbon);
        // Unlike the unlock news, the season news is not repeated after a run.
        Assert.Null(ModeNews.Next(repeatsTower: floors > 0));
    }

    [Fact]
    public void Tower_costs_one_ticket_and_cannot_be_entered_once_completed()
    {
        using var game = new PlayedGame();
        // current counts the completed towers, so this value means that none is left to climb and
        // the start button has to be hidden.
        Save.current = TowerSaveData.Towers;
        Save.saves[TowerSaveData.FirstTower + 2] = new DungeonSaveData(TowerSaveData.FirstTower + 2, isUnlocked: true);
        var tickets = Tickets;
        var tower = Open(game);
        Assert.False(tower.startBtn.Object.IsActive);
        game.Tap(Key.Escape);
        game.Run(1);

        (Save.current, CurrencyManager.Instance.currency.towerTicket) = (0, 0);
        tower = Open(game);
        Assert.True(tower.Object.Find("Bar/Wallet/CurrencyCounter/Countdown")!.Shown);   // when the next ticket comes
        // Without a ticket the tap must start neither a fight nor the loading of one.
        game.Tap(tower.startBtn.Object);
        game.Run(1);
        Assert.True(BattleDungeonController.Instance == null && !LevelLoading.Instance.IsShown);

        CurrencyManager.Instance.currency.towerTicket = tickets;
        game.Tap(Key.Escape);
        game.Run(1);
        tower = Open(game);
        game.Tap(Key.PageUp);   // shows higher floors, but the run begins at the hunters' floor
        game.Run(0.5);
        game.Tap(tower.startBtn.Object);
        // The second tap comes while the first is being handled and must not cost another ticket.
        game.Tap(tower.startBtn.Object);
        game.WaitFor(static () => BattleDungeonController.Instance is { isProcessing: true } && !LevelLoading.Instance.IsShown);
        Assert.Equal((tickets - 1, TowerSaveData.FirstTower, 0),
            (Tickets, BattleDungeonController.Instance!.dungeonData.id, BattleDungeonController.Instance.stage));
    }

    [Fact]
    public void Tower_floor_is_won_with_its_last_enemy_and_a_level_up_celebrated_after_it()
    {
        using var game = new PlayedGame();
        LevelUpPanel.Celebrates = true;
        // One point short of level 2, so the experience from this floor is enough for a level up.
        DataManager.Instance.userSaveData.exp = UserData.GetRequireExp(1) - 1;
        // stage is the number of floors already won, so 4 lets the bot play the fifth.
        Save.saves[TowerSaveData.FirstTower] = new DungeonSaveData(TowerSaveData.FirstTower, isUnlocked: true) { stage = 4 };
        var (bot, coins) = (new DungeonBot(game), CurrencyManager.Instance.currency.coin);
        bot.Enter(TowerSaveData.FirstTower);
        bot.PlayUntil(static () => DungeonBot.Run.HasLeft, "the end of the fifth floor");
        var kept = game.ReadSave();   // the hunters still stand there
        // Floor, coins and level are in the file before any panel appears, so a game closed at
        // this moment loses nothing of the victory.
        Assert.Equal((5, true), (kept.towerSaveData.saves[TowerSaveData.FirstTower].stage, kept.currency.coin > coins));
        Assert.Equal((2, false), (kept.userSaveData.level, LevelUpPanel.IsVisible));
        game.WaitFor(static () => LevelUpPanel.IsVisible);
        // The level up comes first and holds the result back. The result then opens without a key
        // press.
        Assert.False(DungeonWinPanel.Instance!.Object.Shown);
        game.WaitFor(static () => DungeonWinPanel.Instance!.IsOpen);
    }

    [Fact]
    public void Hunter_attacking_in_the_air_lands_when_the_tower_floor_is_won()
    {
        using var game = new PlayedGame();
        Save.saves[TowerSaveData.FirstTower] = new DungeonSaveData(TowerSaveData.FirstTower, isUnlocked: true);
        var bot = new DungeonBot(game);
        bot.Enter(TowerSaveData.FirstTower);
        var hunters = PlayerController.Instance!;
        void AttackInAir(Character victim, Character? killer, int skill)
        {
            hunters.SetPosition(new Vector2(20, 5), 1);
            hunters.isAirborne = true;
            hunters.Attack();
        }

        // The handler runs at each death, so the last one too finds the hunters in the air and in
        // the middle of an attack.
        Character.onDie += AttackInAir;   // also right before the last death ends the floor
        bot.PlayUntil(static () => DungeonBot.Run.HasLeft, "the end of the floor");
        // onDie is static and would keep moving these hunters during later tests.
        Character.onDie -= AttackInAir;
        Assert.True(game.RunUntil(() => !hunters.RayAirborne(), 1.2));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(4, true)]
    public void Tower_floor_lists_its_rewards_or_else_the_next_floor_that_has_some(int floor, bool pays)
    {
        using var game = new PlayedGame();
        // With stage 0 the first floor is played, which pays nothing, so the panel names floor 5
        // as the next with rewards. With stage 4 that fifth floor itself is played and its rewards
        // are listed.
        Save.saves[TowerSaveData.FirstTower] = new DungeonSaveData(TowerSaveData.FirstTower, isUnlocked: true) { stage = floor };
        var bot = new DungeonBot(game);
        bot.Enter(TowerSaveData.FirstTower);
        bot.PlayUntil(static () => DungeonWinPanel.Instance is { IsOpen: true }, "the end of the floor");
        game.Run(1);
        var panel = DungeonWinPanel.Instance!;
        Assert.Equal((pays, !pays), (panel.rewardViewManager.Object.IsActive, panel.next[0].Object.IsActive));
        if (!pays) Assert.Equal("Next: Stage 5", panel.next[0].nameText.Text);
    }

    [Fact]
    public void Keys_select_a_floor_only_while_nothing_covers_the_tower()
    {
        using var game = new PlayedGame();
        var tower = Open(game);
        game.Tap(Key.PageUp);
        Assert.Equal("2", tower.stageText.Text);
        MessagePanel.Create(static panel => panel.SetUp("wait"));
        game.WaitFor(static () => MessagePanel.Instance is { IsOpen: true });
        // The same key led from floor 1 to 2 before. Now the message lies on top and has to keep
        // it from the tower.
        game.Tap(Key.PageUp);
        Assert.Equal("2", tower.stageText.Text);
    }

    [Fact]
    public void Season_that_ends_right_before_the_start_costs_no_ticket()
    {
        using var game = new PlayedGame();
        var (tower, tickets) = (Open(game), Tickets);
        Save.towerSeasonEndDate = Clock.Today;
        // Called directly, since a tap lets frames pass in which the panel could replace the ended
        // season before the payment is tried.
        tower.startBtn.Pay();
        game.Run(1);
        Assert.Equal((tickets, null), (Tickets, BattleDungeonController.Instance));
    }

    [Fact]
    public void Season_that_ends_while_the_tower_is_shown_is_replaced_by_the_next()
    {
        using var game = new PlayedGame();
        (Save.current, Save.saves[TowerSaveData.FirstTower + 1]) = (1, new DungeonSaveData(TowerSaveData.FirstTower + 1, isUnlocked: true) { stage = 20 });
        var (tower, end) = (Open(game), Save.towerSeasonEndDate);
        var before = tower.seasonText.Text;
        // The exact end already belongs to the next season. The end was copied beforehand because
        // the save then gets a new one.
        Clock.Calendar = () => end;
        game.Run(1);
        Assert.True(TowerSeasonPanel.Instance is { IsOpen: true });
        // The 120 floors are 100 of the completed first tower and 20 of the second.
        Assert.Equal((0, 120, "1"), (Save.current, Save.lastFloors, tower.stageText.Text));
        Assert.NotEqual(before, tower.seasonText.Text);
    }

    [Fact]
    public void Double_press_of_Escape_does_not_skip_the_news_after_the_last_floor()
    {
        using var game = new PlayedGame();
        Save.PrepareTower();
        // The climb is set to its last floor, the total less one because stage counts from 0, so
        // that winning it completes the tower and brings the unlock news.
        var climb = Save.GetCurrentTower();
        (climb.battleId, climb.stage, climb.step) = ("1", SheetDataManager.Instance.dungeonMapData.GetTotalLevel(TowerSaveData.FirstTower) - 1,
            StageStep.Ready);
        var bot = new DungeonBot(game);
        bot.Enter(TowerSaveData.FirstTower);
        bot.PlayUntil(static () => DungeonWinPanel.Instance is { IsOpen: true }, "the last floor's end");
        game.Run(1.5);
        game.Tap(Key.Escape);
        game.Run(0.1);
        // Only 0.1 seconds after the first press, this one must not close the news that follows
        // the result. The press a second later does.
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.True(RewardUnlockPanel.Instance is { IsOpen: true });
        game.Tap(Key.Escape);
        game.WaitFor(static () => TowerPanel.Instance is { IsOpen: true });
    }

    /// <summary>
    /// Opens the tower through its feature, waits for the panel, which is not there at once, and
    /// gives it another second to settle before a test reads or taps it.
    /// </summary>
    static TowerPanel Open(PlayedGame game)
    {
        DungeonModesFeature.Tower.Open();
        game.WaitFor(static () => TowerPanel.Instance is { IsOpen: true });
        game.Run(1);
        return TowerPanel.Instance!;
    }
}
