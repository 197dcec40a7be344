using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Storage;

namespace Game.Fight.Hunters.ScreenControls;

/// <summary>
/// Arranges the controls on the screen. For touch there are a stick and large buttons under the thumbs. With keys, mouse or
/// gamepad these shrink into a row that shows cooldowns and keys. A tap beside all buttons brings the large ones back. For
/// left-handed players stick and buttons change sides.
/// </summary>
public sealed class ControlsLayout : Component, IFrame
{
    const float Speed = 0.22f;   // share of the remaining way that controls move per frame between the layouts
    const float CapDrop = 42;   // how far key caps hang below the middle of their button, in canvas units
    const string MirroredKey = "ControlsMirrored";   // of the preference

    public FadeGroup stick = null!;

    /// <summary>The stick's base within its area.</summary>
    public Rect stickBase = null!;

    ControlButton[] buttons = [];
    Vector2[] touchPlaces = [];   // places of the buttons for touch, for right-handed players
    float row;   // 0 in the layout for touch, 1 in the row, between them on the way
    float width;   // of the screen, in canvas units
    Vector2 stickHome;   // place of the stick's base, for right-handed players
    Device shown = Device.None;   // the device whose keys the controls show

    /// <summary>The device for which the controls are arranged.</summary>
    public static Device Device { get; private set; } = Device.Keys;

    static bool IsMirrored => Preferences.GetInt(MirroredKey) == 1;

    /// <summary>The value of <see cref="row"/> for the device that is shown.</summary>
    int Goal => shown == Device.Touch ? 0 : 1;

    /// <summary>Lets stick and buttons change sides, and remembers that.</summary>
    public void Mirror()
    {
        Preferences.Set(MirroredKey, IsMirrored ? 0 : 1);
        PlaceStick();
        Place();
    }

    /// <summary>Puts the stick on the left, or on the right for left-handed players.</summary>
    void PlaceStick()
    {
        width = Get<Rect>()!.Width;
        var area = stick.Get<Rect>()!;
        area.At = area.At with { X = IsMirrored ? width - area.Width : 0 };
        stickBase.At = stickHome with { X = IsMirrored ? area.Width - stickHome.X : stickHome.X };
        stick.Get<JoyStick>()!.SetRestingPlace();
    }

    protected override void OnCreated()
    {
        stickHome = stickBase.At;
        buttons = [.. AllBelow<ControlButton>(includeHidden: true).Where(static button => button.hint is not null)];
        touchPlaces = [.. buttons.Select(static button => button.Get<Rect>()!.At)];
        Show(Devices.LastUsed == Device.None ? Device.Keys : Devices.LastUsed);
        row = Goal;
        PlaceStick();
        Place();
    }

    public void Frame()
    {
        var used = Devices.LastUsed;
        if (used != shown && (used != Device.Touch || IsFreeAreaTapped())) Show(used);

        if (width != Get<Rect>()!.Width) PlaceStick();
        else if (row == Goal) return;
        row += (Goal - row) * Speed;
        if (Math.Abs(Goal - row) < 0.004f) row = Goal;
        Place();
    }

    /// <summary>Whether a press has just begun beside all buttons.</summary>
    static bool IsFreeAreaTapped()
    {
        foreach (var pointer in Pointers.Down)
            if (pointer.Pressed is null) return true;
        return false;
    }

    /// <summary>Writes the keys or buttons of a device on the controls.</summary>
    void Show(Device device)
    {
        if (device == Device.None) return;
        Device = shown = device;
        foreach (var button in buttons)
        {
            var cap = button.hint!;
            cap.Show(button.action, device);
            cap.Object.Scale = new Vector2(1 / button.scaleInRow);
            cap.Get<Rect>()!.At = new Vector2(0, -CapDrop / button.scaleInRow);
        }
    }

    /// <summary>Places the controls in one of the two layouts, or on their way between them.</summary>
    void Place()
    {
        stick.alpha = 1 - row;
        stick.ignoresPresses = shown != Device.Touch;
        for (var i = 0; i < buttons.Length; i++)
        {
            var home = IsMirrored ? touchPlaces[i] with { X = -width - touchPlaces[i].X } : touchPlaces[i];
            buttons[i].Get<Rect>()!.At = Vector2.Lerp(home, buttons[i].placeInRow, row);
            buttons[i].Object.Scale = new Vector2(1 + (buttons[i].scaleInRow - 1) * row);
        }
    }
}
