/*
 * Plays the tutorial from start to end with simulated keys and checks what it leaves in the save.
 * Newcomer registers itself as the analytics service, so the step events that the game logs become
 * its measure of progress: it presses keys until the report of the awaited step arrives or time
 * runs out. The calls follow the order of the lesson: GoToLesson, Learn for steps 2 to 9, Fight
 * for step 10, Listen, then a walk to step 11. Keys go through the static DeviceFeed, so whoever
 * presses one must also release it.
 */
using Engine.Input;
using Engine.Time;
using Game.Campaign.Lessons;
using Game.Campaign.Screens;
using Game.Combat;
using Game.Data.Saves;
using Game.Enemies;
using Game.Services;
using Game.Shell.Home;
using Game.Shell.Popups;
using Game.Tests.Shell;

namespace Game.Tests.Campaign;

/// <summary>Somebody who has never seen the game plays its first battle, with the keys that its signs show.</summary>
public sealed class FirstLessonTests
{
    [Fact]
    public void A_newcomer_learns_every_control_and_comes_home_a_hunter()
    {
        using var newcomer = new Newcomer();
        newcomer.GoToLesson();
        newcomer.Learn();
        newcomer.Fight();
        newcomer.Listen();
        newcomer.Hold(Key.D, until: 11);

        var save = DataManager.Instance;
        Assert.True(save.campaignSaveData.isTutorialFinished);
        Assert.True(newcomer.Game.RunUntil(static () => HomeController.Instance is { Object.IsActive: true }, 10));
        newcomer.Game.Run(3);
        // Home is already on screen, but the step gets three more seconds of game time before it
        // is read.
        Assert.Equal(-1, save.userSaveData.functionTutStep);

        // The same button led into the lesson in GoToLesson; with the tutorial finished it must
        // open the map instead.
        newcomer.Game.Tap("HomeController/View/Stage/Play");
        Assert.True(newcomer.Game.RunUntil(static () => OverworldMapPanel.Instance is { Object.IsActive: true }, 10), "the way into the world stays shut");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(8)]
    public void Whoever_stops_half_way_begins_the_lesson_anew(int stopsAfter)
    {
        using var newcomer = new Newcomer();
        newcomer.GoToLesson();
        // Learn begins at step 2, so 0 leaves the lesson before its first task, and 8 leaves it
        // one step before the end of Learn.
        newcomer.Learn(stopsAfter);
        newcomer.Restart();

        newcomer.GoToLesson();
        newcomer.Learn();
    }
}

/// <summary>Plays the first lesson by keys. What the game reports tells how far it has come.</summary>
sealed class Newcomer : IAnalytics, IDisposable
{
    readonly List<string> reached = [];

    /// <summary>
    /// The initializers run before this body, so the game already exists here, and what it logged
    /// while it was built is not recorded.
    /// </summary>
    public Newcomer() => AnalyticsController.Service = this;

    public Village Game { get; } = new(isNewcomer: true);

    void IAnalytics.Log(string eventName, ReadOnlySpan<(string Name, object Value)> parameters) => reached.Add(eventName);

    public void Dispose()
    {
        // Unregisters first, so that nothing logged while the game shuts down reaches this object.
        AnalyticsController.Service = null;
        Game.Dispose();
    }

    public void Restart()
    {
        Game.Run(0.5);
        // Without this, HasReached would find the reports of the broken-off run, and the second
        // Learn would pass its steps without playing them.
        reached.Clear();
        Game.Restart(isNewcomer: true);
    }

    /// <summary>Takes one step after the other, each up to its report.</summary>
    public void Learn(int lastStep = 9)
    {
        for (var step = 2; step <= lastStep; step++)
        {
            // Steps 2 to 4 are each introduced by a dialog that must be closed before the keys are
            // used.
            if (step <= 4) Listen();
            switch (step)
            {
                case 2 or 5: Hold(Key.D, step); break;
                case 3:
                    WalkTo(17.2f);
                    Repeat(Key.J, step);
                    break;
                case 4: Repeat(Key.L, step); break;
                case 6: Repeat(Key.J, step); break;
                case 7:
                    Game.Run(1.5);
                    Game.Tap(Key.K);
                    Hold(Key.D, step);
                    break;
                case 8 or 9:
                    WalkTo(step == 8 ? 51 : 64.5f);
                    // D stays down while Space is tapped, so the hunter jumps forward. Repeat
                    // releases it at its end.
                    DeviceFeed.Press(Key.D);
                    Repeat(Key.Space, step);
                    break;
            }
        }
    }

