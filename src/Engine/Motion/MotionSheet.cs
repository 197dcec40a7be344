using Engine.Templates;

namespace Engine.Motion;

/// <summary>The states of an <see cref="AnimationController"/>. It starts in the first.</summary>
public sealed class MotionSheet : DataAsset
{
    public List<State> states = [];

    internal State? Find(string name) => states.Find(state => state.name == name);
}

/// <summary>An animation, and the triggers that lead from it to other states.</summary>
public sealed class State
{
    public string name = "";

    /// <summary>Length in seconds; 0 lasts until the end of the last curve or mark.</summary>
    public float seconds;
    public bool loops;

    /// <summary>
    /// Waits a moment until the graphics card has the textures of the whole picture, so that a panel appears complete. Only
    /// moves with <see cref="Move.atOnce"/> do not wait.
    /// </summary>
    public bool waitsForTextures;

    /// <summary>The state that follows at the end. Empty: it stays at its end.</summary>
    public string next = "";

    public List<Transition> transitions = [];
    public List<Mark> marks = [];
    public List<Move> moves = [];

    float length = -1;

    internal float Length
    {
        get
        {
            if (length >= 0) return length;
            length = seconds;
            if (seconds > 0) return length;
            foreach (var move in moves) length = Math.Max(length, move.Seconds);
            foreach (var mark in marks) length = Math.Max(length, mark.at);
            return length;
        }
    }
}

/// <summary>Leads to another state when a trigger is set.</summary>
public sealed class Transition
{
    public string on = "";
    public string to = "";
}

/// <summary>Calls methods of the object at a set time, see <see cref="Objects.Call"/>.</summary>
public sealed class Mark
{
    public float at;
    public string call = "";
}

/// <summary>
/// Curves for one object, given by its name below the controller's object; "." is that object. Offsets and turns are
/// added to its resting place, sizes are multiplied.
/// </summary>
public sealed class Move
{
    public string what = ".";

    /// <summary>Starts without waiting for textures: the shade that shows at once that a panel is opening.</summary>
    public bool atOnce;

    public Curve? x, y, scale, scaleX, scaleY, turn, alpha, fill;

    /// <summary>Hidden at 0, shown above.</summary>
    public Curve? shown;

    internal float Seconds
    {
        get
        {
            var longest = 0f;
            foreach (var curve in (ReadOnlySpan<Curve?>)[x, y, scale, scaleX, scaleY, turn, alpha, fill, shown])
                longest = Math.Max(longest, curve?.Seconds ?? 0);
            return longest;
        }
    }
}
