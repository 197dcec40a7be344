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
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Combat.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Select;
using Game.Journey.Objectives;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Start;
using Game.Village.Home;

namespace Game.Tests.Journey.Dungeon;

public sealed class RunTests
{
    [Fact]
    public void A_dungeon_is_played_to_its_saved_reward()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        var coins = CurrencyManager.Instance.currency.coin;
        var dungeon = SheetDataManager.Instance.dungeonMapData.dungeonStageData[0];
        var pay = dungeon.rewardData.SelectMany(static stage => stage.rewardInfos).Concat(dungeon.clearRewards);

        TaskDataSO[] goals = [Goal(24, 12), Goal(25, 1), Goal(31, 30, 0)];   // cards, entered dungeons, the last stage
        runner.Enter(0);
        runner.PlayUntil(static () => HomeController.Instance is { Object.IsActive: true }, "the way home", 3000);
        Assert.All(goals, static goal => Assert.True(goal.isFinished, goal.GetTitle()));
        foreach (var goal in goals) goal.Clear();
        game.WaitFor(static () => DungeonModeSelectPanel.Instance is { IsOpen: true });   // who goes on sees the next dungeon

        var saved = game.ReadSave();
        Assert.Equal(coins + pay.Where(static line => line.id == "100").Sum(static line => line.amount), saved.currency.coin);
        Assert.True(saved.dungeonSave.GetSave(0) is { isFinished: true, IsRunning: false, stage: 0, bestStage: 30 });
        Assert.True(saved.dungeonSave.GetSave(1)!.isUnlocked);

