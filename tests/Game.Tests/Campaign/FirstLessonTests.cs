using Engine.Input;
using Game.Campaign.Lessons;
using Game.Combat;
using Game.Data.Saves;
using Game.Shell.Home;
using Game.Shell.Popups;
using Game.Tests.Shell;

namespace Game.Tests.Campaign;

/// <summary>Somebody who has never seen the game plays its first battle.</summary>
public sealed class FirstLessonTests
{
    [Fact]
    public void A_newcomer_learns_every_control_and_comes_home_a_hunter()
    {
        using var game = new Village(isNewcomer: true);
        GoToLesson(game);

        Listen(game);
        WalkTo(game, 12);

        Listen(game);
        WalkTo(game, 17.3f);
        Until(game, () => Player.Position.X > 100, Key.J, seconds: 3);
        var x = Player.Position.X;
        Console.WriteLine($"x {x} dialog {DialogBox.Instance != null}");
    }

    static PlayerController Player => PlayerController.Instance!;

    static void GoToLesson(Village game)
    {
        Listen(game);
        game.Tap("HomeController/View/Stage/Play");
        Assert.True(game.RunUntil(static () => BattleLesson.Instance != null, 20), "the lesson does not begin");
    }

    /// <summary>Turns all pages of what somebody says.</summary>
    static void Listen(Village game)
    {
        Assert.True(game.RunUntil(static () => DialogBox.Instance is { Object.IsActive: true }, 6), "nobody speaks");
        for (var page = 0; page < 30 && DialogBox.Instance != null; page++)
        {
            game.Tap(Key.Enter);
            game.Run(0.7);
        }
        Assert.Null(DialogBox.Instance);
    }

    static void WalkTo(Village game, float x)
    {
        DeviceFeed.Press(Key.D);
        var isThere = game.RunUntil(() => Player.Position.X >= x, 10);
        DeviceFeed.Release(Key.D);
        Assert.True(isThere, $"stuck at {Player.Position}");
    }

    static void Until(Village game, Func<bool> done, Key key, double seconds)
    {
        for (var end = Engine.Time.Clock.Now + seconds; Engine.Time.Clock.Now < end && !done();) game.Tap(key);
    }
}
