using System.Numerics;
using System.Text;

namespace Engine.Input;

/// <summary>
/// Where the program, or a test in its place, tells what the devices do, at any moment between two frames.
/// The game sees it from its next frame on.
/// </summary>
public static class DeviceFeed
{
    public static void Press(Key key) => Devices.Keys.Feed((int)key, true);
    public static void Release(Key key) => Devices.Keys.Feed((int)key, false);

    /// <summary>The system repeats a key that is held.</summary>
    public static void Repeat(Key key)
    {
        Devices.Repeats.Feed((int)key, true);
        Devices.Repeats.Feed((int)key, false);
    }

    public static void Press(PadButton button) => Devices.Pad.Feed((int)button, true);
    public static void Release(PadButton button) => Devices.Pad.Feed((int)button, false);

    /// <summary>The player has taken up a pad of this make.</summary>
    public static void TakeUp(PadMake make) => Devices.PadMake = make;

    public static void TouchDown(int id, Vector2 position) => Devices.Fingers.Feed(id, TouchPhase.Began, position);
    public static void TouchMove(int id, Vector2 position) => Devices.Fingers.Feed(id, TouchPhase.Moved, position);
    public static void TouchUp(int id, Vector2 position) => Devices.Fingers.Feed(id, TouchPhase.Ended, position);

    public static void Point(Vector2 position) => Devices.ComingPointer = position;
    public static void Turn(float notches) => Devices.ComingWheel += notches;
    public static void Type(Rune letter) => Devices.ComingText.Append(letter.ToString());

    /// <summary>The word that the player is composing; nothing once it is finished or given up.</summary>
    public static void Compose(string word) => Devices.Composed = word;

    /// <summary>Lets go of everything: the window no longer hears when the player does.</summary>
    public static void ReleaseAll()
    {
        Devices.Keys.ReleaseAll();
        Devices.Repeats.ReleaseAll();
        Devices.Pad.ReleaseAll();
        Devices.Fingers.ReleaseAll();
    }
}
