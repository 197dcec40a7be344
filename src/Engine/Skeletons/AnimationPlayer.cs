namespace Engine.Skeletons;

/// <summary>
/// Plays animations one after another and raises their events. Handlers may play other animations; the replaced one
/// then raises only Ended.
/// </summary>
public sealed class AnimationPlayer
{
    const float Tolerance = 1e-4f;   // sums of 1/60 s miss an event by less than this

    // Limits for matching the walking speed. Beyond them, sliding feet look better than legs in slow motion or in a
    // blur.
    const float SlowestPace = 0.5f;
    const float FastestPace = 2;

    readonly SkeletonData data;
    readonly List<AnimationEntry> queue = [];

    // Finished entries are reused, but only after the next advance, since callers may still read them until then.
    const int MostSpare = 8;
    readonly Stack<AnimationEntry> over = new(), spare = new();

    internal AnimationPlayer(SkeletonData data) => this.data = data;

    public AnimationEntry? Current { get; private set; }

    /// <summary>
    /// The figure's speed over the ground, in world units per second. Walking animations match it and ignore their time
    /// scale, so that feet do not slide. 0: unknown, or standing.
    /// </summary>
    public float WalkingSpeed { get; set; }

    // Raised for every entry, in addition to the entry's own events.
    public event Action<AnimationEntry>? Started;
    public event Action<AnimationEntry, AnimationEvent>? Event;
    public event Action<AnimationEntry>? Completed;
    public event Action<AnimationEntry>? Ended;

    /// <summary>Updates the skeleton to the exact moment of an event, before handlers look at its pose.</summary>
    internal Action? BeforeHandlers { get; set; }

    /// <summary>True while the figure is hidden: no events are raised.</summary>
    internal bool IsSilent { get; set; }

    public bool Has(string name) => data.FindClip(name) != null;

    /// <summary>Returns an animation's length in seconds. A missing one is logged and gives 0.</summary>
    public float Duration(string name) => Find(name)?.Duration ?? 0;

    public bool IsPlaying(string name) => Current?.Name == name;

    /// <summary>Plays an animation at once, in place of the current one and the queue.</summary>
    public AnimationEntry Set(string name, bool loop = false)
    {
        if (Find(name) is not { } clip) return new AnimationEntry();
        DropQueue();
        var entry = Take(clip, loop);
        TakeOver(entry);
        return entry;
    }

    /// <summary>Plays an animation after the current one and those already queued. A looping one finishes its current loop.</summary>
    public AnimationEntry Queue(string name, bool loop = false)
    {
        if (Current == null) return Set(name, loop);
        if (Find(name) is not { } clip) return new AnimationEntry();
        var entry = Take(clip, loop);
        queue.Add(entry);
        return entry;
    }

    void DropQueue()
    {
        foreach (var entry in queue) PutBack(entry);
        queue.Clear();
    }

    AnimationEntry Take(Clip clip, bool loop)
    {
        if (!spare.TryPop(out var entry)) entry = new AnimationEntry();
        entry.Begin(clip, loop);
        return entry;
    }

    void PutBack(AnimationEntry entry)
    {
        entry.DropHandlers();
        if (over.Count + spare.Count < MostSpare) over.Push(entry);
    }

    internal void Advance(float seconds)
    {
        while (over.TryPop(out var former)) spare.Push(former);
        if (Current is not { } entry) return;
        entry.Age += seconds;
        var left = seconds * PaceOf(entry);
        while (true)
        {
            var until = entry.Time + left;
            if (!RaiseEvents(entry, until)) return;
            if (until < entry.Duration - Tolerance)
            {
                entry.Time = until;
                return;
            }

            left = Math.Max(0, until - entry.Duration);
            if (!entry.IsComplete && !RaiseCompleted(entry)) return;
            if (queue.Count > 0)
            {
                entry = queue[0];
                queue.RemoveAt(0);
                entry.Age = left;
                TakeOver(entry);
                if (Current != entry) return;
            }
            else if (entry.Loops && entry.Duration > 0) entry.Restart();
            else return;
        }
    }

    float PaceOf(AnimationEntry entry) =>
        WalkingSpeed > 0 && entry is { Loops: true, GroundSpeed: > 0 }
            ? Math.Clamp(WalkingSpeed / entry.GroundSpeed, SlowestPace, FastestPace)
            : entry.TimeScale;

    /// <summary>Returns false if a handler has played another animation or hidden the figure.</summary>
    bool RaiseEvents(AnimationEntry entry, float until)
    {
        var events = entry.Clip!.Events;
        while (entry.NextEvent < events.Length && events[entry.NextEvent].Time <= until + Tolerance)
        {
            var mark = events[entry.NextEvent++];
            if (entry.EventHandlers == null && Event == null) continue;
            var before = entry.Time;
            entry.Time = mark.Time;
            BeforeHandlers?.Invoke();
            Raise(entry.EventHandlers, entry, mark);
            Raise(Event, entry, mark);
            if (Current != entry || IsSilent) return false;
            entry.Time = before;
        }
        return true;
    }

    bool RaiseCompleted(AnimationEntry entry)
    {
        entry.Time = entry.Duration;
        entry.IsComplete = true;
        if (entry.CompletedHandlers == null && Completed == null) return true;
        BeforeHandlers?.Invoke();
        Raise(entry.CompletedHandlers, entry);
        Raise(Completed, entry);
        return Current == entry && !IsSilent;
    }

    void TakeOver(AnimationEntry? next)
    {
        var former = Current;
        Current = next;
        if (former != null)
        {
            Raise(former.EndedHandlers, former);
            Raise(Ended, former);
            PutBack(former);
        }
        if (next == null || Current != next) return;
        Raise(next.StartedHandlers, next);
        Raise(Started, next);
    }

    Clip? Find(string name)
    {
        var clip = data.FindClip(name);
        if (clip == null) Log.Error($"figure \"{data.Name}\" has no animation \"{name}\"");
        return clip;
    }

    static void Raise(Action<AnimationEntry>? handlers, AnimationEntry entry)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            try { handler(entry); }
            catch (Exception error) { Log.Error(error, $"handler of animation \"{entry.Name}\""); }
    }

    static void Raise(Action<AnimationEntry, AnimationEvent>? handlers, AnimationEntry entry, AnimationEvent mark)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            try { handler(entry, mark); }
            catch (Exception error) { Log.Error(error, $"handler of \"{mark.Name}\" in animation \"{entry.Name}\""); }
    }
}
