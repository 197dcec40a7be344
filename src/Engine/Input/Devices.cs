using System.Numerics;
using System.Text;

namespace Engine.Input;

/// <summary>What the player has in hand. The mouse counts as a finger.</summary>
public enum Device : byte { None, Keys, Pad, Touch }

/// <summary>
/// What the player's hands do in this frame. Whoever needs moves and skills asks a <see cref="Control"/> instead.
/// Filled through <see cref="DeviceFeed"/>.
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

    /// <summary>What is printed on a key: the place of A bears a Q in France.</summary>
    public static Func<Key, string> Printed { get; set; } = static key => key.ToString();

    /// <summary>Fingers on the window; the mouse is one while its left button is down.</summary>
    public static IReadOnlyList<Touch> Touches => Fingers.All;

    /// <summary>Where the mouse is, pressed or not, in window pixels.</summary>
    public static Vector2 Pointer { get; private set; }

    /// <summary>Notches turned in this frame, up is positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>What was typed in this frame, for text fields.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>A text field has the keyboard: keys then do not move fighters.</summary>
    public static bool IsTyping { get; set; }

    /// <summary>A word that is not finished: Japanese and Chinese are written by choosing among such.</summary>
    public static string Composed { get; internal set; } = "";

    /// <summary>Where the next letter of that field comes, in window pixels.</summary>
    public static Vector2 Caret { get; set; }

    public static bool IsDown(Key key) => Keys.IsDown((int)key);
    public static bool WentDown(Key key) => Keys.WentDown((int)key);
    public static bool WentUp(Key key) => Keys.WentUp((int)key);

    public static bool IsDown(PadButton button) => Pad.IsDown((int)button);
    public static bool WentDown(PadButton button) => Pad.WentDown((int)button);

    /// <summary>Went down, or repeats because it is held: for deleting and moving within a text.</summary>
    public static bool Strikes(Key key) => WentDown(key) || Repeats.WentDown((int)key);

    /// <summary>The same on a pad, which no system repeats: for walking through long lists.</summary>
    public static bool Strikes(PadButton button) =>
        WentDown(button) || IsDown(button) && Pad.StillFor >= UntilPadRepeats && (Pad.StillFor - UntilPadRepeats) % BetweenPadRepeats == 0;

    /// <summary>The player is here: a key, a mouse button, the wheel, a finger or the pad is in use.</summary>
    public static bool AnyActivity => Keys.Active || Pad.Active || Wheel != 0 || Touches.Count > 0;

    /// <summary>The mouse is a finger of its own; whoever uses it has keys under the other hand.</summary>
    static bool IsMouse => IsDown(Key.MouseLeft) || WentUp(Key.MouseLeft);

    /// <summary>What was used last. The mouse belongs to the keys.</summary>
    public static Device LastUsed { get; private set; }

    /// <summary>Whose letters and signs stand on the pad that was used last.</summary>
    public static PadMake PadMake { get; internal set; }

    /// <summary>Takes in what has happened since the last frame. First thing in every frame.</summary>
    internal static void BeginFrame()
    {
        Keys.BeginFrame();
        Repeats.BeginFrame();
        Pad.BeginFrame();
        Fingers.BeginFrame();

        if (Touches.Count > 0 && !IsMouse) LastUsed = Device.Touch;
        else if (Pad.Active) LastUsed = Device.Pad;
        else if (Keys.Active) LastUsed = Device.Keys;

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
        Tremor.Reset();
    }
}
