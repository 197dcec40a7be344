/*
 * Plays the merchant's side quest in the first dungeon from start to end and checks health, cards,
 * the saved run, pauses and key presses around it. The tests start a PlayedGame and drive it in
 * game time, while they read the state through static instances such as DungeonBot.Run. The setup
 * helpers build on one another: EnterQuest writes a save and enters it, GoToMerchant walks up to
 * him, Meet reads on to his question and HearThanks accepts and ends the quest well. The save has
 * to be written before the dungeon is entered, because the run continues from it.
 */
using System.Numerics;
using Engine.Input;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Village.Home;

namespace Game.Tests.Journey.Dungeon;

public sealed class SideQuestTests
{
    /// <summary>
    /// A save with this stage and StageStep.SideQuest starts right before the meeting. Stage 4,
    /// Merchant + 1, is therefore the sign that the quest and what follows it are over.
    /// </summary>
    const int Merchant = 3;   // the stage, counted from 0, after which he waits in the first dungeon

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Losing_the_merchant_costs_health_even_after_a_restart(bool isGameClosed)
    {
        using var game = new PlayedGame();
        Meet(game);
        // Read before the quest is accepted, as the fine is a share of this health. GoToMerchant
        // has made the hunters invulnerable, so blows on the way do not blur the numbers.
        var (health, other) = (PlayerController.Instance!.currentHp, PlayerController.Instance.storeCurrentHp);
        SideQuestConfirmPanel.Instance!.Accept();

        // Nobody defends the merchant here, so the dialogue that opens is the one about his loss.
        // The restart below comes while it is still unread.
        Assert.True(game.RunUntil(static () => DialogBox.Instance is { IsOpen: true }, 60), "no enemy attacks the merchant");
        if (isGameClosed)
        {
            game.Restart();
            new DungeonBot(game).Enter(0);
        }
        Finish(game);
        // The fine is a percentage, taken from both hunters separately and rounded down before it
        // is subtracted. With a fine of 15, for example, 800 health would lose 120 and end at 680.
        var fine = SheetDataManager.Instance.dungeonMapData.sideQuestConfigs[0].hpFine;
        Assert.Equal(
            (health - (int)(fine * health / 100f), other - (int)(fine * other / 100f)),
            (PlayerController.Instance!.currentHp, PlayerController.Instance.storeCurrentHp));
        // A lost merchant gives no card, whether or not the game was restarted.
        Assert.Empty(DungeonBot.Run.playerBuffs);
    }

    [Fact]
    public void Protecting_the_merchant_earns_a_card()
    {
        using var game = new PlayedGame();
        var bot = Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        // Moving him spares the test the long walk. He still covers the rest himself, so the quest
        // ends in the usual way.
        DungeonBot.Run.sideQuest!.Person.Position += new Vector2(20, 0);   // most of his way
        bot.PlayUntil(static () => DungeonBot.Run.stage == Merchant + 1, "the next stage");
        Assert.Single(DungeonBot.Run.playerBuffs);
    }

    [Fact]
    public void Shots_of_the_enemies_disappear_with_them_when_a_side_quest_ends()
    {
        using var game = new PlayedGame();
        Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        game.WaitFor(static () => PlayedGame.All<EnemyController>().Count > 0);
        // Kept as the shooter of the arrows that Shoot creates, so the test need not wait until an
        // enemy decides to shoot.
        var archer = PlayedGame.All<EnemyController>()[0];
        DungeonBot.Run.sideQuest!.Person.Position += new Vector2(20, 0);   // most of his way

        Assert.True(game.RunUntil(static () => PlayedGame.All<EnemyController>().Count == 0, 20, Shoot), "the quest does not end");
        // Checked as soon as the last enemy is gone: arrows that vanished only some time later
        // would fail here.
        Assert.Empty(PlayedGame.All<ThrowInf>());

        void Shoot() => PoolingManager.Instance!.GetGoblinArrow().SetUp(archer, archer.Object, archer.Object, hit: null, isBig: false);
    }

