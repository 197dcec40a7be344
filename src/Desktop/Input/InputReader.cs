using System.Numerics;
using Engine.Input;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Desktop.Input;

/// <summary>Passes all input of keyboard, mouse, touch screen and pads to the game, in its order.</summary>
/// <param name="padLost">Called when the pad in use was disconnected.</param>
sealed unsafe class InputReader(Window window, Action padLost)
{
    const int Mouse = 0;   // number of the mouse as a finger; those on a touch screen start at 1

    readonly Pads pads = new(padLost);

    /// <summary>Called after the window's events have been fetched.</summary>
    /// <param name="listens">If false, the player's input is dropped.</param>
    public void Report(bool listens)
    {
        window.SetTextInput(Devices.IsTyping ? Devices.Caret : null);
        if (!Devices.IsTyping) DeviceFeed.Compose("");
        SDL_Event next;
        // Takes only the events that wait now. Those that they cause, such as a new size, can wait for the next frame.
        for (var waiting = Take(null, 0); waiting > 0 && Take(&next, 1) > 0; waiting--)
            if (next.Type == SDL_EVENT_GAMEPAD_ADDED) pads.Open(next.gdevice.which);
            else if (listens) Handle(next);
        pads.SendRumble();
    }

    /// <summary>Takes events and returns how many there were. With null, returns how many wait.</summary>
    static int Take(SDL_Event* events, int count) =>
        SDL_PeepEvents(events, count, SDL_EventAction.SDL_GETEVENT, (uint)SDL_EVENT_FIRST, (uint)SDL_EVENT_LAST);

    /// <summary>Releases everything that is held, because the window no longer hears of it.</summary>
    public void ReleaseAll() => DeviceFeed.ReleaseAll();

    void Handle(in SDL_Event next)
    {
        switch (next.Type)
        {
            case SDL_EVENT_KEY_DOWN: Press(next.key); break;
            case SDL_EVENT_KEY_UP: Set(KeyMap.Find(next.key.scancode), false); break;
            case SDL_EVENT_TEXT_EDITING: DeviceFeed.Compose(next.edit.GetText() ?? ""); break;
            case SDL_EVENT_TEXT_INPUT:
                foreach (var letter in (next.text.GetText() ?? "").EnumerateRunes()) DeviceFeed.Type(letter);
                break;

            case SDL_EVENT_MOUSE_MOTION: Point(next.motion.x, next.motion.y); break;
            case SDL_EVENT_MOUSE_WHEEL: DeviceFeed.Turn(next.wheel.y); break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP: Click(next.button); break;

            case SDL_EVENT_FINGER_DOWN or SDL_EVENT_FINGER_MOTION or SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED:
                // A touchpad moves the mouse.
                if (SDL_GetTouchDeviceType(next.tfinger.touchID) == SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT) Touch(next.tfinger);
                break;

            default: pads.Handle(next); break;
        }
    }

    void Press(in SDL_KeyboardEvent stroke)
    {
        var key = KeyMap.Find(stroke.scancode);
        if (key == Key.None || Devices.Composed.Length > 0) return;   // Enter and the arrows then belong to the system's input method
        if (stroke.repeat) DeviceFeed.Repeat(key);
        else if (key == Key.F11 || key == Key.Enter && (stroke.mod & SDL_Keymod.SDL_KMOD_ALT) != 0) window.IsFullScreen = !window.IsFullScreen;
        else Set(key, true);
    }

    static void Set(Key key, bool down)
    {
        if (key == Key.None) return;
        if (down) DeviceFeed.Press(key);
        else DeviceFeed.Release(key);
    }

    Vector2 Point(float x, float y)
    {
        var place = new Vector2(x, y) * window.PixelDensity;
        DeviceFeed.Point(place);
        DeviceFeed.TouchMove(Mouse, place);
        return place;
    }

    void Click(in SDL_MouseButtonEvent click)
    {
        var place = Point(click.x, click.y);
        var key = click.button switch
        {
            SDL_BUTTON_LEFT => Key.MouseLeft,
            SDL_BUTTON_RIGHT => Key.MouseRight,
            SDL_BUTTON_MIDDLE => Key.MouseMiddle,
            SDL_BUTTON_X1 => Key.MouseBack,
            SDL_BUTTON_X2 => Key.MouseForward,
            _ => Key.None,
        };
        Set(key, click.down);
        if (key != Key.MouseLeft) return;
        if (click.down) DeviceFeed.TouchDown(Mouse, place);
        else DeviceFeed.TouchUp(Mouse, place);
    }

    void Touch(in SDL_TouchFingerEvent finger)
    {
        var id = 1 + (int)((ulong)finger.fingerID % int.MaxValue);
        var place = new Vector2(finger.x * window.Width, finger.y * window.Height);
        switch (finger.type)
        {
            case SDL_EVENT_FINGER_DOWN: DeviceFeed.TouchDown(id, place); break;
            case SDL_EVENT_FINGER_MOTION: DeviceFeed.TouchMove(id, place); break;
            case SDL_EVENT_FINGER_CANCELED: DeviceFeed.TouchCancel(id, place); break;
            default: DeviceFeed.TouchUp(id, place); break;
        }
    }
}
