namespace Engine.Input;

/// <summary>
/// An action of the player, such as jumping, with all keys and pad buttons that trigger it. Each game creates its
/// controls once, in one place.
/// </summary>
public sealed class Control
{
    static readonly List<Control> all = [];

    /// <summary>Keys that are used for something else at the moment and trigger no control.</summary>
    public static readonly HashSet<Key> Ignored = [];

    readonly Key[] keys;
    readonly PadButton[] buttons;
    bool wasDown;

    /// <summary>Frames since it was last pressed.</summary>
    int held;

    public Control(Key[] keys, PadButton[] buttons)
    {
        (this.keys, this.buttons) = (keys, buttons);
        Update();   // it may be created in the frame in which it is first used
        all.Add(this);
    }

    public bool IsDown { get; private set; }

    /// <summary>One of its keys or buttons was pressed in this frame, even if another was already held.</summary>
    public bool WentDown { get; private set; }
    public bool WentUp => !IsDown && wasDown;

    /// <summary>The first key or button, for hints on the screen.</summary>
    public Key Key => keys[0];
    public PadButton Button => buttons[0];

    /// <summary>Returns -1 for left, 1 for right, 0 for neither. If both are held, the one pressed last counts.</summary>
    public static int Direction(Control left, Control right)
    {
        if (left.IsDown && right.IsDown) return left.held <= right.held ? -1 : 1;
        if (left.IsDown) return -1;
        return right.IsDown ? 1 : 0;
    }

    internal static void BeginFrame()
    {
        foreach (var control in all)
        {
            control.wasDown = control.IsDown;
            control.Update();
            control.held = control.WentDown ? 0 : control.held + 1;
        }
    }

    internal static void Reset()
    {
        foreach (var control in all) control.IsDown = control.WentDown = control.wasDown = false;
    }

    void Update() => (IsDown, WentDown) = (HasAny(Devices.IsDown, Devices.IsDown), HasAny(Devices.WentDown, Devices.WentDown));

    /// <summary>Whether any of its keys and buttons is in a state. Keys that trigger nothing at the moment do not count.</summary>
    bool HasAny(Func<Key, bool> isKey, Func<PadButton, bool> isButton)
    {
        if (!Devices.IsTyping)
            foreach (var key in keys)
                if (isKey(key) && !Ignored.Contains(key)) return true;
        foreach (var button in buttons)
            if (isButton(button)) return true;
        return false;
    }
}
