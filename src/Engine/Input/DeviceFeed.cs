using System.Numerics;
using System.Text;

namespace Engine.Input;

/// <summary>
/// Takes the input of all devices from the program, or from a test, at any moment between two frames. The game sees it
/// in its next frame.
/// </summary>
public static class DeviceFeed
{
    public static void Press(Key key) => Devices.Keys.Feed((int)key, true);
    public static void Release(Key key) => Devices.Keys.Feed((int)key, false);

    /// <summary>Reports the repeated presses that the system sends while a key is held.</summary>
    public static void Repeat(Key key)
    {
        Devices.Repeats.Feed((int)key, true);
        Devices.Repeats.Feed((int)key, false);
    }

    public static void Press(PadButton button) => Devices.Pad.Feed((int)button, true);
    public static void Release(PadButton button) => Devices.Pad.Feed((int)button, false);

    /// <summary>Reports which make of pad the player uses.</summary>
    public static void TakeUp(PadMake make) => Devices.PadMake = make;

    public static void TouchDown(int id, Vector2 position) => Devices.Fingers.Feed(id, TouchPhase.Began, position);
    public static void TouchMove(int id, Vector2 position) => Devices.Fingers.Feed(id, TouchPhase.Moved, position);
    public static void TouchUp(int id, Vector2 position) => Devices.Fingers.Feed(id, TouchPhase.Ended, position);
    public static void TouchCancel(int id, Vector2 position) => Devices.Fingers.Feed(id, TouchPhase.Cancelled, position);

    public static void Point(Vector2 position) => Devices.ComingPointer = position;
    public static void Turn(float notches) => Devices.ComingWheel += notches;
    public static void Type(Rune letter) => Devices.ComingText.Append(letter.ToString());

    /// <summary>Reports the word that the player is composing with an input method; empty once it is finished or cancelled.</summary>
    public static void Compose(string word) => Devices.Composed = word;

    /// <summary>Releases everything, but clicks nothing. Call it when the window loses the focus, since it no longer hears of releases then.</summary>
    public static void ReleaseAll()
    {
        Devices.Keys.ReleaseAll();
        Devices.Repeats.ReleaseAll();
        Devices.Pad.ReleaseAll();
        Devices.Fingers.ReleaseAll();
    }
}
