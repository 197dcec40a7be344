using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Game.Fight.Combat.ScreenControls;

namespace Game.Journey.Campaign.Lessons;

/// <summary>Shows a control in the stage as the player's hands know it: its key, its pad button, or its button on the screen.</summary>
public sealed class ControlHint : Component, IFrame
{
    const float WiderPerLetter = 0.3f;

    public ControlAction action;

    /// <summary>The cap of a key with its name, and the button on the screen.</summary>
    public GameObject cap = null!, button = null!;
    public WorldText keyName = null!;

    Device shown = Device.None;

    protected override void OnEnabled() => Frame();

    public void Frame()
    {
        var device = ControlsLayout.Device;
        if (device == shown) return;
        shown = device;
        var isPicture = device == Device.Touch || device == Device.Pad && action <= ControlAction.MoveRight;
        button.Shown = isPicture;
        cap.Shown = keyName.Object.Shown = !isPicture;
        if (isPicture) return;
        keyName.Text = KeyNames.Of(action, device);
        cap.Scale = new Vector2(1 + WiderPerLetter * (keyName.Text.Length - 1), 1);
    }
}