    [Fact]
    public void Merchant_walks_at_the_pace_of_his_steps()
    {
        using var game = new PlayedGame();
        Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        // Lets him start walking, so that the animation read next is the one of his steps.
        game.Run(0.2);
        var person = DungeonBot.Run.sideQuest!.Person;
        var steps = person.anim.Animation.Current!;
        var (x, time) = (person.Position.X, steps.Time);

        game.Run(0.5);
        // The distance covered has to match the animation's elapsed time multiplied by its ground
        // speed, or his feet would slide. At a ground speed of 2, half a second of steps must move
        // him 1 unit, give or take 0.1.
        Assert.Equal(person.Position.X - x, (steps.Time - time) * steps.GroundSpeed, 0.1f);
    }

    /// <summary>The quest itself is finished; only its reward is missing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Reward_of_a_side_quest_is_still_given_after_a_restart(bool areCardsDealt)
    {
        using var game = new PlayedGame();
        HearThanks(game);
        // Separates two moments for the restart: with the thanks still open, or with the cards
        // already on the table.
        if (areCardsDealt) ReadUntil(game, static () => BuffSelectPanel.Instance is { IsOpen: true });
        var dealt = DungeonBot.Run.currentSave.offer;

        game.Restart();
        var bot = new DungeonBot(game);
        bot.Enter(0);
        ReadUntil(game, static () => BuffSelectPanel.Instance is { IsOpen: true });
        // The offer has to survive in the save; otherwise a restart would be a free way to get
        // other cards.
        if (areCardsDealt) Assert.Equal(dealt, DungeonBot.Run.currentSave.offer);
        bot.PlayUntil(static () => DungeonBot.Run.stage == Merchant + 1, "the next stage", 20);
        Assert.Single(DungeonBot.Run.playerBuffs);
    }

    /// <summary>The merchant arrives during the defeat, and the player asks for a pause during the revival.</summary>
    [Fact]
    public void Thanks_of_the_merchant_wait_for_the_end_of_a_pause()
    {
        using var game = new PlayedGame();
        Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        var hunters = PlayerController.Instance!;
        // Meet has switched this off, and the hunters have to be defeated here. One has 1 health
        // left and the other 0, so a blow of 2 ends the fight.
        hunters.isVulnerable = true;
        hunters.SetHealth(1, 0);
        hunters.Hurt(2, hunters);
        DungeonBot.Run.sideQuest!.Person.Position += new Vector2(20, 0);
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(1.5);
        DungeonLosePanel.Instance!.ReviveWithGift();
        game.Run(2);
        game.Tap(Key.Escape);
        game.WaitFor(static () => SettingsPanel.Instance is { IsOpen: true });
        game.Run(1);
        // A second after the pause began there is still no dialogue, although the merchant has
        // long been moved to the end of his way.
        Assert.Null(DialogBox.Instance);

        game.Tap(Key.Escape);
        game.WaitFor(static () => DialogBox.Instance is { IsOpen: true });
        // Gives the controls time to return by mistake after the pause and the revival; they have
        // to stay away while he speaks.
        game.Run(1);
        Assert.False(DungeonGameUI.Instance!.HasControls);
    }

    /// <summary>The lines of a dialogue above the pause menu would never appear.</summary>
    [Fact]
    public void Merchant_reached_by_a_dash_while_a_pause_begins_speaks_after_it()
    {
        using var game = new PlayedGame();
        EnterQuest(game);
        var hunters = PlayerController.Instance!;
        // Puts the hunters 11 units to his left, so that the dash, and not a walk, brings them to
        // him just as Escape asks for the pause.
        hunters.SetPosition(DungeonBot.Run.sideQuest!.Person.Position - new Vector2(11, 0), 1);
        game.Run(0.3);
        hunters.Dash();
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal((true, false), (SettingsPanel.Instance!.IsOpen, DialogBox.Instance is { IsOpen: true }));

        game.Tap(Key.Escape);
        Assert.True(game.RunUntil(static () => DialogBox.Instance is { IsOpen: true }, 5));
    }

    [Fact]
    public void Side_quest_pauses_when_the_window_loses_focus()
    {
        using var game = new PlayedGame();
        Meet(game);
        game.World.Paused(true);   // his question stops time already
        Assert.False(SettingsPanel.Instance!.Object.Shown);

        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        game.World.Paused(true);
        game.Run(1);
        Assert.Equal((true, 0), (SettingsPanel.Instance.IsOpen, Clock.Scale));
    }

