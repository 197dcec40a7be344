using Engine.Input;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Kit;

/// <summary>Names the key or pad button of a control. Who uses fingers or the mouse sees none.</summary>
public sealed class KeyCap : Component, IFrame
{
    const float LeastWidth = 42, Border = 11;

    public Label keyName = null!;

    ControlAction action;
    Device device;
    PadMake make;

    public void Show(ControlAction action, Device device)
    {
        (this.action, this.device, make) = (action, device, Devices.PadMake);
        Object.Shown = device != Device.Touch;
        keyName.Text = KeyNames.Of(action, device);
        Get<Rect>()!.Width = Math.Max(LeastWidth, keyName.TextSize.X + 2 * Border);
    }

    /// <summary>Another pad has other signs.</summary>
    public void Frame()
    {
        if (make != Devices.PadMake) Show(action, device);
    }
}
