/*
 * Plays through defeats in a dungeon run: the lose panel with its paid and free revivals, giving
 * up, the time limit, and what is left after a restart. A test opens its own PlayedGame, lets a
 * DungeonBot play to the wanted moment, and then usually calls Defeat, which kills both hunters
 * and returns once the lose panel has been open for a while. The state is shared through
 * singletons such as DungeonBot.Run, PlayerController.Instance and DungeonLosePanel.Instance, so
 * these are read again after a restart or a change of scene. Saved flags and time limits must be
 * set before the moment that reads them, which is why they precede the fight or the defeat.
 */
using Engine.Input;
using Engine.Interface;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Tower;
using Game.Shell.Kit;
using Game.Shell.Popups;
using Game.Village.Home;

namespace Game.Tests.Journey.Dungeon;

public sealed class DefeatTests
{
    /// <summary>
    /// Looks the instance up on each use, so that it stays valid after a restart. It may only be
    /// used while a run exists, since nothing checks for null here.
    /// </summary>
    static PlayerController Player => PlayerController.Instance!;

    [Fact]
    public void Hunters_can_be_revived_once_per_stage()
    {
        using var game = new PlayedGame();
        // The gems must be there before the balance is noted: the expected rest is this balance
        // minus the price from the config, so another price does not break the test.
        CurrencyKind.Gem.Add(100, Place.Dungeon);
        var gems = CurrencyManager.Instance.currency.gem;
        new DungeonBot(game).EnterFight();

        Defeat(game);
        game.Tap(DungeonLosePanel.Instance!, "Choices/Gem");
        game.WaitFor(static () => !DungeonBot.Run.isLost);
        Assert.Equal(gems - SheetDataManager.Instance.dungeonConfigData.reviveGem, CurrencyManager.Instance.currency.gem);
        Assert.Equal(Player.GetMaxHealth(), Player.currentHp);

        // Brackets the protection after a revival without fixing its length: it must still hold
        // after 2 seconds and be over after 2 + 6 = 8.
        game.Run(2);
        Assert.False(Player.CanBeHurt);   // they can still get away from the enemies around them
        game.Run(6);
        Assert.True(Player.CanBeHurt);
        // This is the second defeat in the same stage, so the panel opens again but must not sell
        // another revival.
        Defeat(game);
        Assert.False(DungeonLosePanel.Instance!.reviveGemBtn.Object.Shown);
        // Nothing accepts a question between this tap and the village, whereas leaving after a
        // first defeat opens ConfirmPanel.
        game.Tap(DungeonLosePanel.Instance!, "Choices/Leave");
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        Assert.False(DataManager.Instance.dungeonSave.GetSave(0)!.IsRunning);
    }

    /// <summary>
    /// The panel opens with 0 or 100 gems, and 100 more arrive while it is open. The button must
    /// follow the wallet: with 0 gems it turns from Indigo to Amber, with 100 it stays Amber. Both
    /// cases hold only as long as the price lies between 1 and 100 gems.
    /// </summary>
    [Theory]
    [InlineData(0, TagKind.Indigo)]
    [InlineData(100, TagKind.Amber)]
    public void Revival_for_gems_stands_out_only_if_the_player_can_pay(int gems, TagKind color)
    {
        using var game = new PlayedGame();
        CurrencyManager.Instance.currency.gem = gems;
        DataManager.Instance.userProgressSaveData.giftsTaken["DungeonRevive"] = 1;   // no free revival is left
        new DungeonBot(game).EnterFight();

        Defeat(game);
        var button = DungeonLosePanel.Instance!.reviveGemBtn.Get<TagLook>()!;
        Assert.Equal(color, button.Kind);
        CurrencyKind.Gem.Add(100, Place.IAP);
        Assert.Equal(TagKind.Amber, button.Kind);
    }

    [Theory]
    [InlineData(false, "Give up this run?")]
    [InlineData(true, "Give up this run? You keep what it has brought.")]
    public void Question_before_giving_up_mentions_rewards_only_if_there_are_any(bool hasRewards, string question)
    {
        using var game = new PlayedGame();
        new DungeonBot(game).EnterFight();
        // The reward goes straight into the save of the run, and before the defeat, because the
        // wording of the question depends on what is held there.
        if (hasRewards) DungeonBot.Run.currentSave.AddReward([new RewardInfo("100", 50)]);

        Defeat(game);
        game.Tap(DungeonLosePanel.Instance!, "Choices/Leave");
        game.Run(0.5);
        Assert.Equal(question, ConfirmPanel.Instance!.text.Text);
    }

