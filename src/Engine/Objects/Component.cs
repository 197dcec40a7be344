using System.Numerics;
using Engine.Time;

namespace Engine.Objects;

/// <summary>
/// A part of an object: data that templates fill, and behaviour. Override the hooks you need; for regular calls
/// see <see cref="IFrame"/> and its sisters.
/// </summary>
public abstract class Component : Thing
{
    bool isOn = true;
    List<RunningRoutine>? routines;
    CancellationTokenSource? lifespan;

    /// <summary>The object that it belongs to, from its first hook until after its last.</summary>
    public GameObject Object { get; internal set; } = null!;

    /// <summary>The component's own switch, apart from its object.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            isOn = value;
            if (Object is { IsActive: true }) Lifetime.Refresh(this);
        }
    }

    /// <summary>It and its object with all ancestors are switched on.</summary>
    public bool IsActive => isOn && Object is { IsActive: true };

    internal bool IsCreated { get; set; }
    internal bool IsEnabled { get; set; }
    internal bool IsStarted { get; set; }

    // Hooks

    /// <summary>Inside the call that adds it to its object, before a template sets its fields. For engine parts that others rely on while hidden.</summary>
    internal virtual void OnAdded() { }

    /// <summary>Once, inside the call that first makes the object active.</summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Each time it becomes active, inside the call that does it.</summary>
    protected internal virtual void OnEnabled() { }

    /// <summary>Once, before the first step or frame in which it is active; never inside the call that shows the object.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>Each time it stops being active, and before it is destroyed.</summary>
    protected internal virtual void OnDisabled() { }

    /// <summary>Once, at the end of the frame in which it was destroyed.</summary>
    protected internal virtual void OnDestroyed() { }

    /// <summary>After a scene was activated, on every live component.</summary>
    protected internal virtual void OnSceneLoaded(int index) { }

    /// <summary>The program was sent to the background (true) or came back (false).</summary>
    protected internal virtual void OnPaused(bool paused) { }

    /// <summary>The window got (true) or lost (false) the keyboard.</summary>
    protected internal virtual void OnFocus(bool focused) { }

    // Neighbours

    public T? Get<T>() where T : class => Object.Get<T>();
    public T? Owner<T>() where T : class => Object.Owner<T>();
    public T? Below<T>() where T : class => Object.Below<T>();
    public List<T> AllBelow<T>(bool includeHidden = false) where T : class => Object.AllBelow<T>(includeHidden);

    [NotAuthored] public Vector2 Position { get => Object.Position; set => Object.Position = value; }

    // Routines and delayed calls

    /// <summary>
    /// Runs a routine on this component; its first section runs at once. Hiding the object stops it for good.
    /// On an inactive object nothing runs and the answer's IsRunning is false.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> steps, string? name = null)
    {
        if (Object is not { IsActive: true }) return default;
        var run = World.Current.Routines.Take(this, steps, name);
        var routine = new Routine(run);
        (routines ??= []).Add(run);
        World.Current.Routines.Start(run);
        return routine;
    }

    /// <summary>For steps that are kept and run again and again: nothing is allocated.</summary>
    public Routine StartRoutine(IEnumerable<Wait> steps, string? name = null) => StartRoutine(steps.GetEnumerator(), name);

    public void StopRoutines(string name)
    {
        for (var i = (routines?.Count ?? 0) - 1; i >= 0; i--)
            if (i < routines!.Count && routines[i].Name == name) routines[i].Stop();
    }

    public void StopAllRoutines()
    {
        for (var i = (routines?.Count ?? 0) - 1; i >= 0; i--)
            if (i < routines!.Count) routines[i].Stop();
    }

    internal void Ended(RunningRoutine routine) => routines?.Remove(routine);

    /// <summary>
    /// Calls an operation after some seconds of game time, then every <paramref name="every"/> seconds if given.
    /// It fires even while the object is hidden.
    /// </summary>
    public void CallLater(Action operation, float seconds, float every = 0) =>
        World.Current.DelayedCalls.Add(this, operation, seconds, every);

    /// <summary>Drops the delayed calls of one operation; others stay.</summary>
    public void CancelCall(Action operation) => World.Current.DelayedCalls.Cancel(this, operation);

    public void CancelAllCalls() => World.Current.DelayedCalls.CancelAll(this);

    public bool HasCall(Action operation) => World.Current.DelayedCalls.Has(this, operation);

    /// <summary>Fires when the component is destroyed: for tasks that must stop then.</summary>
    public CancellationToken Lifespan => (lifespan ??= new CancellationTokenSource()).Token;

    internal void EndLifespan() => lifespan?.Cancel();

    public override string ToString() => $"{GetType().Name} on \"{Object?.Name}\"";
}
