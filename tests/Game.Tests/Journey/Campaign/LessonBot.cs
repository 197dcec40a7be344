/*
 * Plays the lesson as a player would, through DeviceControls, and learns from analytics events how
 * far it has come. The constructor installs the bot as the analytics service, and each logged
 * event name goes into a list that HasReached searches. CompleteSteps picks the action for each
 * step and repeats or holds it until the event of that step arrives. Waiting is bounded, and a
 * step that does not come fails with the hunter's position. GoToLesson must come before the other
 * moves, since they need a hunter on the field.
 */
using Engine.Input;
using Engine.Time;
using Game.Core.Services;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Campaign.Lessons;
using Game.Shell;
using Game.Shell.Popups;

namespace Game.Tests.Journey.Campaign;

/// <summary>Plays the first lesson with one device. Follows its progress through the game's analytics events.</summary>
sealed class LessonBot : IAnalytics, IDisposable
{
    readonly List<string> reached = [];
    readonly DeviceControls controls;

    public LessonBot(Device device)
    {
        AnalyticsController.Service = this;
        controls = new DeviceControls(device, Game);
    }

    /// <summary>
    /// The initializer runs before the constructor's body, so the game already exists when the
    /// controls are built with it.
    /// </summary>
    public PlayedGame Game { get; } = new(isNewcomer: true);

    void IAnalytics.Log(string eventName, ReadOnlySpan<(string Name, object Value)> parameters) => reached.Add(eventName);

    public void Dispose() => Game.Dispose();

    public void Restart()
    {
        Game.Run(0.5);
        // Events of the first run would otherwise make HasReached true at once in the second.
        reached.Clear();
        Game.Restart(isNewcomer: true);
    }

    /// <summary>Completes one step of the lesson after the other.</summary>
    /// <param name="runsAhead">Whether to run to the wall before the hunters swap.</param>
    public void CompleteSteps(int lastStep = 9, int firstStep = 2, bool runsAhead = false)
    {
        for (var step = firstStep; step <= lastStep; step++)
        {
            // Steps 2 to 4 each begin with a dialogue that has to be read before the hunter can
            // act.
            if (step <= 4) ReadDialogue();
            switch (step)
            {
                case 2 or 5: Hold(ControlAction.MoveRight, step); break;
                case 3:
                    WalkTo(17.2f);
                    Repeat(ControlAction.Attack, step);
                    break;
                case 4:
                    if (runsAhead) WalkTo(32.5f);
                    Repeat(ControlAction.Switch, step);
                    break;
                case 6: Repeat(ControlAction.Attack, step); break;
                case 7:
                    // The direction stays pressed during the dashes, so that they carry the hunter
                    // on through the fire. Repeat releases it at the end.
                    controls.Press(ControlAction.MoveRight);
                    Game.Run(4);
                    Assert.InRange(Player.Position.X, 31, 37);   // the fire stops the hunter
                    Repeat(ControlAction.Dash, step);
                    break;
                case 8 or 9:
                    WalkTo(step == 8 ? 51 : 64.5f);
                    // Jumps need the direction held as well. Walking to 51 or 64.5 first makes
                    // them start at the right place.
                    controls.Press(ControlAction.MoveRight);
                    Repeat(ControlAction.Jump, step);
                    break;
            }
        }
    }

    static PlayerController Player => PlayerController.Instance!;

    public void GoToLesson()
    {
        ReadDialogue();
        controls.Choose("HomeController/View/Stage/Play");
        Assert.True(Game.RunUntil(static () => BattleLesson.Instance != null, 20), "the lesson does not begin");
    }

    /// <summary>Reads a dialogue to its end.</summary>
    public void ReadDialogue()
    {
        Assert.True(Game.RunUntil(static () => DialogBox.Instance is { Object.IsActive: true }, 6), "no dialogue opens");
        // The box is gone after its last page. The limit of 30 pages turns a dialogue that does
        // not end into a failed assertion instead of an endless loop.
        for (var page = 0; page < 30 && DialogBox.Instance != null; page++)
        {
            controls.Choose("DialogBox(Clone)/Sheet");
            Game.Run(0.7);
        }
        Assert.Null(DialogBox.Instance);
        Game.Run(0.5);
    }

    /// <summary>
    /// The number has two digits in the event name, so step 5 is looked up as Tut_1_Step_05.
    /// </summary>
    bool HasReached(int step) => reached.Contains($"Tut_1_Step_{step:00}");

    public void Hold(ControlAction control, int until)
    {
        controls.Press(control);
        var isDone = Game.RunUntil(() => HasReached(until), 15);
        // The control is released before the assertion, so it does not stay down for the next
        // step.
        controls.Release(control);
        Assert.True(isDone, $"step {until} is not reached; the hunter stands at {Player.Position}");
    }

    void Repeat(ControlAction control, int until, double every = 0.25)
    {
        for (var end = Clock.Now + 15; Clock.Now < end && !HasReached(until); Game.Run(every)) controls.Tap(control);
        // Steps 7 to 9 enter with this direction pressed. For the other steps the release changes
        // nothing they rely on.
        controls.Release(ControlAction.MoveRight);
        Assert.True(HasReached(until), $"step {until} is not reached; the hunter stands at {Player.Position}");
    }

    void WalkTo(float x)
    {
        controls.Press(ControlAction.MoveRight);
        var isThere = Game.RunUntil(() => Player.Position.X >= x, 10);
        controls.Release(ControlAction.MoveRight);
        Game.Run(0.2);
        Assert.True(isThere, $"stuck at {Player.Position}");
    }

    /// <summary>Runs to an enemy and attacks. Runs past it first if it is behind the hunter.</summary>
    public void Fight()
    {
        for (var end = Clock.Now + 60; Clock.Now < end && !HasReached(10);)
        {
            var enemy = PlayedGame.All<EnemyController>().Find(static one => !one.isDead);
            // Without a living enemy the distance counts as 10, so the hunter walks right until
            // the next one appears.
            var distance = enemy is null ? 10 : enemy.Position.X - Player.Position.X;
            if (Math.Abs(distance) > 2) Walk(distance);
            else if (distance * Player.GetFacing() < 0) Walk(Player.GetFacing());
            else controls.Tap(ControlAction.Attack);
        }
        Assert.True(HasReached(10), $"the fight does not end; the hunter stands at {Player.Position}");
    }

    void Walk(float distance)
    {
        var control = distance > 0 ? ControlAction.MoveRight : ControlAction.MoveLeft;
        controls.Press(control);
        // Short steps of 0.1 seconds let Fight look at the enemy's place again before each one.
        Game.Run(0.1);
        controls.Release(control);
    }
}
