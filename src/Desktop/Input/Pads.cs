using Engine.Input;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL_GamepadAxis;
using static SDL.SDL_GamepadButton;
using static SDL.SDL_GamepadButtonLabel;
using static SDL.SDL3;

namespace Desktop.Input;

/// <summary>
/// Treats all pads as one: the one used last counts. The library releases the buttons of a pad that is unplugged, and
/// of all pads while another window is in front.
/// </summary>
/// <param name="lost">Called when the pad in use was unplugged or its battery is empty.</param>
sealed unsafe class Pads(Action lost)
{
    // A stick keeps its last direction between these two values, so that it does not flicker at the edge.
    const float TiltedFrom = 0.5f, UprightBelow = 0.35f;
    const uint LongestRumble = 1000;   // milliseconds, in case the game hangs

    static readonly Dictionary<SDL_GamepadButton, PadButton> buttons = new()
    {
        [SDL_GAMEPAD_BUTTON_DPAD_LEFT] = PadButton.Left, [SDL_GAMEPAD_BUTTON_DPAD_RIGHT] = PadButton.Right,
        [SDL_GAMEPAD_BUTTON_DPAD_UP] = PadButton.Up, [SDL_GAMEPAD_BUTTON_DPAD_DOWN] = PadButton.Down,
        [SDL_GAMEPAD_BUTTON_SOUTH] = PadButton.FaceDown, [SDL_GAMEPAD_BUTTON_EAST] = PadButton.FaceRight,
        [SDL_GAMEPAD_BUTTON_WEST] = PadButton.FaceLeft, [SDL_GAMEPAD_BUTTON_NORTH] = PadButton.FaceUp,
        [SDL_GAMEPAD_BUTTON_LEFT_SHOULDER] = PadButton.LeftShoulder, [SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER] = PadButton.RightShoulder,
        [SDL_GAMEPAD_BUTTON_BACK] = PadButton.Select, [SDL_GAMEPAD_BUTTON_START] = PadButton.Start,
        [SDL_GAMEPAD_BUTTON_LEFT_STICK] = PadButton.LeftThumb, [SDL_GAMEPAD_BUTTON_RIGHT_STICK] = PadButton.RightThumb,
    };

    static readonly (SDL_GamepadAxis Axis, int Side, PadButton Button)[] tilts =
    [
        (SDL_GAMEPAD_AXIS_LEFTX, -1, PadButton.StickLeft), (SDL_GAMEPAD_AXIS_LEFTX, 1, PadButton.StickRight),
        (SDL_GAMEPAD_AXIS_LEFTY, -1, PadButton.StickUp), (SDL_GAMEPAD_AXIS_LEFTY, 1, PadButton.StickDown),
        (SDL_GAMEPAD_AXIS_LEFT_TRIGGER, 1, PadButton.LeftTrigger), (SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, 1, PadButton.RightTrigger),
    ];

    /// <summary>The pad whose stick holds each direction, so that small movements of other sticks do not release it.</summary>
    readonly Dictionary<PadButton, SDL_JoystickID> tilted = [];
    readonly HashSet<SDL_JoystickID> canRumble = [];

    SDL_JoystickID used;
    float power;

    public void Open(SDL_JoystickID pad)
    {
        if (SDL_GetBooleanProperty(SDL_GetGamepadProperties(SDL_OpenGamepad(pad)), SDL_PROP_GAMEPAD_CAP_RUMBLE_BOOLEAN, false)) canRumble.Add(pad);
        Rumble.IsPossible = canRumble.Count > 0;
    }

    /// <summary>Sends the rumble that the game wants to the pad in use. Called after every frame.</summary>
    public void SendRumble()
    {
        if (power == Rumble.Strength) return;
        power = Rumble.Strength;
        var strength = (ushort)(power * ushort.MaxValue);
        SDL_RumbleGamepad(SDL_GetGamepadFromID(used), strength, strength, LongestRumble);
    }

    public void Handle(in SDL_Event next)
    {
        if (next.Type == SDL_EVENT_GAMEPAD_BUTTON_DOWN && next.gbutton.which != used) SwitchTo(next.gbutton.which);
        switch (next.Type)
        {
            case SDL_EVENT_GAMEPAD_BUTTON_DOWN when buttons.TryGetValue(next.gbutton.Button, out var button): DeviceFeed.Press(button); break;
            case SDL_EVENT_GAMEPAD_BUTTON_UP when buttons.TryGetValue(next.gbutton.Button, out var button): DeviceFeed.Release(button); break;
            case SDL_EVENT_GAMEPAD_AXIS_MOTION: Tilt(next.gaxis.which, next.gaxis.Axis, next.gaxis.value / (float)short.MaxValue); break;
            case SDL_EVENT_GAMEPAD_REMOVED: Close(next.gdevice.which); break;
        }
    }

    void SwitchTo(SDL_JoystickID pad)
    {
        used = pad;
        DeviceFeed.TakeUp(SDL_GetGamepadButtonLabel(SDL_GetGamepadFromID(pad), SDL_GAMEPAD_BUTTON_SOUTH) switch
        {
            SDL_GAMEPAD_BUTTON_LABEL_CROSS => PadMake.PlayStation,
            SDL_GAMEPAD_BUTTON_LABEL_B => PadMake.Nintendo,
            _ => PadMake.Xbox,
        });
    }

    void Close(SDL_JoystickID pad)
    {
        SDL_CloseGamepad(SDL_GetGamepadFromID(pad));
        canRumble.Remove(pad);
        Rumble.IsPossible = canRumble.Count > 0;
        if (pad != used) return;
        used = default;
        if (Devices.LastUsed == Device.Pad) lost();
    }

    void Tilt(SDL_JoystickID pad, SDL_GamepadAxis moved, float value)
    {
        foreach (var (axis, side, button) in tilts)
            if (axis != moved) continue;
            else if (value * side >= TiltedFrom)
            {
                if (pad != used) SwitchTo(pad);
                tilted[button] = pad;
                DeviceFeed.Press(button);
            }
            else if (value * side < UprightBelow && tilted.GetValueOrDefault(button) == pad) DeviceFeed.Release(button);
    }
}