    /// <summary>On gamepads, the same button chooses and lets the hunters jump.</summary>
    [Fact]
    public void Jumps_during_a_defeat_do_not_give_up_the_run()
    {
        // The gift is marked as taken and the keys are chosen before the defeat, because the panel
        // picks its selected button when it opens.
        using var game = new PlayedGame();
        new DungeonBot(game).EnterFight();
        DataManager.Instance.userProgressSaveData.giftsTaken["DungeonRevive"] = 1;   // no free revival is left, so the button to leave is selected
        Selection.UseKeys();
        Defeat(game);
        // Ten presses, 0.7 seconds apart, follow the opened panel. A press that opened the
        // question could be followed by one that answers it, so the checks below look at the state
        // after the whole series.
        for (var press = 0; press < 10; press++)
        {
            game.Tap(PadButton.FaceDown);
            game.Run(0.7);
        }
        Assert.True(DataManager.Instance.dungeonSave.GetSave(0)!.IsRunning);
        Assert.True(DungeonLosePanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void Run_continues_if_the_last_enemy_dies_during_the_defeat()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Enter(0);
        // Stops while the fight is running and just one enemy is left to fall, so that its death
        // can be placed inside the defeat.
        bot.PlayUntil(static () => DungeonBot.Run.isReady && DungeonBot.Run.totalKilledEnemy == DungeonBot.Run.totalEnemy - 1, "the last enemy");

        // The action runs between the death of the hunters and the opening of the panel. The bot
        // can still play then: Protect skips the healing of dead hunters but goes on killing
        // enemies.
        Defeat(game, andThen: () => bot.PlayUntil(static () => DungeonBot.Run.totalKilledEnemy == DungeonBot.Run.totalEnemy, "the last enemy's fall"));
        // All enemies have fallen, yet the gate must stay shut as long as the run is lost. That
        // the bot reaches stage 1, the second one, shows that it opens after the revival.
        Assert.False(DungeonBot.Run.gate!.IsOpen);
        DungeonLosePanel.Instance!.ReviveWithGift();
        game.WaitFor(static () => !DungeonBot.Run.isLost);
        bot.PlayUntil(static () => DungeonBot.Run is { stage: 1, isReady: true }, "the second stage");

        Selection.UseKeys();
        Defeat(game);   // today's free revival is used up
        // Nothing has been pressed since the panel opened, so this is the button it selects by
        // itself.
        Assert.Equal("Leave", Selection.Current?.Name);
    }

    /// <summary>What begins at these places must still begin after the revival.</summary>
    [Theory]
    [InlineData("the start")]
    [InlineData("the gate")]
    public void Hunters_defeated_at_the_start_or_the_gate_can_continue_after_a_revival(string where)
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Enter(0);
        // The start is caught just as its look becomes active, before the fight is ready; the
        // other case waits until the fight has been won and the gate is the way on.
        if (where == "the start") bot.PlayUntil(static () => DungeonBot.Run.startPoint.look.state == "active", where);
        else bot.PlayUntil(static () => DungeonBot.Run.isFinished, where);
        var stage = DungeonBot.Run.stage;

        // For the gate, the dead hunters are moved onto it before the panel opens, so they come
        // back to life already standing there and do not enter it anew. For the start they stay
        // where they fell.
        Defeat(game, andThen: () => { if (where == "the gate") Player.SetPosition(DungeonBot.Run.gate!.Position, 1); });
        DungeonLosePanel.Instance!.ReviveWithGift();
        game.WaitFor(static () => !DungeonBot.Run.isLost);
        // The way on differs: from the gate it is the next stage, from the start it is the
        // beginning of the fight in the same stage.
        bot.PlayUntil(() => where == "the gate" ? DungeonBot.Run.stage == stage + 1 : DungeonBot.Run.isReady, $"the way on from {where}");
    }

