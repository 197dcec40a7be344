using Engine.Input;
using Engine.Interface;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Combat.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Tower;
using Game.Shell.Popups;
using Game.Village.Home;

namespace Game.Tests.Journey.Dungeon;

public sealed class DefeatTests
{
    static PlayerController Player => PlayerController.Instance!;

    [Fact]
    public void Beaten_hunters_get_up_once_in_a_stage()
    {
        using var game = new PlayedGame();
        CurrencyKind.Gem.Add(100, Place.Dungeon);
        var gems = CurrencyManager.Instance.currency.gem;
        new Runner(game).EnterFight();

        Fall(game);
        game.Tap(DungeonLosePanel.Instance!, "Choices/Gem");
        game.WaitFor(static () => !Runner.Run.isLost);
        Assert.Equal(gems - SheetDataManager.Instance.dungeonConfigData.reviveGem, CurrencyManager.Instance.currency.gem);
        Assert.Equal(Player.GetMaxHealth(), Player.currentHp);

        Assert.False(Player.CanBeHurt);   // a moment to come to their feet
        game.Run(6);
        Assert.True(Player.CanBeHurt);
        Fall(game);
        Assert.False(DungeonLosePanel.Instance!.reviveGemBtn.Object.Shown);
        game.Tap(DungeonLosePanel.Instance!, "Choices/Leave");
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        Assert.False(DataManager.Instance.dungeonSave.GetSave(0)!.IsRunning);
    }

    [Fact]
    public void Enemies_that_outlive_the_hunters_and_fall_then_leave_the_way_open()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        runner.Enter(0);
        runner.PlayUntil(static () => Runner.Run.isReady && Runner.Run.totalKilledEnemy == Runner.Run.totalEnemy - 1, "the last enemy");

        Fall(game, andThen: () => runner.PlayUntil(static () => Runner.Run.totalKilledEnemy == Runner.Run.totalEnemy, "the last enemy's fall"));
        Assert.False(Runner.Run.gate!.IsOpen);
        DungeonLosePanel.Instance!.ReviveWithGift();
        game.WaitFor(static () => !Runner.Run.isLost);
        runner.PlayUntil(static () => Runner.Run is { stage: 1, isReady: true }, "the second stage");

