using System.Runtime.CompilerServices;

namespace Engine.Time;

/// <summary>
/// Waits for the game's async methods: `await Tasks.Delay(500)`. They outlive objects and scenes; pass a token to
/// cancel one. The code after a wait runs on the game's thread as soon as the wait ends.
/// </summary>
public static class Tasks
{
    public static TaskWait NextFrame(CancellationToken token = default) => Frames(1, token);
    public static TaskWait Frames(int frames, CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.Frame, Clock.Frames + Math.Max(1, frames), null, token);

    public static TaskWait NextStep(CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.Step, 0, null, token);

    /// <summary>Waits in game time, which stops while the game is paused.</summary>
    public static TaskWait Delay(int milliseconds, CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.GameTime, Clock.Now + milliseconds / 1000.0 - 1e-6, null, token);

    public static TaskWait RealDelay(int milliseconds, CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.RealTime, Clock.RealNow + milliseconds / 1000.0, null, token);

    /// <summary>Waits until the condition is true. Tests it once per frame, without a time limit.</summary>
    public static TaskWait Until(Func<bool> condition, CancellationToken token = default) =>
        TaskWait.Take(TaskWait.Kind.Condition, 0, condition, token);

    /// <summary>Runs a task without awaiting it. Exceptions are logged, cancellation is not.</summary>
    public static async void Forget(this Task task, [CallerMemberName] string caller = "")
    {
        try { await task; }
        catch (OperationCanceledException) { }
        catch (Exception error) { Log.Error(error, $"task started by {caller}"); }
    }
}

/// <summary>A wait of an async method. Pooled: await it immediately and only once.</summary>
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

/// <summary>All pending waits of a world's async methods, and the calls that other threads post to the game's thread.</summary>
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

    /// <summary>Runs calls that other threads have posted after file work, web replies and loads.</summary>
    public void RunHandedOver()
    {
        for (var left = handedOver.Count; left > 0 && handedOver.TryDequeue(out var item); left--)
            try { item.Call(item.State); }
            catch (Exception error) { Log.Error(error, "task"); }
    }

    public override void Post(SendOrPostCallback call, object? state) => handedOver.Enqueue((call, state));
    public override SynchronizationContext CreateCopy() => this;
}
