using Engine.Time;
using Game.Shell;

namespace Game.Fight.Combat.ScreenControls;

/// <summary>
/// Buffers a press that came slightly too early, until the hunter can act on it. Only the last control counts; repeated attacks
/// follow each other.
/// </summary>
sealed class EarlyPress
{
    const float Seconds = 0.25f;
    const int MostBlows = 2;

    readonly Queue<double> ends = new(MostBlows);
    ControlAction action;

    /// <summary>The buffered control; null if there is none.</summary>
    public ControlAction? Waiting
    {
        get
        {
            while (ends.Count > 0 && ends.Peek() < Clock.Now) ends.Dequeue();
            return ends.Count > 0 ? action : null;
        }
    }

    public void Remember(ControlAction action)
    {
        if (action != this.action || action != ControlAction.Attack) ends.Clear();
        if (ends.Count == MostBlows) ends.Dequeue();
        this.action = action;
        ends.Enqueue(Clock.Now + Seconds);
    }

    /// <summary>Keeps all presses for a frame longer. Called while the hit of a skill is still to come.</summary>
    public void Wait()
    {
        for (var i = ends.Count; i > 0; i--) ends.Enqueue(ends.Dequeue() + Clock.FrameSeconds);
    }

    public void Done() => ends.TryDequeue(out _);

    public void Clear() => ends.Clear();
}
