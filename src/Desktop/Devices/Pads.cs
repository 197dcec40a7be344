/*
 * Merges up to four pads into one set of buttons and reports changes to DeviceFeed. Each Report
 * asks all pads anew, first for buttons, then for stick directions, which count as buttons too.
 * Set compares the result with the held state and sends only differences, so a button pressed on
 * two pads is released when both let go.
 */
using Engine.Input;
using Raylib_cs;

namespace Desktop.Devices;

/// <summary>All pads as one: whichever the player takes up counts, and one that is unplugged lets go of its buttons.</summary>
sealed class Pads
{
    const int MostPads = 4;

    // Between the two the stick keeps its last direction, so that it does not flicker at the edge.
    const float TiltedFrom = 0.5f, UprightBelow = 0.35f;

    static readonly (GamepadButton Code, PadButton Button)[] Buttons =
    [
        (GamepadButton.LeftFaceLeft, PadButton.Left), (GamepadButton.LeftFaceRight, PadButton.Right),
        (GamepadButton.LeftFaceUp, PadButton.Up), (GamepadButton.LeftFaceDown, PadButton.Down),
        (GamepadButton.RightFaceDown, PadButton.FaceDown), (GamepadButton.RightFaceRight, PadButton.FaceRight),
        (GamepadButton.RightFaceLeft, PadButton.FaceLeft), (GamepadButton.RightFaceUp, PadButton.FaceUp),
        (GamepadButton.LeftTrigger1, PadButton.LeftShoulder), (GamepadButton.RightTrigger1, PadButton.RightShoulder),
        (GamepadButton.LeftTrigger2, PadButton.LeftTrigger), (GamepadButton.RightTrigger2, PadButton.RightTrigger),
        (GamepadButton.MiddleLeft, PadButton.Select), (GamepadButton.MiddleRight, PadButton.Start),
        (GamepadButton.LeftThumb, PadButton.LeftThumb), (GamepadButton.RightThumb, PadButton.RightThumb),
    ];

    /// <summary>
    /// Side turns the axis so that leaning towards the button gives a positive tilt: LeftX at -0.8
    /// is 0.8 for StickLeft and -0.8 for StickRight.
    /// </summary>
    static readonly (GamepadAxis Axis, int Side, PadButton Button)[] Tilts =
    [
        (GamepadAxis.LeftX, -1, PadButton.StickLeft), (GamepadAxis.LeftX, 1, PadButton.StickRight),
        (GamepadAxis.LeftY, -1, PadButton.StickUp), (GamepadAxis.LeftY, 1, PadButton.StickDown),
    ];

    readonly bool[] held = new bool[Enum.GetValues<PadButton>().Length];

    public void Report()
    {
        foreach (var (code, button) in Buttons)
        {
            // An absent pad adds nothing, so a button held only on a pad that was unplugged comes
            // out as up and is released.
            var down = false;
            for (var pad = 0; pad < MostPads; pad++)
                down |= Raylib.IsGamepadAvailable(pad) && Raylib.IsGamepadButtonDown(pad, code);
            Set(button, down);
        }
        foreach (var (axis, side, button) in Tilts)
        {
            var tilt = 0f;
            for (var pad = 0; pad < MostPads; pad++)
                if (Raylib.IsGamepadAvailable(pad)) tilt = Math.Max(tilt, Raylib.GetGamepadAxisMovement(pad, axis) * side);
            // A tilt of 0.4 keeps a held direction but does not start one.
            Set(button, tilt >= (held[(int)button] ? UprightBelow : TiltedFrom));
        }
    }

    /// <summary>
    /// Sends no releases itself; Hands.LetGo follows with ReleaseAll. A button still down is
    /// pressed again by the next Report.
    /// </summary>
    public void LetGo() => Array.Clear(held);

    void Set(PadButton button, bool down)
    {
        if (held[(int)button] == down) return;
        held[(int)button] = down;
        if (down) DeviceFeed.Press(button);
        else DeviceFeed.Release(button);
    }
}