    static PlayerController Player => PlayerController.Instance!;

    public void GoToLesson()
    {
        // Somebody speaks at home first, and the talk must be over before the button is tapped.
        Listen();
        Game.Tap("HomeController/View/Stage/Play");
        Assert.True(Game.RunUntil(static () => BattleLesson.Instance != null, 20), "the lesson does not begin");
    }

    /// <summary>Turns all pages of what somebody says.</summary>
    public void Listen()
    {
        Assert.True(Game.RunUntil(static () => DialogBox.Instance is { Object.IsActive: true }, 6), "nobody speaks");
        // Each turn presses Enter and waits 0.7 seconds for the page. Thirty pages are the limit,
        // so a dialog that does not close ends in the assertion below and not in an endless loop.
        for (var page = 0; page < 30 && DialogBox.Instance != null; page++)
        {
            Game.Tap(Key.Enter);
            Game.Run(0.7);
        }
        Assert.Null(DialogBox.Instance);
        Game.Run(0.5);
    }

    /// <summary>
    /// The number has two digits: step 2 is looked up as "Tut_1_Step_02".
    /// </summary>
    bool HasReached(int step) => reached.Contains($"Tut_1_Step_{step:00}");

    public void Hold(Key key, int until)
    {
        DeviceFeed.Press(key);
        var isDone = Game.RunUntil(() => HasReached(until), 15);
        // Released before the assertion, so the key is up even when the step did not come.
        DeviceFeed.Release(key);
        Assert.True(isDone, $"step {until} does not come; the hunter stands at {Player.Position}");
    }

    void Repeat(Key key, int until, double every = 0.25)
    {
        // The report is checked before each tap, so no further tap follows once the step is
        // reached. The 15 seconds are counted on the game's clock.
        for (var end = Clock.Now + 15; Clock.Now < end && !HasReached(until); Game.Run(every)) Game.Tap(key);
        DeviceFeed.Release(Key.D);
        Assert.True(HasReached(until), $"step {until} does not come; the hunter stands at {Player.Position}");
    }

    /// <summary>
    /// Walks to the right alone, so x must lie ahead. The short run after the release lets the
    /// hunter come to rest before the next key.
    /// </summary>
    void WalkTo(float x)
    {
        DeviceFeed.Press(Key.D);
        var isThere = Game.RunUntil(() => Player.Position.X >= x, 10);
        DeviceFeed.Release(Key.D);
        Game.Run(0.2);
        Assert.True(isThere, $"stuck at {Player.Position}");
    }

    /// <summary>Runs at whoever is next and strikes.</summary>
    public void Fight()
    {
        for (var end = Clock.Now + 60; Clock.Now < end && !HasReached(10); )
        {
            // Takes the first living enemy in the order of the world's objects, which need not be
            // the nearest. It is searched anew in each turn, because enemies die and appear.
            var enemy = Engine.World.Current.Roots.SelectMany(static r => r.AllBelow<EnemyController>()).FirstOrDefault(static e => !e.isDead);
            // With no enemy in sight, a pretended distance of 10 sends the hunter to the right.
            var way = enemy is null ? 10 : enemy.Position.X - Player.Position.X;
            if (Math.Abs(way) > 2)
            {
                var key = way > 0 ? Key.D : Key.A;
                DeviceFeed.Press(key);
                // Walks in short stretches of 0.1 seconds, so the direction is soon corrected when
                // the enemy moves past.
                Game.Run(0.1);
                DeviceFeed.Release(key);
            }
            else Game.Tap(Key.J);
        }
        Assert.True(HasReached(10), $"the fight does not end; the hunter stands at {Player.Position}");
    }
}