    [Fact]
    public void Declining_a_side_quest_costs_nothing()
    {
        using var game = new PlayedGame();
        Meet(game);
        var health = PlayerController.Instance!.currentHp;
        // The question ignores an Escape that comes right after it opens, so the wait is needed
        // for the key to decline.
        game.Run(1);
        game.Tap(Key.Escape);
        Finish(game);
        Assert.Equal(health, PlayerController.Instance!.currentHp);
    }

    /// <summary>What was to follow after the meeting must not restore the run.</summary>
    [Fact]
    public void Run_abandoned_after_declining_a_side_quest_is_over()
    {
        using var game = new PlayedGame();
        Meet(game);
        game.Run(1);
        game.Tap(Key.Escape);
        // After the refusal the same key has to open the settings instead, which takes a moment.
        game.Run(1.1);
        game.Tap(Key.Escape);
        game.Run(1);
        SettingsPanel.Instance!.GiveUp();
        game.WaitFor(static () => ConfirmPanel.Instance is { IsOpen: true });
        ConfirmPanel.Instance!.Accept();
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        // Looks at the save as read back from the game, since a run still marked as running there
        // could be continued later.
        Assert.False(game.ReadSave().dungeonSave.GetSave(0)!.IsRunning);
    }

    /// <summary>As if the tables had changed since the run was saved.</summary>
    [Fact]
    public void Saved_run_continues_if_its_side_quest_no_longer_exists()
    {
        using var game = new PlayedGame();
        // The step claims a side quest at stage 2, but the merchant waits at stage 3. The run has
        // to skip the step and go on to the next stage.
        DataManager.Instance.dungeonSave.dungeonSaveData[0] =
            new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = Merchant - 1, step = StageStep.SideQuest };
        new DungeonBot(game).EnterFight();
        Assert.Equal(Merchant, DungeonBot.Run.stage);
    }

    [Fact]
    public void Early_Escape_does_not_decline_a_side_quest()
    {
        using var game = new PlayedGame();
        GoToMerchant(game);
        // Pressed while he is still talking. It is the only key before the question opens, and it
        // must not count as an answer to it.
        game.Tap(Key.Escape);
        game.WaitFor(static () => SideQuestConfirmPanel.Instance is { IsOpen: true });
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.True(SideQuestConfirmPanel.Instance is { IsOpen: true });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Hurrying_through_the_dialogue_does_not_accept_a_side_quest(bool byKeys)
    {
        using var game = new PlayedGame();
        GoToMerchant(game);
        // Where the button to accept will appear. The distance check below fails if the layout
        // moves it more than 30 pixels away, as the taps would then prove nothing.
        var yes = new Vector2(1040, 509);
        HurryUntil(game, static () => SideQuestConfirmPanel.Instance is { IsOpen: true }, () =>
        {
            if (byKeys) game.Tap(Key.Enter);
            else game.Tap(yes);
        });
        Assert.True(SideQuestConfirmPanel.Instance is { IsOpen: true });
        Assert.InRange(Vector2.Distance(yes, PlayedGame.PixelOf(SideQuestConfirmPanel.Instance.Object.Find("Sheet/Yes")!)), 0, 30);

        // The same press does accept after a second. This shows that the earlier ones were ignored
        // for their haste and not because they missed.
        game.Run(1);
        if (byKeys) game.Tap(Key.Enter);
        else game.Tap(yes);
        Assert.Null(SideQuestConfirmPanel.Instance);
    }

    /// <summary>The button for new cards appears where the dialogue has its mark to continue, and a card's button over its lower edge.</summary>
    [Theory]
    [InlineData(1104, 681)]
    [InlineData(492, 597)]
    public void Hurrying_through_the_thanks_neither_takes_nor_rerolls_cards(float x, float y)
    {
        using var game = new PlayedGame();
        HearThanks(game);
        HurryUntil(game, static () => BuffSelectPanel.Instance is { IsOpen: true }, () => game.Tap(new Vector2(x, y)));
        game.Run(1);
        // A card taken by accident would have closed the panel, and a reroll would have raised
        // offerDeals above 0.
        Assert.Equal((true, 0), (BuffSelectPanel.Instance is { IsOpen: true }, DungeonBot.Run.currentSave.offerDeals));
    }

    [Fact]
    public void Escape_between_the_thanks_and_the_cards_opens_no_pause()
    {
        using var game = new PlayedGame();
        HearThanks(game);
        HurryUntil(game, static () => BuffSelectPanel.Instance is { IsOpen: true }, () => game.Tap(Key.Escape));
        Assert.Equal((false, false), (SettingsPanel.IsSeen, DungeonGameUI.Instance!.HasControls));
    }

    /// <summary>Enemies continue to attack him.</summary>
    [Fact]
    public void Merchant_is_invulnerable_while_the_hunters_are_defeated()
    {
        using var game = new PlayedGame();
        Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        DungeonBot.Run.Lose();
        var merchant = DungeonBot.Run.sideQuest!.Person;
        // Deals as many hits as his limit allows, which a defeat of the hunters must make
        // harmless.
        for (var hit = 0; hit < merchant.HitLimit; hit++) merchant.OnHurt();
        Assert.False(merchant.isDead);
    }

    /// <summary>Plays up to the merchant's question. The hunters are invulnerable.</summary>
    static DungeonBot Meet(PlayedGame game)
    {
        var bot = GoToMerchant(game);
        ReadUntil(game, static () => SideQuestConfirmPanel.Instance is { IsOpen: true });
        return bot;
    }

    static DungeonBot EnterQuest(PlayedGame game)
    {
        // Replaces the save of dungeon 0, the one that Enter(0) opens. Both hunters start with
        // known health, 800 and 700.
        DataManager.Instance.dungeonSave.dungeonSaveData[0] =
            new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = Merchant, step = StageStep.SideQuest, currentHP = [800, 700] };
        var bot = new DungeonBot(game);
        bot.Enter(0);
        return bot;
    }

    static DungeonBot GoToMerchant(PlayedGame game)
    {
        var bot = EnterQuest(game);
        PlayerController.Instance!.isVulnerable = false;
        // Holds the key to walk right until he speaks, at most 10 seconds. The result is not
        // checked here, so a walk that fails shows up only in the caller's next wait or assertion.
        DeviceFeed.Press(Key.D);
        game.RunUntil(static () => DialogBox.Instance is { IsOpen: true }, 10);
        DeviceFeed.Release(Key.D);
        return bot;
    }

    static void HearThanks(PlayedGame game)
    {
        Meet(game);
        SideQuestConfirmPanel.Instance!.Accept();
        game.Run(1);
        DungeonBot.Run.sideQuest!.Person.Position += new Vector2(20, 0);
        game.WaitFor(static () => DialogBox.Instance is { IsOpen: true });
    }

    /// <summary>Presses quickly, and a few times more after the condition came true.</summary>
    static void HurryUntil(PlayedGame game, Func<bool> comes, Action press)
    {
        // The press that makes the condition true counts as the first of these, so nine more
        // follow. The condition is not asked again after that; callers check themselves that the
        // panel is still open.
        const int Late = 10;
        var late = 0;
        for (var presses = 0; late < Late && presses < 200; presses++)
        {
            press();
            game.Run(0.07);
            if (late > 0 || comes()) late++;
        }
        // Fails if the condition came too late or not at all: it has to be true by press 191 for
        // all ten to fit into 200.
        Assert.Equal(Late, late);
    }

    static void ReadUntil(PlayedGame game, Func<bool> until)
    {
        for (var page = 0; page < 60 && !until(); page++)
        {
            // Enter is pressed only while a dialogue is open, so that it does not answer the
            // question or pick a card in the panel that follows. Without success the loop ends
            // after 60 rounds of 0.3 seconds.
            if (DialogBox.Instance is { IsOpen: true }) game.Tap(Key.Enter);
            game.Run(0.3);
        }
        Assert.True(until());
    }

    /// <summary>
    /// Waits for the loading screen to go as well, because the stage number alone can change before
    /// the next stage is ready to be looked at.
    /// </summary>
    static void Finish(PlayedGame game) =>
        ReadUntil(game, static () => BattleDungeonController.Instance!.stage == Merchant + 1 && !LevelLoading.Instance.IsShown);
}
