/*
 * Turns a control of the fight into input for the device a test plays with. Press, Release and Tap
 * go through Set, which feeds the bound key or pad button, or passes the control to Touch. There,
 * left and right drag the stick and other controls put a finger on their on-screen button. A
 * pressed control stays down until Release is called with the same control.
 */
using System.Numerics;
using Engine.Input;
using Game.Fight.Hunters.ScreenControls;
using Game.Shell;
using Game.Shell.Kit;

namespace Game.Tests.Journey.Campaign;

/// <summary>Uses the controls of a fight with one device: keys, pad or touch screen.</summary>
sealed class DeviceControls(Device device, PlayedGame game)
{
    /// <summary>
    /// Separate touch ids let the stick stay held while a button is pressed.
    /// </summary>
    const int Thumb = 1, Finger = 2;

    static readonly Vector2 stick = new(112, 628), field = new(640, 300);

    public void Press(ControlAction control) => Set(control, true);
    public void Release(ControlAction control) => Set(control, false);

    public void Tap(ControlAction control)
    {
        Press(control);
        game.Run(2 / 60.0);
        // Two more frames in the released state make a following tap count as a new press.
        Release(control);
        game.Run(2 / 60.0);
    }

    /// <summary>Presses the selected button, or on a touch screen the one at this path.</summary>
    public void Choose(string path)
    {
        if (device == Device.Touch) game.Tap(path);
        else if (device == Device.Keys) game.Tap(Key.Enter);
        else Tap(ControlAction.Jump);   // the pad's lower button
    }

    void Set(ControlAction control, bool down)
    {
        if (device == Device.Keys) Feed(down, KeyNames.ControlOf(control).Key, DeviceFeed.Press, DeviceFeed.Release);
        else if (device == Device.Pad) Feed(down, KeyNames.ControlOf(control).Button, DeviceFeed.Press, DeviceFeed.Release);
        else Touch(control, down);
    }

    static void Feed<T>(bool down, T what, Action<T> press, Action<T> release) => (down ? press : release)(what);

    void Touch(ControlAction control, bool down)
    {
        if (ControlsLayout.Device != Device.Touch)
        {
            game.Tap(field);   // shows stick and buttons
            game.Run(0.5);
        }
        if (control is ControlAction.MoveLeft or ControlAction.MoveRight) Steer(control == ControlAction.MoveRight ? 50 : -50, down);
        else if (down) DeviceFeed.TouchDown(Finger, Button(control));
        else DeviceFeed.TouchUp(Finger, Button(control));
    }

    void Steer(float offset, bool down)
    {
        if (!down)
        {
            DeviceFeed.TouchUp(Thumb, stick);
            return;
        }
        // The finger lands in the centre and moves one frame later, so that the game sees a drag
        // of 50 pixels to one side.
        DeviceFeed.TouchDown(Thumb, stick);
        game.Run(1 / 60.0);
        DeviceFeed.TouchMove(Thumb, stick + new Vector2(offset, 0));
    }

    static Vector2 Button(ControlAction control) =>
        PlayedGame.PixelOf(OnScreenKeyHandler.Instance!.controlBtns[(int)control]!);
}
