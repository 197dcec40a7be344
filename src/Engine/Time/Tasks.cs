using System.Runtime.CompilerServices;

namespace Engine.Time;

/// <summary>
/// Waits for async operations of the game: `await Tasks.Delay(500)`. They belong to nobody and outlive objects and
/// scenes; pass a token to end one early. The code after a wait runs directly when the wait ends, on the game's thread.
/// </summary>
public static class Tasks
{
    public static TaskWait NextFrame(CancellationToken token = default) => Frames(1, token);
    public static TaskWait Frames(int frames, CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.Frame, Clock.Frames + Math.Max(1, frames), null, token);

    public static TaskWait NextStep(CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.Step, 0, null, token);

    /// <summary>Game time: stands still while the game does.</summary>
    public static TaskWait Delay(int milliseconds, CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.GameTime, Clock.Now + milliseconds / 1000.0 - 1e-6, null, token);

    public static TaskWait RealDelay(int milliseconds, CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.RealTime, Clock.RealNow + milliseconds / 1000.0, null, token);

    /// <summary>Tested once per frame, for as long as it takes.</summary>
    public static TaskWait Until(Func<bool> condition, CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.Condition, 0, condition, token);

    /// <summary>Lets a task run on its own: an error is logged, a cancelled task ends silently.</summary>
    public static async void Forget(this Task task, [CallerMemberName] string caller = "")
    {
        try { await task; }
        catch (OperationCanceledException) { }
        catch (Exception error) { Log.Error(error, $"task started by {caller}"); }
    }
}

/// <summary>One wait of an async operation. Await it once, at once.</summary>
public sealed class TaskWait : INotifyCompletion
{
    internal enum Kind : byte { Frame, Step, GameTime, RealTime, Condition }

    static readonly Stack<TaskWait> spare = new();

    Kind kind;
    double due;
    long waitsSince;
    Func<bool>? condition;
    CancellationToken token;
    Action? next;
    Exception? failure;

    internal static TaskWait Take(Kind kind, double due, Func<bool>? condition, CancellationToken token)
    {
        var wait = spare.Count > 0 ? spare.Pop() : new TaskWait();
        (wait.kind, wait.due, wait.condition, wait.token) = (kind, due, condition, token);
        return wait;
    }

    public TaskWait GetAwaiter() => this;
    public bool IsCompleted => false;

    public void OnCompleted(Action continuation)
    {
        next = continuation;
        waitsSince = Clock.Frames;
        World.Current.Tasks.Add(this);
    }

    public void GetResult()
    {
        var (cancelled, error) = (token, failure);
        (condition, next, failure, token) = (null, null, null, default);
        spare.Push(this);
        if (error != null) throw error;
        cancelled.ThrowIfCancellationRequested();
    }

    internal bool WaitsForStep => kind == Kind.Step;

    internal bool IsDue()
    {
        if (token.IsCancellationRequested) return true;
        if (kind != Kind.Step && Clock.Frames <= waitsSince) return false;
        switch (kind)
        {
            case Kind.Frame: return Clock.Frames >= due;
            case Kind.GameTime: return Clock.Now >= due;
            case Kind.RealTime: return Clock.RealNow >= due;
            case Kind.Condition:
                try { return condition!(); }
                catch (Exception error) { failure = error; return true; }
            default: return true;
        }
    }

    internal void Continue() => next!();
}

/// <summary>All open waits of a world's async operations, and what other threads hand over to the game's thread.</summary>
sealed class TaskList : SynchronizationContext
{
    readonly List<TaskWait> waits = [];
    readonly System.Collections.Concurrent.ConcurrentQueue<(SendOrPostCallback Call, object? State)> handedOver = new();

    public void Add(TaskWait wait) => waits.Add(wait);

    public void Run(bool step)
    {
        var end = waits.Count;
        var kept = 0;
        for (var i = 0; i < waits.Count; i++)
        {
            var wait = waits[i];
            if (i < end && wait.WaitsForStep == step && wait.IsDue()) wait.Continue();
            else waits[kept++] = wait;
        }
        waits.RemoveRange(kept, waits.Count - kept);
    }

    /// <summary>Runs what ended elsewhere: file work, web replies, loads.</summary>
    public void RunHandedOver()
    {
        for (var left = handedOver.Count; left > 0 && handedOver.TryDequeue(out var item); left--)
            try { item.Call(item.State); }
            catch (Exception error) { Log.Error(error, "task"); }
    }

    public override void Post(SendOrPostCallback call, object? state) => handedOver.Enqueue((call, state));
    public override SynchronizationContext CreateCopy() => this;
}
