/*
 * Plays the first lesson of the campaign from start to end and checks what happens when a player
 * leaves the expected path. Most tests drive a LessonBot: GoToLesson comes first, then
 * CompleteSteps up to the step under test, then the test acts on the game itself. The bot asserts
 * that each step is reached, so some tests need no assertion of their own. The greeting test uses
 * a PlayedGame directly, because it ends before the lesson begins.
 */
using System.Numerics;
using Engine.Input;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Hud;
using Game.Journey.Battlefield.Props;
using Game.Journey.Campaign.Lessons;
using Game.Journey.Campaign.Screens;
using Game.Shell;
using Game.Shell.Popups;
using Game.Village.Home;

namespace Game.Tests.Journey.Campaign;

/// <summary>The first lesson, a battle, played by a new player with each device.</summary>
public sealed class FirstLessonTests
{
    [Theory]
    [InlineData(Device.Keys)]
    [InlineData(Device.Pad)]
    [InlineData(Device.Touch)]
    public void New_player_learns_every_control_and_returns_to_the_village(Device device)
    {
        using var bot = new LessonBot(device);
        bot.GoToLesson();
        bot.CompleteSteps();
        // CompleteSteps ends at step 9. The fight has to bring step 10 and the walk after the
        // dialogue step 11, so the order of these calls follows the lesson.
        bot.Fight();
        bot.ReadDialogue();
        Assert.Equal((true, false), (DirectionMarker.Instance!.marker.Object.Shown, GoOnSign.Instance!.Object.Shown));   // only one sign is shown
        bot.Hold(ControlAction.MoveRight, until: 11);

        var save = DataManager.Instance;
        Assert.True(save.campaignSaveData.isTutorialFinished);
        Assert.True(bot.Game.RunUntil(static () => HomeController.Instance is { Object.IsActive: true }, 10));
        bot.Game.Run(3);
        Assert.Equal(VillageLesson.FirstRun, save.userSaveData.Lesson);   // the first dungeon comes next, then the village's lessons

        bot.Game.Tap("HomeController/View/Stage/Play");
        var isOpen = bot.Game.RunUntil(static () => CampaignModePanel.Instance is { Object.IsActive: true }, 10);
        Assert.True(isOpen, "the first dungeon stays locked");
    }

    [Fact]
    public void Signs_of_the_lesson_name_the_keys_in_the_current_language()
    {
        using var bot = new LessonBot(Device.Keys);
        bot.GoToLesson();
        // Stopping before step 9 keeps the lesson running, so its signs still exist when the
        // language changes and have to update their text in place.
        bot.CompleteSteps(lastStep: 8);
        LocalizationHandler.ChangeLanguage(LanguageKey.Russian);
        bot.Game.Run(0.1);
        Assert.Contains("Пробел", PlayedGame.All<ControlHint>().Select(static hint => hint.keyName.Text));
    }

    [Fact]
    public void Press_on_the_Play_board_during_the_greeting_s_last_line_starts_the_lesson()
    {
        using var game = new PlayedGame(isNewcomer: true);
        game.WaitFor(static () => DialogBox.Instance is { IsOpen: true });
        var last = LocalizationHandler.GetText("Tut/Welcome5");
        // While waiting, Enter is tapped only when a line before the last one is ready to be
        // turned. The wait thus ends with the last line complete and still open.
        Assert.True(game.RunUntil(() => DialogBox.Instance!.dialogText.Text == last && DialogBox.Instance.nextObj.Shown, 60, () =>
        {
            if (DialogBox.Instance!.dialogText.Text != last && DialogBox.Instance.nextObj.Shown) game.Tap(Key.Enter);
        }));
        game.Run(0.3);
        var village = HomeController.Instance!;
        game.Tap(village.homeTutObj!.Parent!);
        game.Run(1);
        Assert.True(village.isLoadingGame);
    }

