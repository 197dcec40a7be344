/*
 * Plays dungeon runs as a whole: steps and rewards that survive a restart, pauses, cards and
 * styles, banners, skills at the edges of a stage, and what a victory unlocks. Most tests open a
 * PlayedGame, prepare the save, and use DungeonBot to enter or continue a run and to play to a
 * certain moment. They then press keys or call the controllers directly, and compare panels, the
 * clock and the stored save. Many depend on exact timing, since a pause takes a moment to stop
 * time and panels and loading screens need time to open and close. Preparations such as levels,
 * skill points or unlocked dungeons come before the run is entered.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Engine.Input;
using Engine.Interface;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Moves;
using Game.Fight.Hunters.ScreenControls;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Select;
using Game.Journey.Objectives;
using Game.Shell;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Start;
using Game.Village.Home;

namespace Game.Tests.Journey.Dungeon;

public sealed class RunTests
{
    [Fact]
    public void Dungeon_can_be_played_to_its_saved_reward()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        // The balance before the run. All rewards of the stages and the one for clearing the
        // dungeon are added to it below, but only the coins among them, which have the id "100".
        var coins = CurrencyManager.Instance.currency.coin;
        var dungeon = SheetDataManager.Instance.dungeonMapData.dungeonStageData[0];
        var pay = dungeon.rewardData.SelectMany(static stage => stage.rewardInfos).Concat(dungeon.clearRewards);

        // The goals are set up before the dungeon is entered, so that the entry and the first card
        // count for them.
        TaskDataSO[] goals = [Goal(24, 12), Goal(25, 1), Goal(31, 30, 0)];   // cards, entered dungeons, the last stage
        bot.Enter(0);
        // A whole run needs far more than the usual 120 seconds of play.
        bot.PlayUntil(static () => HomeController.Instance is { Object.IsActive: true }, "the way home", 3000);
        Assert.All(goals, static goal => Assert.True(goal.isFinished, goal.GetTitle()));
        foreach (var goal in goals) goal.Clear();
        game.WaitFor(static () => DungeonModeSelectPanel.Instance is { IsOpen: true });   // the next dungeon is offered

        var saved = game.ReadSave();
        Assert.Equal(coins + pay.Where(static line => line.id == "100").Sum(static line => line.amount), saved.currency.coin);
        // A finished run goes back to stage 0, while the best stage is kept and counts from 1, so
        // 30 is the last one.
        Assert.True(saved.dungeonSave.GetSave(0) is { isFinished: true, IsRunning: false, stage: 0, bestStage: 30 });
        Assert.True(saved.dungeonSave.GetSave(1)!.isUnlocked);

        static TaskDataSO Goal(int kind, params int[] numbers) => CampaignTaskCollectionSO.GetTask(kind).SetUp(numbers).Init();
    }

    [Fact]
    public void Run_continues_after_a_restart_at_every_step()
    {
        using var game = new PlayedGame();
        // Half health makes it possible to tell kept health from refilled health after a restart.
        var bot = new DungeonBot(game) { Health = 0.5f };
        bot.Enter(0);

        RestartAt(StageStep.Begin, "the beginning");
        // The first card has been taken, but the fight has not begun. The save must already say
        // Ready, or the old man would offer another card.
        bot.PlayUntil(static () => DungeonBot.Run.playerBuffs.Count == 1 && !DungeonBot.Run.isReady, "the first card");
        RestartAt(StageStep.Ready, "the way to the fight");
        bot.PlayUntil(static () => DungeonBot.Run.isReady, "the fight");
        RestartAt(StageStep.Ready, "the fight, which begins anew");
        bot.PlayUntil(static () => DungeonBot.Run.isFinished, "the end of the fight");
        RestartAt(StageStep.Cleared, "the open gate");
        bot.PlayUntil(static () => DungeonBot.Run.sideQuest != null, "a side quest", 300);
        RestartAt(StageStep.SideQuest, "the side quest");
        bot.PlayUntil(static () => DungeonBot.Run.currentSave.step == StageStep.Fountain && !LevelLoading.Instance.IsShown, "the fountain", 300);
        // The balance is noted at the fountain because a restart there must not pay the rewards of
        // the stage once more.
        var coins = CurrencyManager.Instance.currency.coin;
        RestartAt(StageStep.Fountain, "the fountain");
        Assert.Equal(coins, CurrencyManager.Instance.currency.coin);
        bot.PlayUntil(static () => DungeonBot.Run.stage == 5, "the sixth stage", 300);
        RestartAt(StageStep.Begin, "the sixth stage");

        // Notes the progress, restarts, enters the dungeon again and expects the same step, stage,
        // level and cards. The place is part of the compared tuple, so that a failure tells where
        // it happened.
        void RestartAt(StageStep step, string where)
        {
            var before = Progress();
            game.Restart();
            bot.Enter(0);
            Assert.Equal((where, step), (where, DungeonBot.Run.currentSave.step));
            Assert.Equal(step == StageStep.SideQuest, DungeonBot.Run.sideQuest != null);
            // The bot keeps the hunters at 50 percent, so 60 leaves some margin but still exposes
            // a full refill. The step Begin is left out.
            if (step != StageStep.Begin) Assert.InRange(PlayerController.Instance!.currentHp, 1, PlayerController.Instance!.GetMaxHealth() * 0.6);
            Assert.Equal(before, Progress());

            // The cards are joined into one string, because tuples would compare two lists by
            // reference and find them different.
            static (int, int, string) Progress() => (DungeonBot.Run.stage, DungeonBot.Run.shownLevel,
                string.Join(",", DungeonBot.Run.playerBuffs.Select(static held => (held.buffCard.id, held.buffLevel))));
        }
    }

    [Fact]
    public void Time_until_the_open_gate_counts_after_a_restart()
    {
        const int Seconds = 60;
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Enter(0);
        bot.PlayUntil(static () => DungeonBot.Run.Phase == RunPhase.Cleared, "the end of the fight");
        PlayerController.Instance!.StopMoving();   // a jump may lead into the gate
        // The hunters stand still in front of the open gate for a minute, and the game closes
        // straight afterwards. No further step is reached that could save this time.
        game.Run(Seconds);
        game.Restart();
        bot.Enter(0);
        // Leaves the stage by a direct call after the restart; the time played must still contain
        // the 60 seconds from before.
        DungeonBot.Run.Finish();
        Assert.True(DungeonBot.Run.currentSave.timePlay >= Seconds);
    }

    [Fact]
    public void Continuing_a_run_counts_for_quests_to_enter_dungeons()
    {
        using var game = new PlayedGame();
        // Kind 25 counts entered dungeons. The quest exists before the saved run is continued, and
        // one entry is enough for it.
        var quest = CampaignTaskCollectionSO.GetTask(25).SetUp([1]).Init();
        new DungeonBot(game).Continue(stage: 4, StageStep.Ready);
        quest.Clear();
        Assert.True(quest.isFinished);
    }

    /// <summary>The choice is saved at once, so closing the game changes nothing.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Fountain_heals_both_hunters_or_gives_a_card(bool heals)
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Continue(stage: 4, StageStep.Fountain);
        bot.PlayUntil(static () => BonusBuffSelectPanel.Instance is { IsOpen: true }, "the fountain");
        // Low, known values for the active and the waiting hunter, so that healing shows in both.
        PlayerController.Instance!.SetHealth(100, 50);
        var choice = heals ? BonusBuffSelectPanel.Instance!.healthCard : BonusBuffSelectPanel.Instance!.buffCard;
        choice.OnSelect();
        choice.Confirm();
        Assert.Equal((heals, heals, heals ? 0 : 1),
            (PlayerController.Instance.currentHp > 100, PlayerController.Instance.storeCurrentHp > 50, DungeonBot.Run.playerBuffs.Count));

        // The save is read before any more time passes, so it shows whether the choice itself was
        // stored. The fountain after stage 4 leads to the beginning of stage 5.
        var kept = game.ReadSave().dungeonSave.GetSave(0)!;
        Assert.Equal((5, StageStep.Begin, heals ? 0 : 1), (kept.stage, kept.step, kept.buffs!.Length));
        game.Run(2);   // healing takes a moment
        // The save already held the final health when the healing began; after 2 seconds the
        // hunters must have reached just these values.
        Assert.Equal([PlayerController.Instance.currentHp, PlayerController.Instance.storeCurrentHp], kept.currentHP!);
    }

    /// <summary>Closing the pause menu enables the controls.</summary>
    [Theory]
    [InlineData(StageStep.Begin)]
    [InlineData(StageStep.Fountain)]
    public void Cards_reached_while_a_pause_begins_are_offered_after_it_and_without_controls(StageStep step)
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Continue(stage: 5, step);
        game.Run(1);
        game.Tap(Key.Escape);
        // Takes the area of the checkpoint if this map has one, and otherwise that of the old man.
        var offer = DungeonBot.Run.mainMap!.Below<BuffCheckPoint>()?.area ?? DungeonBot.Run.oldman.area;
        // The hunters arrive right after the key, when the pause has begun but time may still be
        // running.
        PlayerController.Instance!.SetPosition(offer.Position, 1);
        game.Run(1);
        Assert.False(IsOffered());
        game.Tap(Key.Escape);
        Assert.True(game.RunUntil(IsOffered, 5));
        game.Run(1);
        // Closing the pause enables the controls, so the offer has to switch them off again. A
        // second gives a late change the chance to show.
        Assert.False(DungeonGameUI.Instance!.HasControls);

        static bool IsOffered() => BonusBuffSelectPanel.Instance is { IsOpen: true } || BuffSelectPanel.Instance is { IsOpen: true };
    }

    /// <summary>A dead hunter could not be revived at the fountain.</summary>
    [Fact]
    public void Burning_hunter_that_reaches_the_gate_arrives_at_the_fountain_alive()
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Continue(stage: 4, StageStep.Cleared);
        var hunters = PlayerController.Instance!;
        // One hunter has little health and the other none, so the burning would soon end the run
        // if it went on.
        hunters.SetHealth(hunters.GetMaxHealth() / 40, 0);
        hunters.GetEffectHandler().ApplyEnemyBurn(hunters, burnTime: 5, burnDamage: 1);
        DungeonBot.Run.Finish();
        game.WaitFor(static () => DungeonBot.Run.Phase == RunPhase.Fountain);
        // As long as the whole burn lasts, so that any damage still to come would have been dealt.
        game.Run(5);
        Assert.False(hunters.isDead);
    }

    [Fact]
    public void Fire_pits_lit_before_the_gate_do_not_burn_in_the_next_stage()
    {
        using var game = new PlayedGame();
        // The level and the skill points make Rovo's skill usable. They are set before the run
        // begins.
        DataManager.Instance.userSaveData.level = 20;
        DataManager.Instance.cis.listCharacter[PlayerController.Rovo].pointInSkills = [1, 1, 1];
        new DungeonBot(game).Continue(stage: 1, StageStep.Cleared);
        var hunters = PlayerController.Instance!;
        hunters.ChangeCharacter();
        game.Run(0.5);
        Assert.True(hunters.Skill(1));
        game.Run(1);
        // Proves that there are pits at all; otherwise the last check would pass without testing
        // anything.
        Assert.NotEmpty(PlayedGame.All<FirePit_Remake>());

        DungeonBot.Run.Finish();
        game.WaitFor(static () => DungeonBot.Run.Phase == RunPhase.BeforeFight);
        Assert.Empty(PlayedGame.All<FirePit_Remake>());
    }

    /// <summary>The question about auto-play, which stops time, opens while the fountain's popup closes.</summary>
    [Fact]
    public void Question_during_a_change_of_stages_does_not_block_the_loading_screen()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Continue(stage: 4, StageStep.Fountain);
        bot.PlayUntil(static () => BonusBuffSelectPanel.Instance is { IsOpen: true }, "the fountain");
        var drink = BonusBuffSelectPanel.Instance!.healthCard;
        drink.OnSelect();
        drink.Confirm();
        game.WaitFor(static () => BonusBuffSelectPanel.Instance is null);
        // The key follows at once when the fountain's popup is gone, and so falls into the change
        // of stages.
        game.Tap(Key.R);
        game.WaitFor(static () => DungeonWinPanel.Instance is { IsOpen: true });
        // Time stands still here, and a loading screen that waits for it would hang. After the
        // answer, stage 5 must be reached with the screen gone.
        Assert.Equal(0, Clock.Scale);
        DungeonWinPanel.Instance!.Continue();
        game.Run(5);
        Assert.Equal((5, false), (DungeonBot.Run.stage, LevelLoading.Instance.IsShown));
    }

    [Theory]
    [InlineData("Home", true)]
    [InlineData("GiveUp", false)]
    public void Left_run_can_be_continued_and_an_abandoned_one_is_over(string choice, bool waits)
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Continue(stage: 4, StageStep.Ready);
        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1);
        // Both ways out of the pause ask first and lead to the village. They differ only in the
        // save: "Home" keeps the run waiting, "GiveUp" ends it.
        game.Tap(SettingsPanel.Instance!.Object.AllBelow<Button>().Single(button => button.Object.Name == choice).Object);
        game.WaitFor(static () => ConfirmPanel.Instance is { IsOpen: true });
        game.Run(0.5);
        game.Tap(ConfirmPanel.Instance!, "Sheet/Yes");
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        Assert.Equal(waits, game.ReadSave().dungeonSave.GetSave(0)!.IsRunning);
    }

    [Theory]
    [InlineData(0, BattleDungeonController.NoChallenge)]
    [InlineData(2, 2)]   // limits the hits
    public void Language_changed_in_the_pause_applies_to_all_shown_texts(int dungeon, int tier)
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Enter(dungeon, tier);
        game.Run(4);   // the banner disappears
        game.Tap(Key.Escape);
        game.Run(1);
        LocalizationHandler.ChangeLanguage(LanguageKey.Russian);
        // Collected twice, with the pause open and after it has closed, because other texts are
        // visible then. The language is reset before the check, so a failure cannot affect later
        // tests.
        var latin = Latin();
        game.Tap(Key.Escape);
        game.Run(1);
        latin.AddRange(Latin());
        LocalizationHandler.ChangeLanguage(LanguageKey.English);   // later tests expect English
        Assert.Empty(latin);

        // Two Latin letters in a row count as a text that was not translated. Single letters, such
        // as the names of keys, are allowed.
        static List<string> Latin() =>
            [.. PlayedGame.All<Label>().Select(static label => label.Text).Where(static text => Regex.IsMatch(text, "[A-Za-z]{2}"))];
    }

    /// <summary>Platforms with more enemies follow.</summary>
    [Fact]
    public void Cleared_stage_pauses_when_the_window_loses_focus()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Enter(0);
        bot.PlayUntil(static () => DungeonBot.Run.Phase == RunPhase.Cleared, "the end of the fight");
        // Tells the game that its window has lost the focus.
        game.World.Paused(true);
        game.Run(1);
        Assert.Equal((true, 0), (SettingsPanel.Instance!.IsOpen, Clock.Scale));
    }

    /// <summary>Time slows to a stop within half a second, in which a hunter may still reach the gate or be hit.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Victory_or_defeat_while_a_pause_begins_still_takes_effect(bool isWon)
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Enter(0);
        bot.PlayUntil(static () => DungeonBot.Run.isFinished, "the end of the fight");
        // No time passes between this key and the victory or defeat below, so the pause is open
        // but the clock has not stopped yet.
        game.Tap(Key.Escape);
        Assert.True(SettingsPanel.Instance!.IsOpen);
        if (isWon) DungeonBot.Run.Finish();
        else DungeonBot.Run.Lose();
        game.Run(10);

        // After ten seconds no loading screen may hang and time must run normally, so the pause
        // has given way to the result.
        Assert.Equal((false, 1f), (LevelLoading.Instance.IsShown, Clock.Scale));
        if (isWon) Assert.Equal((1, true), (DungeonBot.Run.stage, DungeonGameUI.Instance!.HasControls));
        else
        {
            DungeonLosePanel.Instance!.Leave();
            game.Run(1);
            ConfirmPanel.Instance!.Accept();
            game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Pause_opens_while_another_finger_taps_the_attack(int framesLater)
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Continue(stage: 1, StageStep.Ready);
        game.Run(1);
        var attack = PlayedGame.PixelOf(OnScreenKeyHandler.Instance!.controlBtns[(int)ControlAction.Attack]!);
        var pause = PlayedGame.PixelOf(DungeonGameUI.Instance!.Object.Find("Pause")!);
        // One finger holds the attack while the second touches the pause button. The first is
        // lifted earlier, either with no time in between or one frame before the second, and must
        // not cancel the second tap.
        DeviceFeed.TouchDown(0, attack);
        DeviceFeed.TouchDown(1, pause);
        game.Run(0.1);
        DeviceFeed.TouchUp(0, attack);
        game.Run(framesLater / 60.0);
        DeviceFeed.TouchUp(1, pause);
        game.Run(0.5);
        Assert.True(SettingsPanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void Pause_stops_a_slow_motion()
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Enter(0);
        game.Run(3);
        // The slow motion and the pause now both want to set the speed of time. After 0.6 seconds
        // the pause must have won, with a scale of 0 that the slow motion does not raise again.
        SlowMotion.Begin(0.08f, 1.5f);
        game.Tap(Key.Escape);
        game.Run(0.6);
        Assert.Equal((true, 0f), (SettingsPanel.Instance!.IsOpen, Clock.Scale));
    }

    /// <summary>Other messages wait until the last banner is gone.</summary>
    [Fact]
    public void New_banner_replaces_the_current_one()
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Enter(0);
        // The banner of the stage itself has to be gone, so that only the two shown below can
        // meet.
        game.WaitFor(static () => !StageBanner.IsSeen);

        DungeonGameUI.Instance!.ShowBanner(0);
        game.Run(0.5);
        // Comes half a second after the first banner, which must vanish at once. The last wait
        // makes sure that the banners end at all, since other messages wait for that.
        DungeonGameUI.Instance.AnnounceTimeLimit(60);
        Assert.False(DungeonGameUI.Instance.banners[0].Object.Shown);
        Assert.True(StageBanner.IsSeen);
        game.WaitFor(static () => !StageBanner.IsSeen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // for left-handed players
    public void Held_cards_cover_no_touch_controls(bool isMirrored)
    {
        using var game = new PlayedGame();
        // A saved run with eight cards, the ids 7 to 14, which fills the row of small cards
        // without playing for them.
        DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true)
        {
            battleId = "1", step = StageStep.Ready, buffs = [.. Enumerable.Range(7, 8).Select(static card => new DungeonBuffSaveData(card, level: 1, isUsed: false))],
        };
        new DungeonBot(game).Enter(0);
        game.Tap(new Vector2(640, 300));
        if (isMirrored) HeadlessGame.All<ControlsLayout>()[0].Mirror();
        game.Run(1);

        var cards = HeadlessGame.All<SmallCard>();
        Assert.Equal(8, cards.Count);
        // Looks up what a finger would hit at the place of each card; there must be no button of
        // the controls.
        Assert.All(cards, static card => Assert.Null(Pointers.At(PlayedGame.PixelOf(card.Object))?.Get<Button>()));
    }

    /// <summary>Stages 5, 15 and 25 have a reward, but the same enemies as before. Other enemies come from stage 21 on.</summary>
    [Theory]
    [InlineData(0, 5, "Stage")]
    [InlineData(0, 10, "Boss")]
    [InlineData(0, 21, "Warning")]
    [InlineData(TowerSaveData.FirstTower, 5, "Stage")]
    public void Only_stages_with_new_enemies_warn_the_player(int dungeon, int stage, string banner)
    {
        using var game = new PlayedGame();
        // The cases count stages from 1 and the run from 0, so 21 becomes 20.
        new DungeonBot(game).Continue(stage - 1, StageStep.Begin, dungeon);
        game.WaitFor(static () => StageBanner.IsSeen);
        // Single also fails if two banners are visible at once.
        Assert.Equal(banner, DungeonGameUI.Instance!.banners.Single(static one => one.Object.Shown).Object.Name);
    }

    /// <summary>While the loading screen appears, the hunters still run and may reach the portal, which would use that screen as well.</summary>
    [Fact]
    public void Portal_does_not_interrupt_the_way_home()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Enter(0);
        bot.PlayUntil(static () => DungeonBot.Run.platformPortal.Object.Shown, "a portal to platforms", 300);
        Controller.GoHome();
        // The hunters are put onto the portal when the way home has already begun. The village
        // must still be reached.
        PlayerController.Instance!.SetPosition(DungeonBot.Run.platformPortal.Position, 1);
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
    }

    /// <summary>Zeduz would vanish in front of them and appear behind them.</summary>
    [Theory]
    [InlineData(StageStep.Begin, 5)]
    [InlineData(StageStep.Ready, 14)]
    [InlineData(StageStep.Fountain, 9)]
    public void Blink_cannot_skip_the_old_man_the_start_or_the_fountain(StageStep step, float from)
    {
        using var game = new PlayedGame();
        DataManager.Instance.userSaveData.level = 20;
        // The skill points and the level are needed for the blink and are set before the run is
        // entered.
        DataManager.Instance.cis.listCharacter[PlayerController.Zeduz].pointInSkills = [1, 1, 1];
        new DungeonBot(game).Continue(stage: 5, step);
        var hunters = PlayerController.Instance!;
        // The start lies in front of the place that could be skipped, at another distance for each
        // step.
        hunters.SetPosition(new Vector2(from, -3.4f), 1);
        game.Run(0.5);
        Assert.True(hunters.Skill(1));
        game.Run(2);
        // Makes sure that the blink took place: from 5, the hunter must be beyond 11. Only then
        // does it mean something that the offer opens or the fight begins.
        Assert.True(hunters.Position.X > from + 6, "Zeduz has not blinked");
        Assert.True(BuffSelectPanel.Instance is { IsOpen: true } || BonusBuffSelectPanel.Instance is { IsOpen: true } || DungeonBot.Run.isReady);
    }

    [Fact]
    public void Blink_across_an_open_gate_leads_out_of_the_stage()
    {
        using var game = new PlayedGame();
        DataManager.Instance.userSaveData.level = 20;
        DataManager.Instance.cis.listCharacter[PlayerController.Zeduz].pointInSkills = [1, 1, 1];
        new DungeonBot(game).Continue(stage: 5, StageStep.Cleared);
        var (hunters, gate) = (PlayerController.Instance!, DungeonBot.Run.gate!);
        // Four units in front of the gate and just above its base, so the blink leads across it.
        hunters.SetPosition(gate.Object.Position + new Vector2(-4, 0.1f), 1);
        game.Run(0.5);
        Assert.True(gate.IsOpen && hunters.Skill(1));
        Assert.True(game.RunUntil(static () => DungeonBot.Run.HasLeft, 2));
    }

    [Fact]
    public void Tower_floor_left_while_the_hunters_rise_through_it_logs_no_error()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        new DungeonBot(game).Enter(TowerSaveData.FirstTower);
        // Waits until the hunter becomes visible, so that the scene is left in the middle of the
        // rise.
        game.WaitFor(static () => PlayerController.Instance!.animPars.Shown);
        PlayedGame.Open(SceneKey.MENU);
        game.WaitFor(static () => PlayerController.Instance is null);
        // Gives leftovers of the rise a second to run without their hunter before the errors are
        // read.
        game.Run(1);
        Assert.Empty(game.TakeErrors());
    }

    /// <summary>The key for jumping also chooses cards.</summary>
    [Theory]
    [InlineData(Key.D)]
    [InlineData(Key.Right)]
    public void Jumping_to_the_old_man_does_not_choose_a_card_unseen(Key direction)
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Enter(0);
        DeviceFeed.Press(direction);
        // Thirty jumps at intervals of 0.2 seconds take 6 seconds with the direction held, so the
        // key is still being tapped when the offer opens.
        for (var jump = 0; jump < 30; jump++)
        {
            game.Tap(Key.Space);
            game.Run(0.2);
        }
        DeviceFeed.Release(direction);
        Assert.True(BuffSelectPanel.Instance is { IsOpen: true } offer && offer.cards.TrueForAll(static card => !card.IsChosen));

        // After this short wait the same key must work again; otherwise the check above could also
        // pass with an offer that ignores the keyboard.
        game.Run(0.6);
        for (var press = 0; press < 3; press++) game.Tap(Key.Space);
        Assert.Contains(BuffSelectPanel.Instance.cards, static card => card.IsChosen);
    }

    [Theory]
    [InlineData(0.1)]   // while it flies
    [InlineData(0.4)]   // while it turns
    public void Card_chosen_during_the_deal_still_turns_over(double seconds)
    {
        using var game = new PlayedGame();
        // The offer opens without a dungeon, as only the movement of its cards matters here.
        BuffSelectPanel.Create(static panel => panel.SetUp(1, 4, static _ => { }));
        game.RunUntil(static () => BuffSelectPanel.Instance is { IsOpen: true }, 1);
        game.Run(seconds);
        var card = BuffSelectPanel.Instance!.cards[1];
        game.Tap(card.Object);
        game.Run(1);
        // The front must be visible and its parent back at full scale, so the turn was completed
        // although the tap came in the middle of it.
        Assert.Equal((true, true, Vector2.One), (card.IsChosen, card.front.Shown, card.front.Parent!.Scale));
    }

    [Fact]
    public void Chosen_card_cannot_be_rerolled()
    {
        using var game = new PlayedGame();
        // Two cards may be taken from this offer, so it stays open after the first.
        BuffSelectPanel.Create(static panel => panel.SetUp(2, 4, static _ => { }));
        game.Run(1);
        var offer = BuffSelectPanel.Instance!;
        Assert.True(offer.rerollGift.Object.Shown);
        offer.cards[0].OnSelect();
        offer.cards[0].Confirm();
        Assert.False(offer.rerollGift.Object.Shown || offer.rerollGem.Object.Shown);
        // Calls the reroll directly although its button is hidden. The confirmed card must still
        // be there a second later.
        offer.RerollWithGift();
        game.Run(1);
        Assert.True(offer.cards[0].IsConfirmed);

        // The task begins after the first card has been confirmed, and confirming the second must
        // be enough to finish it.
        var takeTwo = new TaskPickBuffCard().SetUp([2]).Init();
        offer.cards[2].OnSelect();
        offer.cards[2].Confirm();
        takeTwo.Clear();
        Assert.True(takeTwo.isFinished);
    }

    /// <summary>The pad's button that goes back is the dash during a fight.</summary>
    [Fact]
    public void Pad_button_that_goes_back_closes_the_held_cards_but_not_the_offer()
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Enter(0);
        BuffSelectPanel.Create(static panel => panel.SetUp(1, 4, static _ => { }));
        game.Run(1);
        game.Tap(BuffSelectPanel.Instance!, "Stage/Yours");
        game.Run(1);
        Assert.True(PlayerBuffCardCollectionPanel.Instance is { IsOpen: true });
        // The first press closes the held cards. The second finds only the offer, which has to
        // stay open because a card must be taken.
        for (var press = 0; press < 2; press++)
        {
            game.Tap(PadButton.FaceRight);
            game.Run(1);
        }
        Assert.Null(PlayerBuffCardCollectionPanel.Instance);
        Assert.True(BuffSelectPanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void Later_dungeons_begin_with_a_style_for_the_whole_run()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        DataManager.Instance.dungeonSave.AddDungeon(new DungeonSaveData(3, isUnlocked: true));
        bot.Enter(3);
        game.WaitFor(static () => StyleSelectPanel.Instance is { IsOpen: true });
        game.Run(2);
        game.Tap(Key.Escape);   // a style must be chosen

        var offered = Offered();
        game.Restart();
        // Another seed for the dice, so the same styles can only come from the save and not from
        // the same luck.
        Dice.Source = new Random(11);
        bot.Enter(3);
        game.WaitFor(static () => StyleSelectPanel.Instance is { IsOpen: true });
        Assert.Equal(offered, Offered());   // a restart offers the same styles
        bot.PlayUntil(static () => DungeonBot.Run.playerBuffs.Count == 1, "the style");

        game.Restart();
        bot.Enter(3);
        game.Run(1);
        Assert.Null(StyleSelectPanel.Instance);
        bot.PlayUntil(static () => DungeonBot.Run.playerBuffs.Count > 1, "the first card");
        // The style is held before the first card, and the restart did not offer it a second time.
        Assert.Equal(CardRarelity.Style, DungeonBot.Run.playerBuffs[0].buffCard.rarelity);

        static int[] Offered() => [.. StyleSelectPanel.Instance!.cards.Select(static card => card.Buff!.buffCard.id)];
    }

    /// <summary>The loading screen is still disappearing, and one dash reaches the old man.</summary>
    [Fact]
    public void Style_is_chosen_before_the_first_card_even_after_an_early_dash()
    {
        using var game = new PlayedGame();
        DataManager.Instance.dungeonSave.AddDungeon(new DungeonSaveData(3, isUnlocked: true));
        // Starts the dungeon without the bot's Enter, which would wait until the loading screen is
        // gone; the controls already work before that.
        BattleDungeonController.StartDungeon(3);
        game.WaitFor(static () => DungeonGameUI.Instance is { HasControls: true });
        DeviceFeed.Press(Key.D);
        game.Tap(Key.K);
        game.Run(3);
        // After the dash the styles must be on offer, while the old man's cards have not opened.
        Assert.Equal((null, CardRarelity.Style), (BuffSelectPanel.Instance, StyleSelectPanel.Instance!.cards[1].Buff!.buffCard.rarelity));
        new DungeonBot(game).PlayUntil(static () => DungeonBot.Run.playerBuffs.Count > 1, "the old man's card");
    }

    /// <summary>
    /// Unlocks and enters dungeon 3 and opens the pause a second later, before its styles have been
    /// offered. It returns with the pause open, for the tests to end it in different ways.
    /// </summary>
    static void PauseBeforeTheStyles(PlayedGame game)
    {
        DataManager.Instance.dungeonSave.AddDungeon(new DungeonSaveData(3, isUnlocked: true));
        new DungeonBot(game).Enter(3);
        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1);
    }

    /// <summary>Time is still slowing down when the styles would be offered.</summary>
    [Fact]
    public void Offer_of_styles_waits_for_the_end_of_a_pause()
    {
        using var game = new PlayedGame();
        PauseBeforeTheStyles(game);
        Assert.Equal((true, null), (SettingsPanel.Instance!.IsOpen, StyleSelectPanel.Instance));
        game.Tap(Key.Escape);
        game.WaitFor(static () => StyleSelectPanel.Instance is { IsOpen: true });
    }

    /// <summary>The offer could open just when the scene changes, and then cover the village.</summary>
    [Fact]
    public void No_style_is_offered_while_the_player_leaves()
    {
        using var game = new PlayedGame();
        PauseBeforeTheStyles(game);
        Controller.GoHome();
        // Ends with whichever comes first. Waiting only for the village could miss an offer that
        // opened too early.
        game.WaitFor(static () => StyleSelectPanel.Instance != null || HomeController.Instance is { Object.IsActive: true });
        Assert.Null(StyleSelectPanel.Instance);
    }

    /// <summary>Both are shown in the same place.</summary>
    [Fact]
    public void Banner_of_the_first_stage_waits_for_the_title_of_the_run()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        new DungeonBot(game).Enter(TowerSaveData.FirstTower);
        Assert.True(RankCongratPanel.Instance!.Object.Shown);
        game.WaitFor(static () => StageBanner.IsSeen);
        // Checked at the very moment the banner appears, when the title must already be gone.
        Assert.False(RankCongratPanel.Instance.Object.Shown);
    }

    [Fact]
    public void Hunter_cannot_run_before_rising_through_the_tower_floor()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        new DungeonBot(game).Enter(TowerSaveData.FirstTower);
        var place = PlayerController.Instance!.Position.X;
        // The key is held from before the hunter is visible. Until then the position may not
        // change at all; a second later it must have moved by more than one unit.
        DeviceFeed.Press(Key.D);
        game.WaitFor(static () => PlayerController.Instance!.animPars.Shown);
        Assert.Equal(place, PlayerController.Instance.Position.X);
        game.Run(1);
        Assert.True(PlayerController.Instance.Position.X > place + 1, "the hunter stays there");
    }

    [Fact]
    public void Level_up_is_celebrated_before_the_victory_and_without_controls()
    {
        using var game = new PlayedGame();
        LevelUpPanel.Celebrates = true;
        var bot = new DungeonBot(game);
        // Stage 29 is the last of thirty. Its fight is already won, so only the way through the
        // gate is left.
        bot.Continue(stage: 29, StageStep.Cleared);
        bot.PlayUntil(static () => DungeonBot.Run.HasLeft, "the last gate");
        // At the moment of leaving, the celebration is visible and the victory panel is not; the
        // panel follows only when it is over.
        Assert.Equal((true, false, false), (LevelUpPanel.IsVisible, DungeonWinPanel.Instance!.Object.Shown, DungeonGameUI.Instance!.HasControls));
        game.WaitFor(static () => DungeonWinPanel.Instance.IsOpen);
    }

    [Fact]
    public void Loading_screen_waits_for_the_celebration_of_a_level_up()
    {
        using var game = new PlayedGame();
        LevelUpPanel.Celebrates = true;
        var user = DataManager.Instance.userSaveData;
        // One point below the next level, so the next experience gained leads to it.
        user.exp = UserData.GetRequireExp(user.level) - 1;
        var bot = new DungeonBot(game);
        bot.Continue(stage: 4, StageStep.Cleared);
        bot.PlayUntil(static () => LevelUpPanel.IsVisible, "the new level");
        game.Run(0.5);
        // Half a second into the celebration, the loading screen must still be waiting. Afterwards
        // the fountain is reached with the controls enabled.
        Assert.Equal((true, false), (LevelUpPanel.IsVisible, LevelLoading.Instance.IsShown));
        game.WaitFor(static () => DungeonBot.Run.currentSave.step == StageStep.Fountain && !LevelUpPanel.IsVisible && DungeonGameUI.Instance!.HasControls);
    }

    /// <summary>A second victory unlocks nothing more.</summary>
    [Fact]
    public void Final_victory_unlocks_the_next_tower_tier_or_holiday_dungeon()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        var tower = DataManager.Instance.towerSaveData;
        tower.PrepareTower();
        bot.Enter(TowerSaveData.FirstTower);
        bot.PlayUntil(static () => DungeonBot.Run.stage == 2, "the third floor");
        Assert.Equal(PlayerController.Instance!.GetMaxHealth(), PlayerController.Instance!.currentHp);
        Win(TowerSaveData.FirstTower, tower.saves[TowerSaveData.FirstTower]);
        Assert.Equal(1, tower.current);

        var challenges = DataManager.Instance.dungeonSave;
        var wallet = CurrencyManager.Instance.currency;
        var pay = SheetDataManager.Instance.challengeDungeonDataSO.GetTierRewards(0, 0);
        // Only the gems of the tier's reward are added to the balance; the coins must stay as they
        // are.
        var (gems, coins) = (wallet.gem + pay.Single(static line => line.id == "101").amount, wallet.coin);
        // Both rounds expect the same totals, so the second victory pays nothing and leaves the
        // tier at 1.
        for (var victory = 0; victory < 2; victory++)
        {
            Win(0, challenges.challengeDungeonSaveData![0].dungeonSaveDatas![0], tier: 0);
            Assert.Equal((1, gems, coins), (challenges.SetUpChallenge(0).currentTier, wallet.gem, wallet.coin));
        }
        challenges.UnlockChallenge(0, 3);   // as after its last tier
        Assert.Contains(1, challenges.challengeDungeonSaveData!.Keys);

        Win(DungeonMapData.FirstSpecialDungeon, challenges.GetSave(DungeonMapData.FirstSpecialDungeon)!);
        // The holiday dungeon unlocks its successor, but must not move the progress of the normal
        // dungeons, which stays at 0.
        Assert.Equal((0, true), (challenges.currentDungeon, challenges.GetSave(DungeonMapData.FirstSpecialDungeon + 1)!.isUnlocked));

        // Puts the record in front of the last fight and plays from there to the village. The last
        // stage is the total minus 1, since stages count from 0: of thirty it is 29. The battle id
        // and the step make Enter continue this run.
        void Win(int dungeon, DungeonSaveData record, int tier = BattleDungeonController.NoChallenge)
        {
            (record.battleId, record.stage, record.step) = ("1", SheetDataManager.Instance.dungeonMapData.GetTotalLevel(dungeon) - 1, StageStep.Ready);
            bot.Enter(dungeon, tier);
            bot.PlayUntil(static () => HomeController.Instance is { Object.IsActive: true }, "the way home");
        }
    }
}
