using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Fight.Hunters.ScreenControls;
using Game.Shell;
using Game.Shell.Kit;

namespace Game.Journey.Campaign.Lessons;

/// <summary>Shows a control in the world for the player's device: a key, a gamepad button, or the button on the screen.</summary>
public sealed class ControlHint : Component, IFrame
{
    const float CapWidth = 0.83f;   // of the key cap's drawing, in units
    const float Border = 0.45f;   // by how much the cap must be wider than the key's name, in units

    public ControlAction action;

    public GameObject cap = null!;   // a key cap, widened to fit the key's name
    public GameObject button = null!;   // a picture, for touch screens and the stick of gamepads
    public WorldText keyName = null!;

    (Device, PadMake, LanguageKey) shownFor;

    protected override void OnEnabled() => Frame();

    /// <summary>Runs once per frame: draws the control again if the device or the language has changed.</summary>
    public void Frame()
    {
        var device = ControlsLayout.Device;
        var now = (device, Devices.PadMake, LocalizationHandler.LANGUAGE);
        if (now == shownFor) return;
        shownFor = now;
        var isPicture = device == Device.Touch || device == Device.Pad && action <= ControlAction.MoveRight;
        button.Shown = isPicture;
        cap.Shown = keyName.Object.Shown = !isPicture;
        if (isPicture) return;
        keyName.Text = KeyNames.Of(action, device);
        cap.Scale = new Vector2(Math.Max(1, (keyName.Extent.X + Border) / CapWidth), 1);
    }
}
