namespace Engine.Skeletons;

/// <summary>
/// One playback of an animation. Its events concern this playback only, and lose their handlers when another entry
/// takes over. Do not keep a reference: entries are reused some frames later. An entry for an unknown name never plays
/// and lasts 0 seconds.
/// </summary>
public sealed class AnimationEntry
{
    public const float DefaultMix = 0.05f;

    internal AnimationEntry() { }

    internal Clip? Clip { get; private set; }

    public string Name => Clip?.Name ?? "";

    /// <summary>Length in seconds at time scale 1.</summary>
    public float Duration => Clip?.Duration ?? 0;
    public bool Loops { get; private set; }
    public float TimeScale { get; set; } = 1;

    /// <summary>Seconds of the blend from the previous pose; 0 is none.</summary>
    public float MixDuration { get; private set; } = DefaultMix;

    /// <summary>Seconds since the start, or since the last loop began.</summary>
    public float Time { get; internal set; }

    /// <summary>True once an animation without a loop has ended; the figure keeps its last pose.</summary>
    public bool IsComplete { get; internal set; }

    /// <summary>Walking speed at which the feet do not slide, in world units per second; 0 for animations that do not walk.</summary>
    public float GroundSpeed => Clip?.GroundSpeed ?? 0;

    /// <summary>Seconds until the next event of that name and text; infinite if none follows before the end or the next loop.</summary>
    public float SecondsUntil(string name, string text)
    {
        if (Clip is null || IsComplete) return float.PositiveInfinity;
        foreach (var mark in Clip.Events)
            if (mark.Time > Time && mark.Name == name && mark.Text == text) return (mark.Time - Time) / Math.Max(TimeScale, 0.01f);
        return float.PositiveInfinity;
    }

    /// <summary>Seconds since it became the current entry, whatever its time scale.</summary>
    internal float Age { get; set; }
    internal int NextEvent { get; set; }

    /// <summary>True once the figure has shown a pose of it.</summary>
    internal bool IsPosed { get; set; }

    /// <summary>Raised when the entry begins to play. Only useful for queued entries, since others have already begun.</summary>
    public event Action<AnimationEntry>? Started;
    public event Action<AnimationEntry, AnimationEvent>? Event;

    /// <summary>Raised at the end of each loop, or of an animation without one.</summary>
    public event Action<AnimationEntry>? Completed;

    /// <summary>Raised when another entry takes over.</summary>
    public event Action<AnimationEntry>? Ended;

    internal Action<AnimationEntry>? StartedHandlers => Started;
    internal Action<AnimationEntry, AnimationEvent>? EventHandlers => Event;
    internal Action<AnimationEntry>? CompletedHandlers => Completed;
    internal Action<AnimationEntry>? EndedHandlers => Ended;

    internal void Begin(Clip clip, bool loops)
    {
        (Clip, Loops, TimeScale, MixDuration, Age, IsPosed) = (clip, loops, 1, DefaultMix, 0, false);
        DropHandlers();   // handlers may have been added after the previous playback was over
        Restart();
    }

    internal void Restart()
    {
        Time = 0;
        NextEvent = 0;
        IsComplete = false;
    }

    internal void DropHandlers()
    {
        Started = Completed = Ended = null;
        Event = null;
    }
}
