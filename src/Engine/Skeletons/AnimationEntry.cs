namespace Engine.Skeletons;

/// <summary>
/// One playing of an animation. Its handlers hear of this playing only, and are dropped when another entry has taken
/// over; some frames later the same object may stand for another playing, so do not keep it. An entry for a name that
/// does not exist never plays and lasts 0 seconds.
/// </summary>
public sealed class AnimationEntry
{
    public const float DefaultMix = 0.05f;

    internal AnimationEntry() { }

    internal Clip? Clip { get; private set; }

    public string Name => Clip?.Name ?? "";

    /// <summary>Seconds of one turn at time scale 1.</summary>
    public float Duration => Clip?.Duration ?? 0;
    public bool Loops { get; private set; }
    public float TimeScale { get; set; } = 1;

    /// <summary>Seconds in which the figure glides over from its former pose. 0 jumps.</summary>
    public float MixDuration { get; private set; } = DefaultMix;

    /// <summary>Seconds since the start of this turn.</summary>
    public float Time { get; internal set; }

    /// <summary>A single run has come to its end; the figure keeps its last pose.</summary>
    public bool IsComplete { get; internal set; }

    /// <summary>World units per second at which its feet stand still on the ground; 0 for animations that do not walk.</summary>
    public float GroundSpeed => Clip?.GroundSpeed ?? 0;

    /// <summary>Seconds until the next mark of that kind; infinite if none follows in this turn.</summary>
    public float SecondsUntil(string name, string text)
    {
        if (Clip is null || IsComplete) return float.PositiveInfinity;
        foreach (var mark in Clip.Events)
            if (mark.Time > Time && mark.Name == name && mark.Text == text) return (mark.Time - Time) / Math.Max(TimeScale, 0.01f);
        return float.PositiveInfinity;
    }

    /// <summary>Seconds since it took over, whatever its time scale.</summary>
    internal float Age { get; set; }
    internal int NextEvent { get; set; }

    /// <summary>The figure has taken a pose of it.</summary>
    internal bool IsPosed { get; set; }

    /// <summary>Heard only by those who subscribe before it begins: on queued entries.</summary>
    public event Action<AnimationEntry>? Started;
    public event Action<AnimationEntry, AnimationEvent>? Event;

    /// <summary>At the end of each turn of a loop, and of a single run.</summary>
    public event Action<AnimationEntry>? Completed;

    /// <summary>Another entry has taken over.</summary>
    public event Action<AnimationEntry>? Ended;

    internal Action<AnimationEntry>? StartedHandlers => Started;
    internal Action<AnimationEntry, AnimationEvent>? EventHandlers => Event;
    internal Action<AnimationEntry>? CompletedHandlers => Completed;
    internal Action<AnimationEntry>? EndedHandlers => Ended;

    internal void Begin(Clip clip, bool loops)
    {
        (Clip, Loops, TimeScale, MixDuration, Age, IsPosed) = (clip, loops, 1, DefaultMix, 0, false);
        DropHandlers();   // somebody may have listened to the former playing too late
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
