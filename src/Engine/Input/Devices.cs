using System.Numerics;
using System.Text;

namespace Engine.Input;

/// <summary>What the player uses. The mouse counts as Keys.</summary>
public enum Device : byte { None, Keys, Pad, Touch }

/// <summary>
/// The state of keyboard, mouse, pad and touch screen in this frame, reported through <see cref="DeviceFeed"/>. For
/// moves and skills use a <see cref="Control"/> instead.
/// </summary>
public static class Devices
{
    const int UntilPadRepeats = 24, BetweenPadRepeats = 5;   // frames

    static readonly int KeyCount = Enum.GetValues<Key>().Length;
    static readonly int PadButtonCount = Enum.GetValues<PadButton>().Length;

    internal static readonly Switches Keys = new(KeyCount), Repeats = new(KeyCount), Pad = new(PadButtonCount);
    internal static readonly TouchList Fingers = new();
    internal static readonly StringBuilder ComingText = new();
    internal static float ComingWheel;
    internal static Vector2 ComingPointer;

    /// <summary>Returns what is printed on a key: in France, Key.A has a Q on it.</summary>
    public static Func<Key, string> Printed { get; set; } = static key => key.ToString();

    /// <summary>Fingers on the window; the mouse is one while its left button is down.</summary>
    public static IReadOnlyList<Touch> Touches => Fingers.All;

    /// <summary>The mouse's position in window pixels, pressed or not.</summary>
    public static Vector2 Pointer { get; private set; }

    /// <summary>Notches that the mouse wheel has turned in this frame; up is positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>The text typed in this frame, for text fields.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>True while a text field has the keyboard: keys then trigger no controls.</summary>
    public static bool IsTyping { get; set; }

    /// <summary>The unfinished word of an input method, with which Japanese and Chinese are written.</summary>
    public static string Composed { get; internal set; } = "";

    /// <summary>The position of that text field's caret, in window pixels.</summary>
    public static Vector2 Caret { get; set; }

    public static bool IsDown(Key key) => Keys.IsDown((int)key);
    public static bool WentDown(Key key) => Keys.WentDown((int)key);
    public static bool WentUp(Key key) => Keys.WentUp((int)key);

    public static bool IsDown(PadButton button) => Pad.IsDown((int)button);
    public static bool WentDown(PadButton button) => Pad.WentDown((int)button);

    /// <summary>True if the key was just pressed, or repeats because it is held. For deleting and moving within a text.</summary>
    public static bool PressedOrRepeated(Key key) => WentDown(key) || Repeats.WentDown((int)key);

    /// <summary>The same for a pad button, whose repeats the system does not send. For moving through long lists.</summary>
    public static bool PressedOrRepeated(PadButton button) =>
        WentDown(button) || IsDown(button) && Pad.StillFor >= UntilPadRepeats && (Pad.StillFor - UntilPadRepeats) % BetweenPadRepeats == 0;

    /// <summary>True while a key, a mouse button, the wheel, a finger or the pad is in use.</summary>
    public static bool AnyActivity => Keys.Active || Pad.Active || Wheel != 0 || Touches.Count > 0;

    /// <summary>True if the touch comes from the mouse, which counts as part of the keyboard.</summary>
    static bool IsMouse => IsDown(Key.MouseLeft) || WentUp(Key.MouseLeft);

    /// <summary>What was used last. The mouse counts as Keys.</summary>
    public static Device LastUsed { get; private set; }

    /// <summary>Make of the pad used last, which decides the symbols shown for its buttons.</summary>
    public static PadMake PadMake { get; internal set; }

    /// <summary>Applies all input since the last frame. Called first in every frame.</summary>
    internal static void BeginFrame()
    {
        Keys.BeginFrame();
        Repeats.BeginFrame();
        Pad.BeginFrame();
        Fingers.BeginFrame();

        if (Touches.Count > 0 && !IsMouse) LastUsed = Device.Touch;
        else if (Pad.StillFor == 0) LastUsed = Device.Pad;   // not while a button is held: the pad may lie on its triggers
        else if (Keys.StillFor == 0) LastUsed = Device.Keys;

        (Wheel, ComingWheel) = (ComingWheel, 0);
        Pointer = ComingPointer;
        Typed = ComingText.Length == 0 ? "" : ComingText.ToString();
        ComingText.Clear();
        Control.BeginFrame();
    }

    internal static void Reset()
    {
        Keys.Clear();
        Repeats.Clear();
        Pad.Clear();
        Fingers.Clear();
        ComingText.Clear();
        (Wheel, ComingWheel, Pointer, ComingPointer, Typed, Composed, IsTyping) = (0, 0, default, default, "", "", false);
        LastUsed = Device.None;
        Control.Reset();
        Rumble.Reset();
    }
}
