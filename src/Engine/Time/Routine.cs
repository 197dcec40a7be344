using Engine.Objects;

namespace Engine.Time;

/// <summary>An operation of a component that runs in sections with waits between them.</summary>
public sealed class Routine
{
    readonly Component owner;
    readonly IEnumerator<Wait> steps;
    Wait wait;
    double due;
    long sleepsSince;
    bool isRunningSection;

    internal Routine(Component owner, IEnumerator<Wait> steps, string? name) =>
        (this.owner, this.steps, Name) = (owner, steps, name);

    public string? Name { get; }
    public bool IsRunning { get; private set; }

    /// <summary>Ends it where it waits. Stopping twice does nothing.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        owner.Ended(this);
        if (!isRunningSection) steps.Dispose();
    }

    internal bool WaitsForStep => wait.What == Wait.Kind.Step;

    internal void Begin()
    {
        IsRunning = true;
        RunSection();
    }

    internal void Continue()
    {
        if (IsRunning && (WaitsForStep || Clock.Frames > sleepsSince) && IsDue()) RunSection();
    }

    bool IsDue()
    {
        switch (wait.What)
        {
            case Wait.Kind.Seconds: return Clock.Now >= due;
            case Wait.Kind.RealSeconds: return Clock.RealNow >= due;
            case Wait.Kind.Routine: return !((Routine)wait.On!).IsRunning;
            case Wait.Kind.Until:
                try { return ((Func<bool>)wait.On!)(); }
                catch (Exception error) { Fail(error); return false; }
            default: return true;
        }
    }

    void RunSection()
    {
        isRunningSection = true;
        try
        {
            var goesOn = steps.MoveNext();
            isRunningSection = false;
            if (!IsRunning) steps.Dispose();
            else if (goesOn) Sleep(steps.Current);
            else Stop();
        }
        catch (Exception error)
        {
            isRunningSection = false;
            Fail(error);
        }
    }

    void Sleep(Wait next)
    {
        wait = next;
        sleepsSince = Clock.Frames;
        due = next.What switch
        {
            Wait.Kind.Seconds => Clock.Now + next.Amount - 1e-6, // sums of 1/60 fall a hair short of round numbers
            Wait.Kind.RealSeconds => Clock.RealNow + next.Amount,
            _ => 0,
        };
    }

    void Fail(Exception error)
    {
        Log.Error(error, $"routine {Name} of {owner}");
        Stop();
    }
}

/// <summary>All running routines of a world.</summary>
sealed class RoutineList
{
    readonly List<Routine> running = [];

    public void Start(Routine routine)
    {
        routine.Begin();
        if (routine.IsRunning) running.Add(routine);
    }

    /// <summary>Wakes those that wait for a step, or else all others. Who starts meanwhile waits for the next time.</summary>
    public void Run(bool step)
    {
        var end = running.Count;
        for (var i = 0; i < end; i++)
            if (running[i].WaitsForStep == step) running[i].Continue();
        running.RemoveAll(static routine => !routine.IsRunning);
    }
}