    [Fact]
    public void Fight_with_a_time_limit_is_lost_when_time_runs_out_and_a_revival_restores_it()
    {
        const int Seconds = 30;
        using var game = new PlayedGame();
        // The limit has to be in the sheet data before the bot enters, because the fight takes it
        // from there.
        LimitTime(Seconds);
        var bot = new DungeonBot(game);
        bot.EnterFight();
        // Keeps the enemies from ending the run, so that only the clock can. The checks lie on
        // both sides of the limit: after 29 seconds the run goes on, after 29 + 3 = 32 it is lost.
        Player.isVulnerable = false;
        game.Run(Seconds - 1);
        Assert.False(DungeonBot.Run.isLost);
        // Without this, the check of CanBeHurt below would pass because of the flag and say
        // nothing about the end of the fight.
        Player.isVulnerable = true;
        game.Run(3);
        // A lost run with living hunters is what tells a loss by time from a loss by death.
        Assert.True(DungeonBot.Run.isLost && !Player.isDead);
        Assert.False(Player.CanBeHurt);   // since the fight is over

        // Waits by hand and not with Defeat, which would kill the hunters and so hide the cause of
        // the loss.
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(1.5);
        Assert.Equal("DefeatAdvice/Late", DungeonLosePanel.Instance!.adviceText.textID);
        DungeonLosePanel.Instance.ReviveWithGift();
        game.WaitFor(static () => DungeonBot.Run.isReady);
        bot.PlayUntil(static () => DungeonBot.Run.isFinished, "the end of the fight");
        // Lets another full limit pass after the victory; a clock that still ran would lose the
        // run in this time.
        game.Run(Seconds);
        Assert.False(DungeonBot.Run.isLost);   // the clock has stopped
    }

    [Fact]
    public void Run_lost_to_the_time_limit_still_says_so_after_a_restart()
    {
        using var game = new PlayedGame();
        LimitTime(seconds: 2);
        var bot = new DungeonBot(game);
        bot.EnterFight();
        // One second more than the limit of 2. The game is then closed before anything is chosen
        // in the panel.
        game.Run(3);
        Assert.True(DungeonBot.Run.isLost);

        game.Restart();
        // Enter continues the interrupted run, and the panel opens again without a new defeat. The
        // reason in its title must therefore come from the save.
        bot.Enter(0);
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        Assert.Equal("DungeonLosePanel/Late", DungeonLosePanel.Instance!.titleText.textID);
    }

    [Fact]
    public void First_dungeon_of_a_new_player_has_no_time_limit()
    {
        using var game = new PlayedGame();
        LimitTime(1);
        // Must be set before the dungeon starts. The hunters are invulnerable for the 3 seconds
        // that follow, so a loss could only come from the limit of 1 second.
        DataManager.Instance.userSaveData.Lesson = VillageLesson.FirstRun;
        new DungeonBot(game).EnterFight();
        Player.isVulnerable = false;
        game.Run(3);
        Assert.False(DungeonBot.Run.isLost);
    }

    /// <summary>
    /// Each case gives the way the hunters fight, the ids of the cards they hold and the key of the
    /// expected text. Under "badly" they neither dash nor use skills, under "by themselves"
    /// auto-play is on, and under "well" they do both by hand. The last case shows that good play
    /// with the cards 100 and 1 leaves only the general text.
    /// </summary>
    [Theory]
    [InlineData("badly", "", "DefeatAdvice/Dash")]
    [InlineData("by themselves", "", "DungeonLosePanel/Text")]
    [InlineData("well", "103", "DefeatAdvice/Style")]
    [InlineData("well", "1,2,3,17,25", "DefeatAdvice/Cards")]
    [InlineData("well", "100,1", "DungeonLosePanel/Text")]
    public void Defeat_in_a_dungeon_suggests_what_would_have_helped(string hunters, string cards, string advice)
    {
        using var game = new PlayedGame();
        new DungeonBot(game).EnterFight();
        // An empty list of cards must give no ids: without RemoveEmptyEntries, Split would return
        // one empty string, on which int.Parse throws. "100,1" becomes the ids 100 and 1, both
        // added at level 0.
        var ids = cards.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);
        DungeonBot.Run.playerBuffs.AddRange([.. ids.Select(static id => new BuffData(BuffPool.GetByID(id)!, 0))]);
        Player.isAuto = hunters == "by themselves";
        if (hunters == "well")
        {
            // The enemies must not end the run during these 4 × 2.5 = 10 seconds. Defeat makes the
            // hunters vulnerable again.
            Player.isVulnerable = false;
            // K is the dash. The pauses of 2.5 seconds keep the presses apart, so that they count
            // as separate moves.
            foreach (var key in (Key[])[Key.K, Key.K, Key.K, Key.U])
            {
                game.Tap(key);
                game.Run(2.5);
            }
        }
        Defeat(game);

