/*
 * Plays the tutorial by pressing a device's controls and takes the game's own analytics events as
 * proof of progress. The constructor registers the object as the analytics service, so event names
 * collect in a list that HasReached searches for a step's name. GoToLesson leaves the home screen,
 * Learn plays steps 2 to 9 and Fight goes on until step 10 is reported. Waits are limited in time
 * and end in an assertion, so a stuck lesson fails instead of hanging.
 */
using Engine.Input;
using Engine.Time;
using Game.Core.Services;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies;
using Game.Journey.Campaign.Lessons;
using Game.Shell;
using Game.Shell.Popups;

namespace Game.Tests.Journey.Campaign;

/// <summary>Plays the first lesson with one device. What the game reports tells how far it has come.</summary>
sealed class Newcomer : IAnalytics, IDisposable
{
    /// <summary>
    /// Names stay here until Restart clears them, so a step once reported counts as reached from
    /// then on, also if its report came early.
    /// </summary>
    readonly List<string> reached = [];
    readonly Hands hands;

    public Newcomer(Device device)
    {
        // The property initializer has already built the game at this point, since initializers
        // run before the constructor's body.
        AnalyticsController.Service = this;
        hands = new Hands(device, Game);
    }

    public PlayedGame Game { get; } = new(isNewcomer: true);

    void IAnalytics.Log(string eventName, ReadOnlySpan<(string Name, object Value)> parameters) => reached.Add(eventName);

    public void Dispose() => Game.Dispose();

    public void Restart()
    {
        Game.Run(0.5);
        // Must come before the restart: old names would make the repeated steps look done at once,
        // and names logged by the restart itself have to stay.
        reached.Clear();
        Game.Restart(isNewcomer: true);
    }

    /// <summary>Takes one step after the other, each up to its report.</summary>
    /// <param name="runsAhead">Stands at the wall before the hunters swap.</param>
    public void Learn(int lastStep = 9, int firstStep = 2, bool runsAhead = false)
    {
        for (var step = firstStep; step <= lastStep; step++)
        {
            // Steps 2 to 4 begin with somebody speaking. Listen fails when no dialog opens, so it
            // must not be called for later steps.
            if (step <= 4) Listen();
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
                    // The direction stays pressed through the four seconds and the dashes that
                    // follow; Repeat releases it.
                    hands.Press(ControlAction.MoveRight);
                    Game.Run(4);
                    Assert.InRange(Player.Position.X, 31, 37);   // nobody walks through the fire
                    Repeat(ControlAction.Dash, step);
                    break;
                case 8 or 9:
                    WalkTo(step == 8 ? 51 : 64.5f);
                    // WalkTo has let go of the direction, so it is pressed again to carry the
                    // jumps forward.
                    hands.Press(ControlAction.MoveRight);
                    Repeat(ControlAction.Jump, step);
                    break;
            }
        }
    }

    static PlayerController Player => PlayerController.Instance!;

    public void GoToLesson()
    {
        Listen();
        hands.Choose("HomeController/View/Stage/Play");
        Assert.True(Game.RunUntil(static () => BattleLesson.Instance != null, 20), "the lesson does not begin");
    }

    /// <summary>Turns all pages of what somebody says.</summary>
    public void Listen()
    {
        Assert.True(Game.RunUntil(static () => DialogBox.Instance is { Object.IsActive: true }, 6), "nobody speaks");
        // Thirty pages of 0.7 seconds are the limit. A dialog that is still there afterwards fails
        // the assertion below.
        for (var page = 0; page < 30 && DialogBox.Instance != null; page++)
        {
            hands.Choose("DialogBox(Clone)/Sheet");
            Game.Run(0.7);
        }
        Assert.Null(DialogBox.Instance);
        Game.Run(0.5);
    }

    /// <summary>
    /// Two digits are part of the name: step 2 is looked up as Tut_1_Step_02, step 10 as
    /// Tut_1_Step_10.
    /// </summary>
    bool HasReached(int step) => reached.Contains($"Tut_1_Step_{step:00}");

    public void Hold(ControlAction control, int until)
    {
        hands.Press(control);
        var isDone = Game.RunUntil(() => HasReached(until), 15);
        hands.Release(control);
        Assert.True(isDone, $"step {until} does not come; the hunter stands at {Player.Position}");
    }

    void Repeat(ControlAction control, int until, double every = 0.25)
    {
        for (var end = Clock.Now + 15; Clock.Now < end && !HasReached(until); Game.Run(every)) hands.Tap(control);
        // Steps 7 to 9 come here with this direction held, whichever control they repeat.
        hands.Release(ControlAction.MoveRight);
        Assert.True(HasReached(until), $"step {until} does not come; the hunter stands at {Player.Position}");
    }

    void WalkTo(float x)
    {
        hands.Press(ControlAction.MoveRight);
        var isThere = Game.RunUntil(() => Player.Position.X >= x, 10);
        hands.Release(ControlAction.MoveRight);
        Game.Run(0.2);
        Assert.True(isThere, $"stuck at {Player.Position}");
    }

    /// <summary>Runs at whoever is next and strikes; somebody at the hunter's back is left behind first.</summary>
    public void Fight()
    {
        for (var end = Clock.Now + 60; Clock.Now < end && !HasReached(10);)
        {
            var enemy = PlayedGame.All<EnemyController>().Find(static one => !one.isDead);
            // The sign gives the side, positive for right. Without a living enemy the hunter walks
            // right, as if one stood 10 away.
            var way = enemy is null ? 10 : enemy.Position.X - Player.Position.X;
            if (Math.Abs(way) > 2) Walk(way);
            else if (way * Player.GetFacing() < 0) Walk(Player.GetFacing());
            else hands.Tap(ControlAction.Attack);
        }
        Assert.True(HasReached(10), $"the fight does not end; the hunter stands at {Player.Position}");
    }

    void Walk(float way)
    {
        var control = way > 0 ? ControlAction.MoveRight : ControlAction.MoveLeft;
        hands.Press(control);
        Game.Run(0.1);
        hands.Release(control);
    }
}