        Selection.Wake();
        Fall(game);   // today's gift is taken
        Assert.Equal("Leave", Selection.Current?.Name);
    }

    /// <summary>What waits for them at these places is still there when they stand again.</summary>
    [Theory]
    [InlineData("the start")]
    [InlineData("the gate")]
    public void Hunters_who_fall_on_the_threshold_can_still_step_over_it(string where)
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        runner.Enter(0);
        if (where == "the start") runner.PlayUntil(static () => Runner.Run.startPoint.look.state == "active", where);
        else runner.PlayUntil(static () => Runner.Run.isFinished, where);
        var stage = Runner.Run.stage;

        Fall(game, andThen: () => { if (where == "the gate") Player.SetPosition(Runner.Run.gate!.Position, 1); });
        DungeonLosePanel.Instance!.ReviveWithGift();
        game.WaitFor(static () => !Runner.Run.isLost);
        runner.PlayUntil(() => where == "the gate" ? Runner.Run.stage == stage + 1 : Runner.Run.isReady, $"the way on from {where}");
    }

    [Fact]
    public void A_fight_against_the_clock_is_lost_when_that_runs_out_and_who_gets_up_has_all_of_it_again()
    {
        const int Seconds = 30;
        using var game = new PlayedGame();
        LimitTime(Seconds);
        var runner = new Runner(game);
        runner.EnterFight();
        Player.isVulnerable = false;
        game.Run(Seconds - 1);
        Assert.False(Runner.Run.isLost);
        Player.isVulnerable = true;
        game.Run(3);
        Assert.True(Runner.Run.isLost && !Player.isDead);
        Assert.False(Player.CanBeHurt);   // it is over

        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(1.5);
        Assert.Equal("DefeatAdvice/Late", DungeonLosePanel.Instance!.adviceText.textID);
        DungeonLosePanel.Instance.ReviveWithGift();
        game.WaitFor(static () => Runner.Run.isReady);
        runner.PlayUntil(static () => Runner.Run.isFinished, "the end of the fight");
        game.Run(Seconds);
        Assert.False(Runner.Run.isLost);   // the clock has stopped
    }

    [Fact]
    public void Nobody_learns_against_the_clock()
    {
        using var game = new PlayedGame();
        LimitTime(1);
        DataManager.Instance.userSaveData.Lesson = VillageLesson.FirstRun;
        new Runner(game).EnterFight();
        Player.isVulnerable = false;
        game.Run(3);
        Assert.False(Runner.Run.isLost);
    }

    [Theory]
    [InlineData("badly", "", "DefeatAdvice/Dash")]
    [InlineData("by themselves", "", "DungeonLosePanel/Text")]
    [InlineData("well", "103", "DefeatAdvice/Style")]
    [InlineData("well", "1,2,3,17,25", "DefeatAdvice/Cards")]
    [InlineData("well", "100,1", "DungeonLosePanel/Text")]
    public void A_lost_run_names_what_would_have_helped(string hunters, string cards, string advice)
    {
        using var game = new PlayedGame();
        new Runner(game).EnterFight();
        var ids = cards.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);
        Runner.Run.playerBuffs.AddRange([.. ids.Select(static id => new BuffData(BuffPool.GetByID(id)!, 0))]);
        Player.isAuto = hunters == "by themselves";
        if (hunters == "well")
        {
            Player.isVulnerable = false;
            foreach (var key in (Key[])[Key.K, Key.K, Key.K, Key.U])
            {
                game.Tap(key);
                game.Run(2.5);
            }
        }
        Fall(game);

        Assert.Equal(advice, DungeonLosePanel.Instance!.adviceText.textID);
    }

    /// <summary>The page asks again, and the second defeat of a stage is the run's end, whatever the window does.</summary>
    [Fact]
    public void A_closed_window_undoes_no_defeat()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        runner.EnterFight();
        Fall(game);

        game.Restart();
        runner.Enter(0);
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(1.5);
        DungeonLosePanel.Instance!.ReviveWithGift();
        runner.PlayUntil(static () => Runner.Run.isReady, "the fight, which begins anew");

        Fall(game);
        game.Restart();
        Assert.False(DataManager.Instance.dungeonSave.GetSave(0)!.IsRunning);
    }

    /// <summary>The hunters are on their way up already when the fire that they stood in would be too much for them.</summary>
    [Fact]
    public void A_tower_floor_that_is_won_cannot_be_lost_and_a_lost_climb_leads_back_to_the_tower()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        var last = DataManager.Instance.towerSaveData.GetCurrentTower();
        (last.battleId, last.reviveCount, last.isAuto) = ("the climb before", 1, true);
        var runner = new Runner(game);
        runner.Enter(TowerSaveData.FirstTower);
        Assert.Equal((0, false), (Runner.Run.currentSave.reviveCount, Runner.Run.currentSave.isAuto));   // a new ticket, a new chance
        runner.PlayUntil(static () => Runner.Run.isFinished, "the last enemy's fall");
        Strike();
        Runner.Run.Lose();
        runner.PlayUntil(static () => Runner.Run is { stage: 1, isReady: true }, "the second floor");

        Fall(game);
        game.Tap(Key.Escape);
        game.Run(1);
        ConfirmPanel.Instance!.Accept();
        game.WaitFor(static () => TowerPanel.Instance is { IsOpen: true });
    }

    /// <summary>Their first moments without being hurt may end only while the next floor is offered.</summary>
    [Fact]
    public void Hunters_who_win_as_soon_as_they_stand_are_safe_too()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        var runner = new Runner(game);
        runner.Enter(TowerSaveData.FirstTower);
        runner.PlayUntil(static () => Runner.Run.isReady && Runner.Run.totalKilledEnemy == Runner.Run.totalEnemy - 1, "the last enemy");
        Fall(game);
        DungeonLosePanel.Instance!.ReviveWithGift();
        runner.PlayUntil(static () => Runner.Run.isFinished, "the last enemy's fall");
        game.Run(5);
        Assert.Equal((true, false), (DungeonWinPanel.Instance!.IsOpen, Player.CanBeHurt));
    }

    /// <summary>The question whether to leave would otherwise lie over the page of the defeat, and could be answered while they get up.</summary>
    [Fact]
    public void Hunters_who_fall_while_a_pause_begins_are_asked_one_thing_at_a_time()
    {
        using var game = new PlayedGame();
        new Runner(game).EnterFight();

        game.Tap(Key.Escape);
        game.Tap(SettingsPanel.Instance!.homeBtn);
        game.Run(2 / 60.0);
        Assert.NotNull(ConfirmPanel.Instance);
        Assert.True(Clock.Scale > 0);
        Fall(game);
    }

    [Theory]
    [InlineData("Escape")]
    [InlineData("another window")]
    public void Whoever_wants_a_pause_while_the_hunters_get_up_finds_the_fight_paused(string how)
    {
        using var game = new PlayedGame();
        new Runner(game).EnterFight();

        Fall(game);
        DungeonLosePanel.Instance!.ReviveWithGift();
        game.Run(2);
        if (how == "Escape") game.Tap(Key.Escape);
        else game.World.Paused(true);
        Assert.False(SettingsPanel.Instance!.Object.Shown);
        game.WaitFor(static () => !Runner.Run.isLost);
        Assert.Equal((true, 0), (SettingsPanel.Instance.IsOpen, Clock.Scale));

        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal((false, true, 1), (SettingsPanel.Instance.Object.Shown, DungeonGameUI.Instance!.HasControls, Clock.Scale));
    }

    [Fact]
    public void A_scene_that_ends_while_the_hunters_get_up_takes_them_along()
    {
        using var game = new PlayedGame();
        new Runner(game).EnterFight();

        Fall(game);
        DungeonLosePanel.Instance!.ReviveWithGift();
        game.WaitFor(static () => ReviveCountDownPanel.Instance is { Object.Shown: true });
        Controller.GoHome();
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        game.Run(4);
        Assert.Empty(game.TakeErrors());
    }

    /// <summary>In the first stage of the first dungeon, whoever waits there.</summary>
    static void LimitTime(int seconds)
    {
        var map = SheetDataManager.Instance.dungeonMapData;
        foreach (var group in map.GetConfig(map.dungeonStageData[0].stages[0].difficulty, isTower: false).configs) group.timeLimit = seconds;
    }

    static void Strike()
    {
        Player.SetHealth(Player.currentHp, 0);
        Player.Hurt(int.MaxValue / 4, Player);
    }

    static void Fall(PlayedGame game, Action? andThen = null)
    {
        Player.isVulnerable = true;
        Strike();
        andThen?.Invoke();
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(1.5);
        Assert.Null(ConfirmPanel.Instance);
    }
}