        Assert.Equal(advice, DungeonLosePanel.Instance!.adviceText.textID);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Wounded_hunters_are_advised_to_drink_unless_they_have_just_done_so(bool hasDrunk)
    {
        using var game = new PlayedGame();
        // The bot heals the active hunter to this share at its steps. With the default of 1 the
        // hunters would be healthy again by the next fight, and there would be no wounds to give
        // advice about.
        var bot = new DungeonBot(game) { Health = 0.3f };
        bot.Continue(stage: 4, StageStep.Fountain);
        bot.PlayUntil(static () => BonusBuffSelectPanel.Instance is { IsOpen: true }, "the fountain");
        // Both cases take something from the fountain, and only the health card counts as a drink.
        // A card has to be selected before it can be confirmed.
        var choice = hasDrunk ? BonusBuffSelectPanel.Instance!.healthCard : BonusBuffSelectPanel.Instance!.buffCard;
        choice.OnSelect();
        choice.Confirm();
        // Undoes the healing, so that both cases go on equally wounded and differ only in whether
        // the hunters drank.
        Player.SetHealth(Player.GetMaxHealth() / 5, Player.GetOtherMaxHealth() / 5);
        bot.PlayUntil(static () => DungeonBot.Run.isReady, "the next fight");
        Player.isAuto = true;   // no advice about dashes and skills
        Defeat(game);

        // After a drink, any other advice will do; only the one about wounds is ruled out.
        Assert.Equal(!hasDrunk, DungeonLosePanel.Instance!.adviceText.textID == "DefeatAdvice/Wounds");
    }

    /// <summary>The defeat is shown again after a restart, and a second defeat in the same stage ends the run.</summary>
    [Fact]
    public void Closing_the_game_does_not_undo_a_defeat()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.EnterFight();
        Defeat(game);

        // The game closes while the panel is open and nothing has been chosen. Entering the
        // dungeon again must lead back to the panel, where the revival is still on offer.
        game.Restart();
        bot.Enter(0);
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(1.5);
        DungeonLosePanel.Instance!.ReviveWithGift();
        bot.PlayUntil(static () => DungeonBot.Run.isReady, "the fight, which begins anew");

