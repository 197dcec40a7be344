using Engine.Input;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Combat.Hud;
using Game.Fight.Combat.Hunters;
using Game.Journey.Campaign.Lessons;
using Game.Journey.Campaign.Screens;
using Game.Shell;
using Game.Shell.Popups;
using Game.Village.Home;

namespace Game.Tests.Journey.Campaign;

/// <summary>Somebody who has never seen the game plays its first battle, with whatever is in hand.</summary>
public sealed class FirstLessonTests
{
    [Theory]
    [InlineData(Device.Keys)]
    [InlineData(Device.Pad)]
    [InlineData(Device.Touch)]
    public void A_newcomer_learns_every_control_and_comes_home_a_hunter(Device device)
    {
        using var newcomer = new Newcomer(device);
        newcomer.GoToLesson();
        newcomer.Learn();
        newcomer.Fight();
        newcomer.Listen();
        Assert.Equal((true, false), (DirectionMarker.Instance!.marker.Object.Shown, GoOnSign.Instance!.Object.Shown));   // one sign is enough
        newcomer.Hold(ControlAction.MoveRight, until: 11);

        var save = DataManager.Instance;
        Assert.True(save.campaignSaveData.isTutorialFinished);
        Assert.True(newcomer.Game.RunUntil(static () => HomeController.Instance is { Object.IsActive: true }, 10));
        newcomer.Game.Run(3);
        Assert.Equal(VillageLesson.FirstRun, save.userSaveData.Lesson);   // the first dungeon comes next, then the village's lessons

        newcomer.Game.Tap("HomeController/View/Stage/Play");
        var isOpen = newcomer.Game.RunUntil(static () => CampaignModePanel.Instance is { Object.IsActive: true }, 10);
        Assert.True(isOpen, "the way to the first dungeon stays shut");
    }

    [Fact]
    public void Its_boards_name_the_keys_in_the_language_chosen_in_the_pause()
    {
        using var newcomer = new Newcomer(Device.Keys);
        newcomer.GoToLesson();
        newcomer.Learn(lastStep: 8);
        LocalizationHandler.ChangeLanguage(LanguageKey.Russian);
        newcomer.Game.Run(0.1);
        Assert.Contains("Пробел", PlayedGame.All<ControlHint>().Select(static hint => hint.keyName.Text));
    }

    [Fact]
    public void Press_on_the_Play_board_during_the_greeting_s_last_line_starts_the_lesson()
    {
        using var game = new PlayedGame(isNewcomer: true);
        game.WaitFor(static () => DialogBox.Instance is { IsOpen: true });
        var last = LocalizationHandler.GetText("Tut/Welcome5");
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
    public void Whoever_swaps_too_early_or_once_more_is_led_to_Rovo()
    {
        using var newcomer = new Newcomer(Device.Keys);
        newcomer.GoToLesson();
        newcomer.Learn(lastStep: 3);
        var (game, hand) = (newcomer.Game, HandTut.Instance!.Object);
        game.WaitFor(static () => DialogBox.Instance is { IsOpen: true });
        for (var tap = 0; tap < 60 && PlayerController.Instance!.currentCharacter == PlayerController.Zeduz; tap++)
            game.Tap(DialogBox.Instance == null ? Key.Q : Key.Enter);
        game.Run(0.5);
        Assert.Equal((PlayerController.Rovo, false), (PlayerController.Instance!.currentCharacter, hand.IsActive));

        newcomer.Learn(firstStep: 5, lastStep: 5);
        for (var swap = 0; swap < 2; swap++)
        {
            game.Run(5);   // both have rested
            game.Tap(Key.Q);
            Assert.Equal(PlayerController.Instance.currentCharacter == PlayerController.Zeduz, hand.IsActive);
        }
        newcomer.Learn(firstStep: 6);
    }

    [Fact]
    public void Whoever_runs_to_the_wall_before_the_swap_shoots_from_there()
    {
        using var newcomer = new Newcomer(Device.Keys);
        newcomer.GoToLesson();
        newcomer.Learn(lastStep: 6, runsAhead: true);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(8)]
    public void Whoever_stops_half_way_begins_the_lesson_anew(int stopsAfter)
    {
        using var newcomer = new Newcomer(Device.Keys);
        newcomer.GoToLesson();
        newcomer.Learn(stopsAfter);
        newcomer.Restart();

        newcomer.GoToLesson();
        newcomer.Learn();
    }
}
