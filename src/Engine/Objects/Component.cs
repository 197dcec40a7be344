using System.Numerics;
using Engine.Time;

namespace Engine.Objects;

/// <summary>
/// Data and behaviour of an object; templates set the data. Override the hooks you need. To be called every frame or
/// step, implement <see cref="IFrame"/> or one of the interfaces beside it.
/// </summary>
public abstract class Component : Thing
{
    bool isOn = true;
    List<RunningRoutine>? routines;
    CancellationTokenSource? lifespan;

    /// <summary>The object that has this component. Set from the first hook to the last.</summary>
    public GameObject Object { get; internal set; } = null!;

    /// <summary>Switches the component on or off, independently of its object.</summary>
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

    /// <summary>True while the component, its object and all ancestors are switched on.</summary>
    public bool IsActive => isOn && Object is { IsActive: true };

    internal bool IsCreated { get; set; }
    internal bool IsEnabled { get; set; }
    internal bool IsStarted { get; set; }

    // Hooks

    /// <summary>
    /// Runs when the component is added, before a template sets its fields, even if the object is hidden. For engine
    /// components that others use while hidden.
    /// </summary>
    internal virtual void OnAdded() { }

    /// <summary>Runs once, inside the call that first makes the component active.</summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Runs each time the component becomes active, inside the call that activates it.</summary>
    protected internal virtual void OnEnabled() { }

    /// <summary>Runs once, before the component's first active step or frame; never inside the call that shows the object.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>Runs each time the component stops being active, and before it is destroyed.</summary>
    protected internal virtual void OnDisabled() { }

    /// <summary>Runs once, at the end of the frame in which <see cref="Thing.Destroy"/> was called.</summary>
    protected internal virtual void OnDestroyed() { }

    /// <summary>Runs on every component, hidden ones included, after a scene was activated.</summary>
    protected internal virtual void OnSceneLoaded(int index) { }

    /// <summary>Runs when the program goes to the background (true) or comes back (false).</summary>
    protected internal virtual void OnPaused(bool paused) { }

    /// <summary>Runs when the window gets (true) or loses (false) the keyboard focus.</summary>
    protected internal virtual void OnFocus(bool focused) { }

    // Finding other components

    public T? Get<T>() where T : class => Object.Get<T>();
    public T? Owner<T>() where T : class => Object.Owner<T>();
    public T? Below<T>() where T : class => Object.Below<T>();
    public List<T> AllBelow<T>(bool includeHidden = false) where T : class => Object.AllBelow<T>(includeHidden);

    [NotAuthored] public Vector2 Position { get => Object.Position; set => Object.Position = value; }

    // Routines and delayed calls

    /// <summary>
    /// Starts a routine and runs it up to its first wait. Hiding the object ends the routine for good. On an inactive
    /// object nothing starts, and the returned routine's IsRunning is false.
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

    /// <summary>For steps that are stored and run repeatedly, without new allocations.</summary>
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
    /// Calls a method after some seconds of game time, then every <paramref name="every"/> seconds if given. Also fires
    /// while the object is hidden.
    /// </summary>
    public void CallLater(Action operation, float seconds, float every = 0) =>
        World.Current.DelayedCalls.Add(this, operation, seconds, every);

    /// <summary>Cancels all delayed calls of that method.</summary>
    public void CancelCall(Action operation) => World.Current.DelayedCalls.Cancel(this, operation);

    public void CancelAllCalls() => World.Current.DelayedCalls.CancelAll(this);

    public bool HasCall(Action operation) => World.Current.DelayedCalls.Has(this, operation);

    /// <summary>Cancelled when the component is destroyed: pass it to tasks that must stop then.</summary>
    public CancellationToken Lifespan => (lifespan ??= new CancellationTokenSource()).Token;

    internal void EndLifespan() => lifespan?.Cancel();

    public override string ToString() => $"{GetType().Name} on \"{Object?.Name}\"";
}
