using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Engine.Motion;

/// <summary>
/// Animates its object and those below it by the states of a motion sheet, one at a time. Code sets triggers that lead
/// to other states; the sheet can call methods of the object at set times. Restarts each time the object is shown.
/// </summary>
public sealed class AnimationController : Component, IAnimated, IFindsMistakes, IPaintScope
{
    const float FadeInSeconds = 0.1f;   // of parts that the state does not move

    readonly HashSet<string> triggers = [];
    readonly Dictionary<string, MovedObject> moved = [];

    /// <summary>Parts of the object that fade in with the state, because it waits for textures and does not move them.</summary>
    readonly List<FadeGroup> others = [];
    MotionSheet? motions;
    State? state;
    float at, waited;   // seconds since the state has started, and from its request until then
    int nextMark;   // index of the state's next method to call
    bool rests;   // the state has ended, and no other follows by itself
    TextureWait textures;   // see State.waitsForTextures

    [NamesTemplate] public string sheet = "";

    /// <summary>Seconds by which the first state starts ahead, so that neighbouring objects do not move in step.</summary>
    public float phase;

    /// <summary>Stops while the game is paused. Panels leave it off, so that they also work in a pause.</summary>
    public bool inGameTime;

    /// <summary>Reduced motion: objects only fade, but do not move, grow or turn. For players who get motion sickness.</summary>
    public static bool FadesOnly { get; set; }

    AnimationPhase IAnimated.Phase => AnimationPhase.Controllers;

    public string StateName => state?.name ?? "";

    /// <summary>The state has not started, because textures are missing. The object cannot be pressed yet.</summary>
    public bool IsWaiting => at == 0 && !textures.IsOver;

    /// <summary>The real time at which the object last appeared after a wait for textures, in seconds.</summary>
    public double AppearedAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Sets a trigger. It stays set until a state reacts to it.</summary>
    public void SetTrigger(string name) => triggers.Add(name);

    /// <summary>Switches to a state immediately.</summary>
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
        foreach (var target in moved.Values) target.PutBack();
        ShowOthers();
    }

    void IAnimated.Animate()
    {
        if (state == null) return;
        if (FollowTrigger() || rests) return;
        if (IsWaiting)
        {
            waited += Clock.RealFrameSeconds;
            Apply(0);
            AppearedAt = Clock.RealNow;
            return;
        }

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
        (state, at, waited, nextMark, rests) = (next, from, 0, 0, false);
        ShowOthers();
        if (next.waitsForTextures)
            foreach (var part in Object.Children)
                if (!next.moves.Exists(move => move.what == part.Name)) others.Add(part.Get<FadeGroup>() ?? part.Add<FadeGroup>());
        Apply(from);
        textures = next.waitsForTextures ? TextureWait.Begin() : default;
    }

    void IPaintScope.Enter(ref PaintState state) => state.IsAwaited |= IsWaiting;

    /// <summary>Switches to the state to which a trigger leads. Returns false if none is set that this state reacts to.</summary>
    bool FollowTrigger()
    {
        foreach (var transition in state!.transitions)
        {
            if (!triggers.Remove(transition.on)) continue;
            Play(transition.to);
            return true;
        }
        return false;
    }

    /// <summary>Calls the methods that are due. Returns false if one led to another state or hid the object.</summary>
    bool CallMarks(State running)
    {
        while (nextMark < running.marks.Count && running.marks[nextMark].at <= at)
        {
            Call.Run(this, running.marks[nextMark++].call);
            if (!ReferenceEquals(state, running)) return false;
        }
        return true;
    }

    /// <summary>Reports a method that the sheet calls, or an object that it moves, if there is none here.</summary>
    string? IFindsMistakes.Mistake
    {
        get
        {
            if (!Assets.Has(sheet)) return null;   // a missing sheet is reported with all other missing names
            var calls = Sheet.states.SelectMany(static state => state.marks).Select(mark => Call.Mistake(Object, mark.call));
            var moves = Sheet.states.SelectMany(static state => state.moves)
                .Select(move => Find(move) is null ? $"there is no object \"{move.what}\" here" : null);
            return calls.Concat(moves).FirstOrDefault(static mistake => mistake != null) is { } first ? $"motion sheet \"{sheet}\": {first}" : null;
        }
    }

    GameObject? Find(Move move) => move.what == "." ? Object : Object.Find(move.what) ?? Object.FindBelow(move.what);

    void Apply(float seconds)
    {
        foreach (var move in state!.moves)
        {
            if (!moved.TryGetValue(move.what, out var target))
            {
                var found = Find(move);
                if (found is null) Log.Error($"motion sheet \"{sheet}\" moves \"{move.what}\", which {Object} does not have");
                moved[move.what] = target = new MovedObject(found);
            }
            target.Apply(move, move.atOnce ? seconds + waited : seconds);
        }
        if (seconds >= FadeInSeconds) ShowOthers();
        foreach (var part in others) part.alpha = seconds / FadeInSeconds;
    }

    /// <summary>Ends the fade of the parts that the state does not move.</summary>
    void ShowOthers()
    {
        foreach (var part in others) part.alpha = 1;
        others.Clear();
    }
}
