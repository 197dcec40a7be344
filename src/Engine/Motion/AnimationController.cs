using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Engine.Motion;

/// <summary>
/// Plays the clips of a motion sheet, one state at a time. Code sets triggers; the sheet says where they lead, and calls
/// operations of the object at its marks. It starts anew each time its object is shown.
/// </summary>
public sealed class AnimationController : Component, IAnimated
{
    readonly HashSet<string> triggers = [];
    readonly Dictionary<string, MovedObject> moved = [];
    MotionSheet? motions;
    State? state;
    float at;
    int nextMark;
    bool rests;

    /// <summary>The address of its motion sheet.</summary>
    [NamesTemplate] public string sheet = "";

    /// <summary>Seconds of its first state that have already passed when it begins: so that neighbours do not move in step.</summary>
    public float phase;

    /// <summary>Stands still with the game; panels do not, so that they also work in a pause.</summary>
    public bool inGameTime;

    /// <summary>Nothing moves, grows or turns any more, things only fade: for players whom motion makes ill.</summary>
    public static bool FadesOnly { get; set; }

    AnimationPhase IAnimated.Phase => AnimationPhase.Controllers;

    public string StateName => state?.name ?? "";

    /// <summary>Stays set until a way uses it.</summary>
    public void SetTrigger(string name) => triggers.Add(name);

    /// <summary>Goes to a state at once.</summary>
    public void Play(string name)
    {
        if (Sheet.Find(name) is { } found) Enter(found);
        else Log.Error($"motion sheet \"{sheet}\" has no state \"{name}\"");
    }

    protected internal override void OnEnabled()
    {
        triggers.Clear();
        if (Sheet.states.Count > 0) Enter(Sheet.states[0], phase);
    }

    protected internal override void OnDisabled()
    {
        state = null;
        foreach (var one in moved.Values) one.PutBack();
    }

    void IAnimated.Animate()
    {
        if (state == null || Leaves() || rests) return;

        var length = state.Length;
        var running = state;
        at += inGameTime ? Clock.FrameSeconds : Clock.RealFrameSeconds;
        Apply(Math.Min(at, length));
        if (!CallMarks(running)) return;
        if (at < length) return;

        if (state.loops)
        {
            at = length > 0 ? at % length : 0;
            nextMark = 0;
        }
        else if (state.next.Length > 0) Play(state.next);
        else rests = true;
    }

    MotionSheet Sheet => motions ??= Assets.Data<MotionSheet>(sheet);

    void Enter(State next, float from = 0)
    {
        (state, at, nextMark, rests) = (next, from, 0, false);
        Apply(from);
    }

    bool Leaves()
    {
        foreach (var way in state!.ways)
        {
            if (!triggers.Remove(way.on)) continue;
            Play(way.to);
            return true;
        }
        return false;
    }

    /// <summary>False if a call led to another state or hid the object.</summary>
    bool CallMarks(State running)
    {
        while (nextMark < running.marks.Count && running.marks[nextMark].at <= at)
        {
            Call.Run(this, running.marks[nextMark++].call);
            if (!ReferenceEquals(state, running)) return false;
        }
        return true;
    }

    void Apply(float seconds)
    {
        foreach (var move in state!.moves)
        {
            if (!moved.TryGetValue(move.what, out var one))
            {
                var found = move.what == "." ? Object : Object.Find(move.what) ?? Object.FindBelow(move.what);
                if (found is null) Log.Error($"motion sheet \"{sheet}\" moves \"{move.what}\", which {Object} does not have");
                moved[move.what] = one = new MovedObject(found);
            }
            one.Apply(move, seconds);
        }
    }
}
