using Engine.Time;
using Game.Shell;

namespace Game.Fight.Hunters.ScreenControls;

/// <summary>
/// Buffers a press that came slightly too early, until the hunter can act on it. Only the last control counts; repeated attacks
/// follow each other.
/// </summary>
sealed class InputBuffer
{
    const float KeptSeconds = 0.25f;   // after which a press expires
    const int MostPresses = 2;

    readonly Queue<double> expiryTimes = new(MostPresses);   // of each press, in game time
    ControlAction action;   // the control of all buffered presses

    /// <summary>The buffered control; null if there is none.</summary>
    public ControlAction? Next
    {
        get
        {
            while (expiryTimes.Count > 0 && expiryTimes.Peek() < Clock.Now) expiryTimes.Dequeue();
            return expiryTimes.Count > 0 ? action : null;
        }
    }

    /// <summary>Buffers a press. It replaces those of other controls; only attacks add up, to two.</summary>
    public void Add(ControlAction action)
    {
        if (action != this.action || action != ControlAction.Attack) expiryTimes.Clear();
        if (expiryTimes.Count == MostPresses) expiryTimes.Dequeue();
        this.action = action;
        expiryTimes.Enqueue(Clock.Now + KeptSeconds);
    }

    /// <summary>Keeps all presses for a frame longer. Called while the hit of a skill is still to come.</summary>
    public void Extend()
    {
        for (var i = expiryTimes.Count; i > 0; i--) expiryTimes.Enqueue(expiryTimes.Dequeue() + Clock.FrameSeconds);
    }

    public void RemoveFirst() => expiryTimes.TryDequeue(out _);

    public void Clear() => expiryTimes.Clear();
}