    /// <summary>The target hangs where Zeduz cannot reach it.</summary>
    [Fact]
    public void Pointer_hand_leads_to_Rovo_after_an_early_or_second_swap()
    {
        using var bot = new LessonBot(Device.Keys);
        bot.GoToLesson();
        bot.CompleteSteps(lastStep: 3);
        var (game, hand) = (bot.Game, HandTut.Instance!.Object);
        game.WaitFor(static () => DialogBox.Instance is { IsOpen: true });
        // Enter reads on while a dialogue is open, and Q is tried as soon as none is. The loop
        // ends at the first tap that makes Zeduz give way, or after 60 taps.
        for (var tap = 0; tap < 60 && PlayerController.Instance!.currentCharacter == PlayerController.Zeduz; tap++)
            game.Tap(DialogBox.Instance == null ? Key.Q : Key.Enter);
        game.Run(0.5);
        Assert.Equal((PlayerController.Rovo, false), (PlayerController.Instance!.currentCharacter, hand.IsActive));

        // Step 4 is left out here, since the loop above has already made the swap that it asks
        // for.
        bot.CompleteSteps(firstStep: 5, lastStep: 5);
        for (var swap = 0; swap < 2; swap++)
        {
            game.Run(5);   // the swap is ready again
            game.Tap(Key.Q);
            // The first swap brings Zeduz back, so the hand must show. The second brings Rovo
            // again, so it must vanish.
            Assert.Equal(PlayerController.Instance.currentCharacter == PlayerController.Zeduz, hand.IsActive);
        }
        bot.CompleteSteps(firstStep: 6);
    }

    /// <summary>Its lines appear in game time, so a dialogue above the pause menu would stay empty.</summary>
    [Fact]
    public void Dialogue_waits_for_a_pause_that_begins_just_before_it()
    {
        using var bot = new LessonBot(Device.Keys);
        bot.GoToLesson();
        bot.ReadDialogue();
        bot.Game.Tap(Key.Escape);
        ((IBlinkTrigger)PlayedGame.All<PointTrigger>().Single(static mark => mark.Object.Name.StartsWith("LessonMark"))).Crossed();   // in the same frame
        bot.Game.Run(1);
        // The second Escape closes the pause menu. Only then must the dialogue open, and
        // ReadDialogue fails if it does not within 6 seconds.
        bot.Game.Tap(Key.Escape);
        bot.ReadDialogue();
    }

    [Fact]
    public void Straw_goblin_appears_ahead_of_a_player_who_skips_the_talk_and_runs_on()
    {
        using var bot = new LessonBot(Device.Keys);
        bot.GoToLesson();
        bot.CompleteSteps(lastStep: 2);
        var game = bot.Game;
        game.WaitFor(static () => DialogBox.Instance is { IsOpen: true });
        // D is never released, so the hunter runs right whenever the game lets him, while Enter
        // skips the lines.
        DeviceFeed.Press(Key.D);
        PracticeDummy? goblin = null;
        Assert.True(game.RunUntil(() => (goblin = PlayedGame.All<PracticeDummy>().FirstOrDefault()) != null, 30, () =>
        {
            if (DialogBox.Instance != null) game.Tap(Key.Enter);
        }));
        // The difference is positive only if the goblin is to the right, so one that appears
        // behind the runner fails as well as one too close or too far away.
        Assert.InRange(goblin!.Position.X - PlayerController.Instance!.Position.X, 3, 8);
    }

    [Fact]
    public void Hunter_already_at_the_wall_before_the_swap_can_shoot_from_there()
    {
        using var bot = new LessonBot(Device.Keys);
        bot.GoToLesson();
        // With runsAhead the bot walks to 32.5 before it swaps in step 4. Steps 5 and 6 must still
        // be reachable from there, which the bot's own assertions check.
        bot.CompleteSteps(lastStep: 6, runsAhead: true);
    }

    [Theory]
    [InlineData(33, true)]
    [InlineData(38, false)]   // the keys on the board are where the arrow would be
    public void Arrow_that_points_the_way_never_covers_the_keys_on_a_board(float x, bool isShown)
    {
        using var bot = new LessonBot(Device.Keys);
        bot.GoToLesson();
        bot.CompleteSteps(lastStep: 7);
        PlayerController.Instance!.SetPosition(new Vector2(x, -3.4f), 1);
        bot.Game.Run(2);
        Assert.Equal(isShown, DirectionMarker.Instance!.markerArrow.IsActive);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(8)]
    public void Interrupted_lesson_starts_again_from_the_beginning(int stopsAfter)
    {
        using var bot = new LessonBot(Device.Keys);
        bot.GoToLesson();
        // The argument is the last step. With 0 the loop from step 2 does not run at all, so the
        // lesson is interrupted right after it begins.
        bot.CompleteSteps(stopsAfter);
        bot.Restart();

        bot.GoToLesson();
        // Restart has emptied the list of reached steps, so each step must be reported anew for
        // this to pass.
        bot.CompleteSteps();
    }
}
