/*
 * Drives Pads with SDL's virtual joysticks, so that no hardware is needed. A test plugs in a pad,
 * sets its stick or buttons and calls Frame, which carries SDL's events to Pads, advances the
 * world and sends the rumble. The outcome is read from the static Devices and Rumble classes, and
 * from isLost, which the callback given to Pads sets. Values set on a virtual joystick reach the
 * game only with the next Frame.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Desktop.Input;
using Engine;
using Engine.Input;
using Engine.Time;
using SDL;
using static SDL.SDL3;

namespace Window.Tests;

/// <summary>Virtual gamepads, from being plugged in to being unplugged.</summary>
public sealed unsafe class PadTests : IDisposable
{
    readonly World world = new();
    readonly Pads pads;
    bool isLost;

    public PadTests()
    {
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);   // there is no window that could be in front
        Assert.True(SDL_Init(SDL_InitFlags.SDL_INIT_GAMEPAD), SDL_GetError());
        pads = new Pads(() => isLost = true);
    }

    public void Dispose()
    {
        world.Dispose();
        SDL_Quit();
    }

    /// <summary>
    /// With feel left null the pad has no rumble callback, which the vibration test uses to tell
    /// its two pads apart.
    /// </summary>
    static SDL_JoystickID PlugIn(ushort maker, ushort product, delegate* unmanaged[Cdecl]<nint, ushort, ushort, SDLBool> feel = null)
    {
        var kind = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            vendor_id = maker, product_id = product,
            Rumble = feel, naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT, nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
        };
        return SDL_AttachVirtualJoystick(&kind);
    }

    /// <summary>
    /// A pad must be opened before SDL reports its gamepad input, so the event of its arrival goes
    /// to Open and the others to Handle. Rumble is sent last, so that it follows what the world did
    /// in this frame.
    /// </summary>
    void Frame()
    {
        SDL_PumpEvents();
        SDL_Event next;
        while (SDL_PollEvent(&next))
            if (next.Type == SDL_EventType.SDL_EVENT_GAMEPAD_ADDED) pads.Open(next.gdevice.which);
            else pads.Handle(next);
        world.Frame();
        pads.SendRumble();
    }

    [Theory]
    [InlineData(0x045e, 0x02ea, PadMake.Xbox)]
    [InlineData(0x054c, 0x09cc, PadMake.PlayStation)]
    [InlineData(0x057e, 0x2009, PadMake.Nintendo)]
    [InlineData(0x1234, 0x5678, PadMake.Xbox)]   // an unknown make
    public void Pad_reports_its_make_and_buttons_until_it_is_unplugged(int maker, int product, PadMake make)
    {
        var id = PlugIn((ushort)maker, (ushort)product);
        Frame();
        // SDL counts how often a joystick is opened, so this handle is the test's own and is
        // closed before the pad is detached.
        var pad = SDL_OpenJoystick(id);
        SDL_SetJoystickVirtualButton(pad, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, true);
        SDL_SetJoystickVirtualAxis(pad, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, short.MinValue);
        Frame();

        Assert.True(Devices.IsDown(PadButton.FaceDown));
        Assert.True(Devices.IsDown(PadButton.StickLeft));
        Assert.Equal(make, Devices.PadMake);

        SDL_CloseJoystick(pad);
        SDL_DetachVirtualJoystick(id);
        Frame();
        Frame();
        Assert.False(Devices.IsDown(PadButton.FaceDown));
        Assert.True(isLost);
    }

    [Fact]
    public void Trembling_stick_of_another_pad_does_not_disturb_the_one_in_use()
    {
        var (used, idle) = (PlugIn(0x045e, 0x02ea), PlugIn(0x054c, 0x09cc));
        Frame();
        Tilt(used, short.MaxValue);
        Frame();
        // 32767 / 50 is 655, about two percent of a full tilt.
        Tilt(idle, short.MaxValue / 50);
        Frame();
        Assert.True(Devices.IsDown(PadButton.StickRight));

        SDL_DetachVirtualJoystick(idle);
        Frame();
        Assert.False(isLost);
        SDL_DetachVirtualJoystick(used);
        Frame();
        Frame();
        Assert.False(Devices.IsDown(PadButton.StickRight));
        Assert.True(isLost);   // though no button was ever pressed
    }

    /// <summary>
    /// SDL finds a joystick by its id only once it is open, so a Frame must lie between PlugIn and
    /// Tilt.
    /// </summary>
    static void Tilt(SDL_JoystickID id, int value) =>
        Assert.True(SDL_SetJoystickVirtualAxis(SDL_GetJoystickFromID(id), (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX, (short)value));

    /// <summary>
    /// Static because the unmanaged callback has no instance to reach; a test that uses it clears
    /// it first.
    /// </summary>
    static readonly List<ushort> vibrations = [];

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Vibrate(nint _, ushort low, ushort high)
    {
        vibrations.Add(low);
        return true;
    }

    [Fact]
    public void Pad_in_use_vibrates_until_the_game_pauses()
    {
        vibrations.Clear();
        var (still, id) = (PlugIn(0x054c, 0x09cc), default(SDL_JoystickID));
        Frame();
        Assert.False(Rumble.IsPossible);
        id = PlugIn(0x045e, 0x02ea, &Vibrate);
        Frame();
        Assert.True(Rumble.IsPossible);

        Rumble.Begin(1, 10);
        Frame();
        Assert.Empty(vibrations);   // the pad has not been used yet
        Tilt(id, short.MaxValue);
        Frame();
        Clock.Scale = 0;
        Frame();
        // Strength 1 becomes the full 65535; the 0 follows once the clock stands still.
        Assert.Equal([ushort.MaxValue, 0], vibrations);

        SDL_DetachVirtualJoystick(id);
        Frame();
        Assert.False(Rumble.IsPossible);
        SDL_DetachVirtualJoystick(still);
    }
}
