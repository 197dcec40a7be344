using Engine.Objects;

namespace Engine.Time;

/// <summary>A handle to a started routine. Stopping one that has already ended does nothing.</summary>
public readonly struct Routine
{
    readonly RunningRoutine? run;
    readonly long number;

    internal Routine(RunningRoutine run) => (this.run, number) = (run, run.Number);

    public bool IsRunning => run is { IsRunning: true } && run.Number == number;

    /// <summary>Ends the routine at its current wait; if it stops itself, at its next.</summary>
    public void Stop()
    {
        if (IsRunning) run!.Stop();
    }
}

/// <summary>
/// A component's method that runs in sections with waits between them. Pooled: the same object serves one routine after
/// another.
/// </summary>
sealed class RunningRoutine
{
    Component owner = null!;
    IEnumerator<Wait> steps = null!;
    Wait wait;
    double due;
    long sleepsSince;
    bool isRunningSection;

    /// <summary>Changes with each reuse, so that a handle to an earlier routine has no effect.</summary>
    public long Number { get; private set; }
    public string? Name { get; private set; }
    public bool IsRunning { get; private set; }

    public void Begin(Component owner, IEnumerator<Wait> steps, string? name)
    {
        (this.owner, this.steps, Name) = (owner, steps, name);
        (wait, IsRunning) = (default, true);
        Number++;
    }

    public void Clear() => (owner, steps, wait) = (null!, null!, default);

    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        owner.Ended(this);
        if (!isRunningSection) steps.Dispose();
    }

    public bool WaitsForStep => wait.What == Wait.Kind.Step;

    public void Continue()
    {
        if (!IsRunning || !WaitsForStep && Clock.Frames <= sleepsSince) return;
        if (IsDue() && IsRunning) RunSection();   // its own condition may have stopped it
    }

    bool IsDue()
    {
        switch (wait.What)
        {
            case Wait.Kind.Seconds: return Clock.Now >= due;
            case Wait.Kind.RealSeconds: return Clock.RealNow >= due;
            case Wait.Kind.Until:
                try { return wait.Condition!(); }
                catch (Exception error) { Fail(error); return false; }
            default: return true;
        }
    }

    public void RunSection()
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
            Wait.Kind.Seconds => Clock.Now + next.Amount - 1e-6, // sums of 1/60 end up slightly below round numbers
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

sealed class RoutineList
{
    readonly List<RunningRoutine> running = [];
    readonly Stack<RunningRoutine> spare = new();

    /// <summary>Prepares a pooled routine. <see cref="Start"/> runs its first section.</summary>
    public RunningRoutine Take(Component owner, IEnumerator<Wait> steps, string? name)
    {
        if (!spare.TryPop(out var routine)) routine = new RunningRoutine();
        routine.Begin(owner, steps, name);
        return routine;
    }

    public void Start(RunningRoutine routine)
    {
        routine.RunSection();
        if (routine.IsRunning) running.Add(routine);
        else PutBack(routine);
    }

    /// <summary>Continues routines that wait for a physics step, or else all others. New ones wait for the next call.</summary>
    public void Run(bool step)
    {
        var end = running.Count;
        for (var i = 0; i < end; i++)
            if (running[i].WaitsForStep == step) running[i].Continue();

        var kept = 0;
        for (var i = 0; i < running.Count; i++)
            if (running[i].IsRunning) running[kept++] = running[i];
            else PutBack(running[i]);
        running.RemoveRange(kept, running.Count - kept);
    }

    void PutBack(RunningRoutine routine)
    {
        routine.Clear();
        spare.Push(routine);
    }
}