        static TaskDataSO Goal(int kind, params int[] numbers) => CampaignTaskCollectionSO.GetTask(kind).SetUp(numbers).Init();
    }

    [Fact]
    public void Whoever_leaves_a_run_finds_it_where_it_stood()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game) { Health = 0.5f };
        runner.Enter(0);

        ComeBack(StageStep.Begin, "the beginning");
        runner.PlayUntil(static () => Runner.Run.playerBuffs.Count == 1 && !Runner.Run.isReady, "the first card");
        ComeBack(StageStep.Ready, "the way to the fight");
        runner.PlayUntil(static () => Runner.Run.isReady, "the fight");
        ComeBack(StageStep.Ready, "the fight, which begins anew");
        runner.PlayUntil(static () => Runner.Run.isFinished, "the end of the fight");
        ComeBack(StageStep.Cleared, "the open gate");
        runner.PlayUntil(static () => Runner.Run.sideQuest != null, "somebody who needs help", 300);
        ComeBack(StageStep.SideQuest, "the side quest");
        runner.PlayUntil(static () => Runner.Run.currentSave.step == StageStep.Fountain && !LevelLoading.Instance.IsShown, "the fountain", 300);
        var coins = CurrencyManager.Instance.currency.coin;
        ComeBack(StageStep.Fountain, "the fountain");
        Assert.Equal(coins, CurrencyManager.Instance.currency.coin);
        runner.PlayUntil(static () => Runner.Run.stage == 5, "the sixth stage", 300);
        ComeBack(StageStep.Begin, "the sixth stage");

        void ComeBack(StageStep step, string where)
        {
            var before = Standing();
            game.Restart();
            runner.Enter(0);
            Assert.Equal((where, step), (where, Runner.Run.currentSave.step));
            Assert.Equal(step == StageStep.SideQuest, Runner.Run.sideQuest != null);
            if (step != StageStep.Begin) Assert.InRange(PlayerController.Instance!.currentHp, 1, PlayerController.Instance!.GetMaxHealth() * 0.6);
            Assert.Equal(before, Standing());

            static (int, int, string) Standing() => (Runner.Run.stage, Runner.Run.shownLevel,
                string.Join(",", Runner.Run.playerBuffs.Select(static held => (held.buffCard.id, held.buffLevel))));
        }
    }

    /// <summary>Once, and all of it, also for who closes the game in that moment.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_fountain_heals_both_hunters_or_gives_a_card(bool isThirsty)
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 4, step = StageStep.Fountain };
        runner.Enter(0);
        runner.PlayUntil(static () => BonusBuffSelectPanel.Instance is { IsOpen: true }, "the fountain");
        PlayerController.Instance!.SetHealth(100, 50);
        var choice = isThirsty ? BonusBuffSelectPanel.Instance!.healthCard : BonusBuffSelectPanel.Instance!.buffCard;
        choice.OnSelect();
        choice.Confirm();
        Assert.Equal((isThirsty, isThirsty, isThirsty ? 0 : 1),
            (PlayerController.Instance.currentHp > 100, PlayerController.Instance.storeCurrentHp > 50, Runner.Run.playerBuffs.Count));

        var kept = game.ReadSave().dungeonSave.GetSave(0)!;
        Assert.Equal((5, StageStep.Begin, isThirsty ? 0 : 1), (kept.stage, kept.step, kept.buffs!.Length));
        game.Run(2);   // the drink needs a moment
        Assert.Equal([PlayerController.Instance.currentHp, PlayerController.Instance.storeCurrentHp], kept.currentHP!);
    }

    /// <summary>Whether the hunters shall play by themselves is asked while the fountain's page fades, and stops the time.</summary>
    [Fact]
    public void No_question_holds_the_curtain()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 4, step = StageStep.Fountain };
        runner.Enter(0);
        runner.PlayUntil(static () => BonusBuffSelectPanel.Instance is { IsOpen: true }, "the fountain");
        var drink = BonusBuffSelectPanel.Instance!.healthCard;
        drink.OnSelect();
        drink.Confirm();
        game.WaitFor(static () => BonusBuffSelectPanel.Instance is null);
        game.Tap(Key.R);
        game.WaitFor(static () => DungeonWinPanel.Instance is { IsOpen: true });
        Assert.Equal(0, Clock.Scale);
        DungeonWinPanel.Instance!.Continue();
        game.Run(5);
        Assert.Equal((5, false), (Runner.Run.stage, LevelLoading.Instance.IsShown));
    }

    [Theory]
    [InlineData("Home", true)]
    [InlineData("GiveUp", false)]
    public void A_run_waits_for_who_leaves_it_and_ends_for_who_gives_it_up(string way, bool waits)
    {
        using var game = new PlayedGame();
        DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 4, step = StageStep.Ready };
        new Runner(game).Enter(0);
        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1);
        game.Tap(SettingsPanel.Instance!.Object.AllBelow<Button>().Single(button => button.Object.Name == way).Object);
        game.WaitFor(static () => ConfirmPanel.Instance is { IsOpen: true });
        game.Run(0.5);
        game.Tap(ConfirmPanel.Instance!, "Sheet/Yes");
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        Assert.Equal(waits, game.ReadSave().dungeonSave.GetSave(0)!.IsRunning);
    }

    [Theory]
    [InlineData(BattleDungeonController.NoChallenge)]
    [InlineData(2)]
    public void A_language_chosen_in_the_pause_is_read_at_once_in_the_pause_and_behind_it(int tier)
    {
        using var game = new PlayedGame();
        new Runner(game).Enter(0, tier);
        game.Run(4);   // the banner passes
        game.Tap(Key.Escape);
        game.Run(1);
        LocalizationHandler.ChangeLanguage(LanguageKey.Russian);
        var latin = Latin();
        game.Tap(Key.Escape);
        game.Run(1);
        latin.AddRange(Latin());
        LocalizationHandler.ChangeLanguage(LanguageKey.English);   // tests after this one read English
        Assert.Empty(latin);

        static List<string> Latin() =>
            [.. PlayedGame.All<Label>().Select(static label => label.Text).Where(static text => Regex.IsMatch(text, "[A-Za-z]{2}"))];
    }

    /// <summary>Boards follow, on which more enemies stand.</summary>
    [Fact]
    public void A_cleared_stage_waits_for_whoever_turns_away()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        runner.Enter(0);
        runner.PlayUntil(static () => Runner.Run.Phase == RunPhase.Cleared, "the end of the fight");
        game.World.Paused(true);
        game.Run(1);
        Assert.Equal((true, 0), (SettingsPanel.Instance!.IsOpen, Clock.Scale));
    }

    /// <summary>Time sinks to a stop within half a second, in which somebody who runs gets through the gate, or is hit.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pause_in_the_last_moment_holds_up_neither_victory_nor_defeat(bool isWon)
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        runner.Enter(0);
        runner.PlayUntil(static () => Runner.Run.isFinished, "the end of the fight");
        game.Tap(Key.Escape);
        Assert.True(SettingsPanel.Instance!.IsOpen);
        if (isWon) Runner.Run.Finish();
        else Runner.Run.Lose();
        game.Run(10);

        Assert.Equal((false, 1f), (LevelLoading.Instance.IsShown, Clock.Scale));
        if (isWon) Assert.Equal((1, true), (Runner.Run.stage, DungeonGameUI.Instance!.HasControls));
        else
        {
            DungeonLosePanel.Instance!.Leave();
            game.Run(1);
            ConfirmPanel.Instance!.Accept();
            game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        }
    }

    [Fact]
    public void Pause_stops_a_slow_motion()
    {
        using var game = new PlayedGame();
        new Runner(game).Enter(0);
        game.Run(3);
        SlowMotion.Begin(0.08f, 1.5f);
        game.Tap(Key.Escape);
        game.Run(0.6);
        Assert.Equal((true, 0f), (SettingsPanel.Instance!.IsOpen, Clock.Scale));
    }

    /// <summary>Other news waits until the last of them has been read.</summary>
    [Fact]
    public void Of_two_ribbons_across_the_fight_the_newer_one_counts()
    {
        using var game = new PlayedGame();
        new Runner(game).Enter(0);
        game.WaitFor(static () => !StageBanner.IsSeen);

        DungeonGameUI.Instance!.ShowBanner(0);
        game.Run(0.5);
        DungeonGameUI.Instance.AnnounceClock(60);
        Assert.False(DungeonGameUI.Instance.banners[0].Object.Shown);
        Assert.True(StageBanner.IsSeen);
        game.WaitFor(static () => !StageBanner.IsSeen);
    }

    /// <summary>While the curtain closes the hunters run on, and the way onto the boards would close it for itself.</summary>
    [Fact]
    public void Whoever_goes_home_is_not_held_by_the_next_way_on()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        runner.Enter(0);
        runner.PlayUntil(static () => Runner.Run.platformPortal.Object.Shown, "a way onto boards", 300);
        Controller.GoHome();
        PlayerController.Instance!.SetPosition(Runner.Run.platformPortal.Position, 1);
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
    }

    /// <summary>Zeduz vanishes before them and comes down behind.</summary>
    [Theory]
    [InlineData(StageStep.Begin, 5)]
    [InlineData(StageStep.Ready, 14)]
    [InlineData(StageStep.Fountain, 9)]
    public void Nobody_blinks_past_the_old_man_the_start_or_the_fountain(StageStep step, float from)
    {
        using var game = new PlayedGame();
        DataManager.Instance.userSaveData.level = 20;
        DataManager.Instance.cis.listCharacter[PlayerController.Zeduz].pointInSkills = [1, 1, 1];
        DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 5, step = step };
        new Runner(game).Enter(0);
        var hunters = PlayerController.Instance!;
        hunters.SetPosition(new Vector2(from, -3.4f), 1);
        game.Run(0.5);
        Assert.True(hunters.Skill(1));
        game.Run(2);
        Assert.True(hunters.Position.X > from + 6, "he has not blinked");
        Assert.True(BuffSelectPanel.Instance is { IsOpen: true } || BonusBuffSelectPanel.Instance is { IsOpen: true } || Runner.Run.isReady);
    }

    [Fact]
    public void Blink_across_an_open_gate_leads_out_of_the_stage()
    {
        using var game = new PlayedGame();
        DataManager.Instance.userSaveData.level = 20;
        DataManager.Instance.cis.listCharacter[PlayerController.Zeduz].pointInSkills = [1, 1, 1];
        DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 5, step = StageStep.Cleared };
        new Runner(game).Enter(0);
        var (hunters, gate) = (PlayerController.Instance!, Runner.Run.gate!);
        hunters.SetPosition(gate.Object.Position + new Vector2(-4, 0.1f), 1);
        game.Run(0.5);
        Assert.True(gate.IsOpen && hunters.Skill(1));
        Assert.True(game.RunUntil(static () => Runner.Run.HasLeft, 2));
    }

    [Fact]
    public void Tower_floor_left_while_the_hunters_rise_through_it_logs_no_error()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        new Runner(game).Enter(TowerSaveData.FirstTower);
        game.WaitFor(static () => PlayerController.Instance!.animPars.Shown);
        PlayedGame.Open(SceneKey.MENU);
        game.WaitFor(static () => PlayerController.Instance is null);
        game.Run(1);
        Assert.Empty(game.TakeErrors());
    }

    /// <summary>With the key that also chooses.</summary>
    [Theory]
    [InlineData(Key.D)]
    [InlineData(Key.Right)]
    public void Whoever_jumps_to_the_old_man_takes_no_card_unseen(Key way)
    {
        using var game = new PlayedGame();
        new Runner(game).Enter(0);
        DeviceFeed.Press(way);
        for (var jump = 0; jump < 30; jump++)
        {
            game.Tap(Key.Space);
            game.Run(0.2);
        }
        DeviceFeed.Release(way);
        Assert.True(BuffSelectPanel.Instance is { IsOpen: true } offer && offer.cards.TrueForAll(static card => !card.IsChosen));

        game.Run(0.6);
        for (var press = 0; press < 3; press++) game.Tap(Key.Space);
        Assert.Contains(BuffSelectPanel.Instance.cards, static card => card.IsChosen);
    }

    [Fact]
    public void A_card_that_was_taken_is_not_dealt_away()
    {
        using var game = new PlayedGame();
        BuffSelectPanel.Create(static panel => panel.SetUp(2, 4, static _ => { }));
        game.Run(1);
        var offer = BuffSelectPanel.Instance!;
        Assert.True(offer.rerollGift.Object.Shown);
        offer.cards[0].OnSelect();
        offer.cards[0].Confirm();
        Assert.False(offer.rerollGift.Object.Shown || offer.rerollGem.Object.Shown);
        offer.RerollWithGift();
        game.Run(1);
        Assert.True(offer.cards[0].IsConfirmed);

        var takeTwo = new TaskPickBuffCard().SetUp([2]).Init();
        offer.cards[2].OnSelect();
        offer.cards[2].Confirm();
        takeTwo.Clear();
        Assert.True(takeTwo.isFinished);
    }

    [Fact]
    public void Later_dungeons_begin_with_a_style_for_the_whole_run()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        DataManager.Instance.dungeonSave.AddDungeon(new DungeonSaveData(3, isUnlocked: true));
        runner.Enter(3);
        game.WaitFor(static () => StyleSelectPanel.Instance is { IsOpen: true });
        game.Run(2);
        game.Tap(Key.Escape);   // nobody goes without one

        var offered = Offered();
        game.Restart();
        Dice.Source = new Random(11);
        runner.Enter(3);
        game.WaitFor(static () => StyleSelectPanel.Instance is { IsOpen: true });
        Assert.Equal(offered, Offered());   // leaving deals no new cards
        runner.PlayUntil(static () => Runner.Run.playerBuffs.Count == 1, "the style");

        game.Restart();
        runner.Enter(3);
        game.Run(1);
        Assert.Null(StyleSelectPanel.Instance);
        runner.PlayUntil(static () => Runner.Run.playerBuffs.Count > 1, "the first card");
        Assert.Equal(CardRarelity.Style, Runner.Run.playerBuffs[0].buffCard.rarelity);

        static int[] Offered() => [.. StyleSelectPanel.Instance!.cards.Select(static card => card.Buff!.buffCard.id)];
    }

    /// <summary>The curtain is still opening, and a dash is as far as the old man.</summary>
    [Fact]
    public void Whoever_dashes_off_at_once_still_chooses_a_style_first()
    {
        using var game = new PlayedGame();
        DataManager.Instance.dungeonSave.AddDungeon(new DungeonSaveData(3, isUnlocked: true));
        BattleDungeonController.StartDungeon(3);
        game.WaitFor(static () => DungeonGameUI.Instance is { HasControls: true });
        DeviceFeed.Press(Key.D);
        game.Tap(Key.K);
        game.Run(3);
        Assert.Equal((null, CardRarelity.Style), (BuffSelectPanel.Instance, StyleSelectPanel.Instance!.cards[1].Buff!.buffCard.rarelity));
        new Runner(game).PlayUntil(static () => Runner.Run.playerBuffs.Count == 2, "the old man's card");
    }

    /// <summary>Time still sinks when the style would come.</summary>
    [Fact]
    public void No_style_is_chosen_over_a_pause()
    {
        using var game = new PlayedGame();
        DataManager.Instance.dungeonSave.AddDungeon(new DungeonSaveData(3, isUnlocked: true));
        new Runner(game).Enter(3);
        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal((true, null), (SettingsPanel.Instance!.IsOpen, StyleSelectPanel.Instance));
        game.Tap(Key.Escape);
        game.WaitFor(static () => StyleSelectPanel.Instance is { IsOpen: true });
    }

    /// <summary>They hang in the same place.</summary>
    [Fact]
    public void The_first_stage_s_ribbon_waits_for_the_run_s_title()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        new Runner(game).Enter(TowerSaveData.FirstTower);
        Assert.True(RankCongratPanel.Instance!.Object.Shown);
        game.WaitFor(static () => StageBanner.IsSeen);
        Assert.False(RankCongratPanel.Instance.Object.Shown);
    }

    [Fact]
    public void Nobody_leaves_the_tower_s_floor_before_he_has_come_up_through_it()
    {
        using var game = new PlayedGame();
        DataManager.Instance.towerSaveData.PrepareTower();
        new Runner(game).Enter(TowerSaveData.FirstTower);
        var place = PlayerController.Instance!.Position.X;
        DeviceFeed.Press(Key.D);
        game.WaitFor(static () => PlayerController.Instance!.animPars.Shown);
        Assert.Equal(place, PlayerController.Instance.Position.X);
        game.Run(1);
        Assert.True(PlayerController.Instance.Position.X > place + 1, "the hunter stays there");
    }

    [Fact]
    public void A_new_level_is_celebrated_before_a_won_run_while_the_hunters_rest()
    {
        using var game = new PlayedGame();
        LevelUpPanel.Celebrates = true;
        DataManager.Instance.dungeonSave.dungeonSaveData[0] =
            new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 29, step = StageStep.Cleared };
        var runner = new Runner(game);
        runner.Enter(0);
        runner.PlayUntil(static () => Runner.Run.HasLeft, "the last gate");
        Assert.Equal((true, false, false), (LevelUpPanel.IsSeen, DungeonWinPanel.Instance!.Object.Shown, DungeonGameUI.Instance!.HasControls));
        game.WaitFor(static () => DungeonWinPanel.Instance.IsOpen);
    }

    [Fact]
    public void No_curtain_falls_over_the_celebration_of_a_new_level()
    {
        using var game = new PlayedGame();
        LevelUpPanel.Celebrates = true;
        DataManager.Instance.dungeonSave.dungeonSaveData[0] =
            new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 4, step = StageStep.Cleared };
        var user = DataManager.Instance.userSaveData;
        user.exp = UserData.GetRequireExp(user.level) - 1;
        var runner = new Runner(game);
        runner.Enter(0);
        runner.PlayUntil(static () => LevelUpPanel.IsSeen, "the new level");
        game.Run(0.5);
        Assert.Equal((true, false), (LevelUpPanel.IsSeen, LevelLoading.Instance.IsShown));
        game.WaitFor(static () => Runner.Run.currentSave.step == StageStep.Fountain && !LevelUpPanel.IsSeen && DungeonGameUI.Instance!.HasControls);
    }

    /// <summary>The last stage opens what comes after it there, and a second victory opens nothing more.</summary>
    [Fact]
    public void Towers_tiers_and_festivals_lead_on()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        var tower = DataManager.Instance.towerSaveData;
        tower.PrepareTower();
        runner.Enter(TowerSaveData.FirstTower);
        runner.PlayUntil(static () => Runner.Run.stage == 2, "the third floor");
        Assert.Equal(PlayerController.Instance!.GetMaxHealth(), PlayerController.Instance!.currentHp);
        Win(TowerSaveData.FirstTower, tower.saves[TowerSaveData.FirstTower]);
        Assert.Equal(1, tower.current);

        var challenges = DataManager.Instance.dungeonSave;
        var wallet = CurrencyManager.Instance.currency;
        var pay = SheetDataManager.Instance.challengeDungeonDataSO.GetTierRewards(0, 0);
        var (gems, coins) = (wallet.gem + pay.Single(static line => line.id == "101").amount, wallet.coin);
        for (var victory = 0; victory < 2; victory++)
        {
            Win(0, challenges.challengeDungeonSaveData![0].dungeonSaveDatas![0], tier: 0);
            Assert.Equal((1, gems, coins), (challenges.SetUpChallenge(0).currentTier, wallet.gem, wallet.coin));
        }
        challenges.UnlockChallenge(0, 3);   // as behind its last tier
        Assert.Contains(1, challenges.challengeDungeonSaveData!.Keys);

        Win(DungeonGroupSaveData.FirstEventDungeon, challenges.GetSave(DungeonGroupSaveData.FirstEventDungeon)!);
        Assert.Equal((0, true), (challenges.currentDungeon, challenges.GetSave(DungeonGroupSaveData.FirstEventDungeon + 1)!.isUnlocked));

        void Win(int dungeon, DungeonSaveData record, int tier = BattleDungeonController.NoChallenge)
        {
            (record.battleId, record.stage, record.step) = ("1", SheetDataManager.Instance.dungeonMapData.GetTotalLevel(dungeon) - 1, StageStep.Ready);
            runner.Enter(dungeon, tier);
            runner.PlayUntil(static () => HomeController.Instance is { Object.IsActive: true }, "the way home");
        }
    }
}
