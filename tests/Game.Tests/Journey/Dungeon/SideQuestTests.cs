using System.Numerics;
using Engine.Input;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Village.Home;

namespace Game.Tests.Journey.Dungeon;

public sealed class SideQuestTests
{
    const int Merchant = 3;   // the stage, from 0, behind which he waits in the first dungeon

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_does_not_protect_the_merchant_pays_for_it(bool isGameClosed)
    {
        using var game = new PlayedGame();
        Meet(game);
        var (health, other) = (PlayerController.Instance!.currentHp, PlayerController.Instance.storeCurrentHp);
        SideQuestConfirmPanel.Instance!.Accept();

        Assert.True(game.RunUntil(static () => DialogBox.Instance is { IsOpen: true }, 60), "nobody strikes at the merchant");
        if (isGameClosed)
        {
            game.Restart();
            new Runner(game).Enter(0);
        }
        Finish(game);
        var fine = SheetDataManager.Instance.dungeonMapData.sideQuestConfigs[0].hpFine;
        Assert.Equal(
            (health - (int)(fine * health / 100f), other - (int)(fine * other / 100f)),
            (PlayerController.Instance!.currentHp, PlayerController.Instance.storeCurrentHp));
        Assert.Empty(Runner.Run.playerBuffs);
    }

    [Fact]
    public void Whoever_protects_the_merchant_is_thanked_with_a_card()
    {
        using var game = new PlayedGame();
        var runner = Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        Runner.Run.sideQuest!.Person.Position += new Vector2(20, 0);   // most of his way
        runner.PlayUntil(static () => Runner.Run.stage == Merchant + 1, "the next stage");
        Assert.Single(Runner.Run.playerBuffs);
    }

    /// <summary>The errand itself is done: only its thanks are still due.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leaves_over_the_thanks_comes_back_to_them(bool areCardsDealt)
    {
        using var game = new PlayedGame();
        HearThanks(game);
        if (areCardsDealt) Listen(game, static () => BuffSelectPanel.Instance is { IsOpen: true });
        var dealt = Runner.Run.currentSave.offer;

        game.Restart();
        var runner = new Runner(game);
        runner.Enter(0);
        Listen(game, static () => BuffSelectPanel.Instance is { IsOpen: true });
        if (areCardsDealt) Assert.Equal(dealt, Runner.Run.currentSave.offer);
        runner.PlayUntil(static () => Runner.Run.stage == Merchant + 1, "the next stage", 20);
        Assert.Single(Runner.Run.playerBuffs);
    }

    /// <summary>The merchant has arrived while they lay on the ground, and somebody wants a pause before they stand.</summary>
    [Fact]
    public void Nobody_thanks_the_hunters_over_a_pause()
    {
        using var game = new PlayedGame();
        Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        var hunters = PlayerController.Instance!;
        hunters.isVulnerable = true;
        hunters.SetHealth(1, 0);
        hunters.Hurt(2, hunters);
        Runner.Run.sideQuest!.Person.Position += new Vector2(20, 0);
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(1.5);
        DungeonLosePanel.Instance!.ReviveWithGift();
        game.Run(2);
        game.Tap(Key.Escape);
        game.WaitFor(static () => SettingsPanel.Instance is { IsOpen: true });
        game.Run(1);
        Assert.Null(DialogBox.Instance);

        game.Tap(Key.Escape);
        game.WaitFor(static () => DialogBox.Instance is { IsOpen: true });
        game.Run(1);
        Assert.False(DungeonGameUI.Instance!.HasControls);
    }

    [Fact]
    public void The_merchant_waits_for_whoever_turns_away()
    {
        using var game = new PlayedGame();
        Meet(game);
        game.World.Paused(true);   // he asks, and waits anyhow
        Assert.False(SettingsPanel.Instance!.Object.Shown);

        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        game.World.Paused(true);
        game.Run(1);
        Assert.Equal((true, 0), (SettingsPanel.Instance.IsOpen, Clock.Scale));
    }

    [Fact]
    public void Walking_on_costs_nothing()
    {
        using var game = new PlayedGame();
        Meet(game);
        var health = PlayerController.Instance!.currentHp;
        game.Run(1);
        game.Tap(Key.Escape);
        Finish(game);
        Assert.Equal(health, PlayerController.Instance!.currentHp);
    }

    /// <summary>What was still to come after the meeting must not bring the run back.</summary>
    [Fact]
    public void Whoever_walks_on_and_gives_the_run_up_has_ended_it()
    {
        using var game = new PlayedGame();
        Meet(game);
        game.Run(1);
        game.Tap(Key.Escape);
        game.Run(1.1);
        game.Tap(Key.Escape);
        game.Run(1);
        SettingsPanel.Instance!.GiveUp();
        game.WaitFor(static () => ConfirmPanel.Instance is { IsOpen: true });
        ConfirmPanel.Instance!.Accept();
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        Assert.False(game.ReadSave().dungeonSave.GetSave(0)!.IsRunning);
    }