        Defeat(game);
        // No button is pressed after the second defeat: the restart alone must find the run
        // already ended in the save.
        game.Restart();
        Assert.False(DataManager.Instance.dungeonSave.GetSave(0)!.IsRunning);
    }

    /// <summary>Burning hunters could still die on their way to the next floor.</summary>
    [Fact]
    public void Won_tower_floor_cannot_be_lost_and_a_defeat_leads_back_to_the_tower()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        // Leftovers of an earlier climb are written into the record that the next climb uses, so
        // that the check after Enter can tell a reset from values that were never set.
        var last = DataManager.Instance.towerSaveData.GetCurrentTower();
        (last.battleId, last.reviveCount, last.isAuto) = ("the climb before", 1, true);
        var bot = new DungeonBot(game);
        bot.Enter(TowerSaveData.FirstTower);
        Assert.Equal((0, false), (DungeonBot.Run.currentSave.reviveCount, DungeonBot.Run.currentSave.isAuto));   // reset with each new ticket
        bot.PlayUntil(static () => DungeonBot.Run.isFinished, "the last enemy's fall");
        // Tries both ways to lose a floor that is already won, by death and by a direct call.
        // Neither may count, so the bot must reach stage 1, the second floor.
        KillHunters();
        DungeonBot.Run.Lose();
        bot.PlayUntil(static () => DungeonBot.Run is { stage: 1, isReady: true }, "the second floor");

        Defeat(game);
        // Escape acts on the lose panel like its button to leave and opens the question, which is
        // accepted after a second. The way then leads to the tower's panel.
        game.Tap(Key.Escape);
        game.Run(1);
        ConfirmPanel.Instance!.Accept();
        game.WaitFor(static () => TowerPanel.Instance is { IsOpen: true });
    }

    /// <summary>The invulnerability after a revival could end while the next floor is offered.</summary>
    [Fact]
    public void Hunters_winning_right_after_a_revival_stay_invulnerable()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        var bot = new DungeonBot(game);
        bot.Enter(TowerSaveData.FirstTower);
        // The last enemy has to be left over, so that the victory can follow the revival while its
        // protection still lasts.
        bot.PlayUntil(static () => DungeonBot.Run.isReady && DungeonBot.Run.totalKilledEnemy == DungeonBot.Run.totalEnemy - 1, "the last enemy");
        Defeat(game);
        DungeonLosePanel.Instance!.ReviveWithGift();
        bot.PlayUntil(static () => DungeonBot.Run.isFinished, "the last enemy's fall");
        // Gives the protection time to run out while the victory panel is open. If the hunters can
        // be hurt afterwards, their safety came from the revival and not from the victory.
        game.Run(5);
        Assert.Equal((true, false), (DungeonWinPanel.Instance!.IsOpen, Player.CanBeHurt));
    }

    /// <summary>Otherwise, the question whether to leave would cover the defeat and could be answered during the revival.</summary>
    [Fact]
    public void Defeat_closes_the_question_of_a_pause_that_has_just_begun()
    {
        using var game = new PlayedGame();
        new DungeonBot(game).EnterFight();

        game.Tap(Key.Escape);
        game.Tap(SettingsPanel.Instance!.homeBtn);
        // Two frames at 60 per second: the question exists by then, but time has not yet come to a
        // stop. The next two checks make sure that the defeat falls into this short gap.
        game.Run(2 / 60.0);
        Assert.NotNull(ConfirmPanel.Instance);
        Assert.True(Clock.Scale > 0);
        // The actual check is the last line of Defeat, which demands that no ConfirmPanel is left.
        Defeat(game);
    }

    [Theory]
    [InlineData("Escape")]
    [InlineData("another window")]
    public void Pause_requested_during_a_revival_follows_it(string how)
    {
        using var game = new PlayedGame();
        new DungeonBot(game).EnterFight();

        Defeat(game);
        DungeonLosePanel.Instance!.ReviveWithGift();
        // Two seconds later the revival is still going on. Neither Escape nor the loss of the
        // focus may open the pause now, but the request must be kept.
        game.Run(2);
        if (how == "Escape") game.Tap(Key.Escape);
        else game.World.Paused(true);
        Assert.False(SettingsPanel.Instance!.Object.Shown);
        game.WaitFor(static () => !DungeonBot.Run.isLost);
        // The pause opens as soon as the run is no longer lost, with time stopped. Closing it
        // afterwards must bring back the controls and the normal speed.
        Assert.Equal((true, 0), (SettingsPanel.Instance.IsOpen, Clock.Scale));

        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal((false, true, 1), (SettingsPanel.Instance.Object.Shown, DungeonGameUI.Instance!.HasControls, Clock.Scale));
    }

    [Fact]
    public void Leaving_during_a_revival_logs_no_errors()
    {
        using var game = new PlayedGame();
        new DungeonBot(game).EnterFight();

        Defeat(game);
        DungeonLosePanel.Instance!.ReviveWithGift();
        // Waits until the countdown is visible, so that the scene changes in the middle of it.
        game.WaitFor(static () => ReviveCountDownPanel.Instance is { Object.Shown: true });
        Controller.GoHome();
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        // Leaves time in the village for anything that the countdown had still planned, whose
        // errors would show up only now.
        game.Run(4);
        Assert.Empty(game.TakeErrors());
    }

    /// <summary>Limits the time of the first stage in the first dungeon, whatever its enemies.</summary>
    static void LimitTime(int seconds)
    {
        // Changes the loaded sheet data in place, so it has to be called before the fight is
        // entered. Other stages with the same difficulty get the limit too.
        var map = SheetDataManager.Instance.dungeonMapData;
        foreach (var group in map.GetConfig(map.dungeonStageData[0].stages[0].difficulty, isTower: false).configs) group.timeLimit = seconds;
    }

    /// <summary>
    /// Sets the health of the waiting hunter to 0 first, so that nobody can take over when the
    /// active one falls. The damage is far above any health, but a quarter of the largest int,
    /// which leaves room for a factor of up to 4 before it overflows.
    /// </summary>
    static void KillHunters()
    {
        Player.SetHealth(Player.currentHp, 0);
        Player.Hurt(int.MaxValue / 4, Player);
    }

    /// <summary>
    /// Kills both hunters, runs the optional action before the panel has opened, and then waits for
    /// the panel and 1.5 seconds more. Vulnerability is switched on first because a test may have
    /// switched it off. The final check belongs to the tests that call this: no question may cover
    /// the panel.
    /// </summary>
    static void Defeat(PlayedGame game, Action? andThen = null)
    {
        Player.isVulnerable = true;
        KillHunters();
        andThen?.Invoke();
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(1.5);
        Assert.Null(ConfirmPanel.Instance);
    }
}
