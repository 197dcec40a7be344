/*
 * Polls Raylib on each Report and turns what it finds into events for DeviceFeed. The array of
 * held keys remembers what the game was last told, and Set passes on only differences from it.
 * Keys come first, since their presses arrive in a queue, then text, mouse and pads. The left
 * mouse button is also reported as touch 0.
 */
using System.Numerics;
using System.Text;
using Engine.Input;
using Raylib_cs;

namespace Desktop.Devices;

/// <summary>Tells the game what the player's hands do with keyboard, mouse and pads.</summary>
sealed class Hands(Window window)
{
    static readonly (MouseButton Button, Key Key)[] MouseButtons =
    [
        (MouseButton.Left, Key.MouseLeft), (MouseButton.Right, Key.MouseRight), (MouseButton.Middle, Key.MouseMiddle),
        (MouseButton.Back, Key.MouseBack), (MouseButton.Forward, Key.MouseForward),
    ];

    /// <summary>
    /// The index is the key's number, so each number must be below the count of keys.
    /// </summary>
    readonly bool[] held = new bool[Enum.GetValues<Key>().Length];
    readonly Pads pads = new();
    Vector2 mouse;

    /// <summary>Called after the window's events have been fetched.</summary>
    public void Report()
    {
        ReportKeys();
        ReportText();
        ReportMouse();
        pads.Report();
    }

    /// <summary>Forgets what is held: the window no longer hears about it.</summary>
    public void LetGo()
    {
        Array.Clear(held);
        pads.LetGo();
        DeviceFeed.ReleaseAll();
    }

    void ReportKeys()
    {
        for (var pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
        {
            var key = KeyMap.Find((KeyboardKey)pressed);
            // Neither shortcut reaches the game or is marked as held. Alt counts if it was held
            // before or came earlier in the queue.
            if (key == Key.F11 || key == Key.Enter && IsAltDown) window.IsFullScreen = !window.IsFullScreen;
            else if (key != Key.None)
            {
                // A key let go and pressed again between two reports is still held here, so the
                // release comes first; otherwise this call does nothing.
                Set(key, false);
                Set(key, true);
            }
        }
        // Running after the queue, this also releases a key that was tapped between two reports:
        // the game gets both press and release.
        foreach (var (code, key) in KeyMap.All)
            if (held[(int)key] && !Raylib.IsKeyDown(code)) Set(key, false);
            else if (held[(int)key] && Raylib.IsKeyPressedRepeat(code)) DeviceFeed.Repeat(key);
    }

    static void ReportText()
    {
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            if (Rune.IsValid(letter)) DeviceFeed.Type(new Rune(letter));
    }

    void ReportMouse()
    {
        var position = window.Mouse;
        DeviceFeed.Point(position);
        if (Raylib.GetMouseWheelMove() is var notches and not 0) DeviceFeed.Turn(notches);

        // Taken before the loop changes it, so that comparing it with the state afterwards shows
        // where a touch begins or ends.
        var touched = held[(int)Key.MouseLeft];
        foreach (var (button, key) in MouseButtons) Set(key, Raylib.IsMouseButtonDown(button));

        var touches = held[(int)Key.MouseLeft];
        if (touches && !touched) DeviceFeed.TouchDown(0, position);
        else if (!touches && touched) DeviceFeed.TouchUp(0, position);
        else if (touches && position != mouse) DeviceFeed.TouchMove(0, position);
        mouse = position;
    }

    bool IsAltDown => held[(int)Key.LeftAlt] || held[(int)Key.RightAlt];

    void Set(Key key, bool down)
    {
        if (held[(int)key] == down) return;
        held[(int)key] = down;
        if (down) DeviceFeed.Press(key);
        else DeviceFeed.Release(key);
    }
}
