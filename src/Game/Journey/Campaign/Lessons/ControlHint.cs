using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Fight.Combat.ScreenControls;
using Game.Shell;
using Game.Shell.Kit;

namespace Game.Journey.Campaign.Lessons;

/// <summary>Shows a control in the world for the player's device: a key, a gamepad button, or the button on the screen.</summary>
public sealed class ControlHint : Component, IFrame
{
    const float CapWidth = 0.83f, Border = 0.45f;   // width of the cap's drawing, and what the cap needs beyond the key's name

    public ControlAction action;

    /// <summary>The cap of a key with its name, and the button on the screen.</summary>
    public GameObject cap = null!, button = null!;
    public WorldText keyName = null!;

    (Device, PadMake, LanguageKey) shown;

    protected override void OnEnabled() => Frame();

    /// <summary>One frame: draws the control again if the device or the language has changed.</summary>
    public void Frame()
    {
        var device = ControlsLayout.Device;
        var now = (device, Devices.PadMake, LocalizationHandler.LANGUAGE);
        if (now == shown) return;
        shown = now;
        var isPicture = device == Device.Touch || device == Device.Pad && action <= ControlAction.MoveRight;
        button.Shown = isPicture;
        cap.Shown = keyName.Object.Shown = !isPicture;
        if (isPicture) return;
        keyName.Text = KeyNames.Of(action, device);
        cap.Scale = new Vector2(Math.Max(1, (keyName.Extent.X + Border) / CapWidth), 1);
    }
}
