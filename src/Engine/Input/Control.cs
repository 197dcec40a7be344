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
        IsDown = IsHeld();   // it may be created in the frame in which it is first used
        all.Add(this);
    }

    public bool IsDown { get; private set; }
    public bool WentDown => IsDown && !wasDown;
    public bool WentUp => !IsDown && wasDown;

    /// <summary>The first key or button, for hints on the screen.</summary>
    public Key Key => keys[0];
    public PadButton Button => buttons[0];

    /// <summary>Returns -1 for left, 1 for right, 0 for neither. If both are held, the one pressed last counts.</summary>
    public static int Direction(Control left, Control right) =>
        left.IsDown && (!right.IsDown || left.held <= right.held) ? -1 : right.IsDown ? 1 : 0;

    internal static void BeginFrame()
    {
        foreach (var control in all)
        {
            control.wasDown = control.IsDown;
            control.IsDown = control.IsHeld();
            control.held = control.WentDown ? 0 : control.held + 1;
        }
    }

    internal static void Reset()
    {
        foreach (var control in all) control.IsDown = control.wasDown = false;
    }

    bool IsHeld()
    {
        if (!Devices.IsTyping)
            foreach (var key in keys)
                if (Devices.IsDown(key) && !Ignored.Contains(key)) return true;
        foreach (var button in buttons)
            if (Devices.IsDown(button)) return true;
        return false;
    }
}
