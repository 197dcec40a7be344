using Engine.Time;
using Game.Shell;

namespace Game.Fight.Combat.ScreenControls;

/// <summary>
/// Buffers a press that came slightly too early, until the hunter can act on it. Only the last control counts; repeated attacks
/// follow each other.
/// </summary>
sealed class InputBuffer
{
    const float Seconds = 0.25f;   // for which a press is kept
    const int MostPresses = 2;

    readonly Queue<double> ends = new(MostPresses);   // game time at which each press expires
    ControlAction action;   // the control of all buffered presses

    /// <summary>The buffered control; null if there is none.</summary>
    public ControlAction? Next
    {
        get
        {
            while (ends.Count > 0 && ends.Peek() < Clock.Now) ends.Dequeue();
            return ends.Count > 0 ? action : null;
        }
    }

    /// <summary>Buffers a press. It replaces those of other controls; only attacks add up, to two.</summary>
    public void Add(ControlAction action)
    {
        if (action != this.action || action != ControlAction.Attack) ends.Clear();
        if (ends.Count == MostPresses) ends.Dequeue();
        this.action = action;
        ends.Enqueue(Clock.Now + Seconds);
    }

    /// <summary>Keeps all presses for a frame longer. Called while the hit of a skill is still to come.</summary>
    public void Extend()
    {
        for (var i = ends.Count; i > 0; i--) ends.Enqueue(ends.Dequeue() + Clock.FrameSeconds);
    }

    public void RemoveFirst() => ends.TryDequeue(out _);

    public void Clear() => ends.Clear();
}