    /// <summary>Somebody has changed the tables since the run was left.</summary>
    [Fact]
    public void A_run_goes_on_where_nobody_waits_any_more()
    {
        using var game = new PlayedGame();
        DataManager.Instance.dungeonSave.dungeonSaveData[0] =
            new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = Merchant - 1, step = StageStep.SideQuest };
        new Runner(game).EnterFight();
        Assert.Equal(Merchant, Runner.Run.stage);
    }

    [Fact]
    public void Nobody_declines_what_he_has_not_read()
    {
        using var game = new PlayedGame();
        GoToMerchant(game);
        game.Tap(Key.Escape);
        game.WaitFor(static () => SideQuestConfirmPanel.Instance is { IsOpen: true });
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.True(SideQuestConfirmPanel.Instance is { IsOpen: true });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_agrees_by_hurrying_through_the_talk(bool byKeys)
    {
        using var game = new PlayedGame();
        GoToMerchant(game);
        var yes = new Vector2(1040, 509);
        HurryUntil(game, static () => SideQuestConfirmPanel.Instance is { IsOpen: true }, () =>
        {
            if (byKeys) game.Tap(Key.Enter);
            else game.Tap(yes);
        });
        Assert.True(SideQuestConfirmPanel.Instance is { IsOpen: true });
        Assert.InRange(Vector2.Distance(yes, PlayedGame.PixelOf(SideQuestConfirmPanel.Instance.Object.Find("Sheet/Yes")!)), 0, 30);

        game.Run(1);
        if (byKeys) game.Tap(Key.Enter);
        else game.Tap(yes);
        Assert.Null(SideQuestConfirmPanel.Instance);
    }

    /// <summary>Where the talk says that it goes on, new cards can be had; and a card's button comes up across its foot.</summary>
    [Theory]
    [InlineData(1104, 681)]
    [InlineData(492, 597)]
    public void Nobody_takes_or_changes_cards_by_hurrying_through_the_thanks(float x, float y)
    {
        using var game = new PlayedGame();
        HearThanks(game);
        HurryUntil(game, static () => BuffSelectPanel.Instance is { IsOpen: true }, () => game.Tap(new Vector2(x, y)));
        game.Run(1);
        Assert.Equal((true, 0), (BuffSelectPanel.Instance is { IsOpen: true }, Runner.Run.currentSave.offerDeals));
    }

    [Fact]
    public void No_pause_comes_between_the_thanks_and_the_cards()
    {
        using var game = new PlayedGame();
        HearThanks(game);
        HurryUntil(game, static () => BuffSelectPanel.Instance is { IsOpen: true }, () => game.Tap(Key.Escape));
        Assert.Equal((false, false), (SettingsPanel.IsSeen, DungeonGameUI.Instance!.HasControls));
    }

    /// <summary>Enemies go on striking at him.</summary>
    [Fact]
    public void The_merchant_is_safe_while_the_hunters_lie_on_the_ground()
    {
        using var game = new PlayedGame();
        Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        Runner.Run.Lose();
        var merchant = Runner.Run.sideQuest!.Person;
        for (var hit = 0; hit < merchant.HitLimit; hit++) merchant.OnHurt();
        Assert.False(merchant.isDead);
    }

    /// <summary>To the question. The hunters cannot be hurt.</summary>
    static Runner Meet(PlayedGame game)
    {
        var runner = GoToMerchant(game);
        Listen(game, static () => SideQuestConfirmPanel.Instance is { IsOpen: true });
        return runner;
    }

    static Runner GoToMerchant(PlayedGame game)
    {
        DataManager.Instance.dungeonSave.dungeonSaveData[0] =
            new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = Merchant, step = StageStep.SideQuest, currentHP = [800, 700] };
        var runner = new Runner(game);
        runner.Enter(0);
        PlayerController.Instance!.isVulnerable = false;
        DeviceFeed.Press(Key.D);
        game.RunUntil(static () => DialogBox.Instance is { IsOpen: true }, 10);
        DeviceFeed.Release(Key.D);
        return runner;
    }

    static void HearThanks(PlayedGame game)
    {
        Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        Runner.Run.sideQuest!.Person.Position += new Vector2(20, 0);
        game.WaitFor(static () => DialogBox.Instance is { IsOpen: true });
    }

    /// <summary>With quick strokes, of which the last ones come too late.</summary>
    static void HurryUntil(PlayedGame game, Func<bool> comes, Action stroke)
    {
        const int Late = 10;
        var late = 0;
        for (var strokes = 0; late < Late && strokes < 200; strokes++)
        {
            stroke();
            game.Run(0.07);
            if (late > 0 || comes()) late++;
        }
        Assert.Equal(Late, late);
    }

    static void Listen(PlayedGame game, Func<bool> until)
    {
        for (var page = 0; page < 60 && !until(); page++)
        {
            if (DialogBox.Instance is { IsOpen: true }) game.Tap(Key.Enter);
            game.Run(0.3);
        }
        Assert.True(until());
    }

    static void Finish(PlayedGame game) =>
        Listen(game, static () => BattleDungeonController.Instance!.stage == Merchant + 1 && !LevelLoading.Instance.IsShown);
}
