using Engine.Input;
using Engine.Interface;
using Engine.Objects;

namespace Game.Fight.Combat.ScreenControls;

/// <summary>Names the key or pad button of a control. Who uses fingers or the mouse sees none.</summary>
public sealed class KeyCap : Component
{
    const float LeastWidth = 42, Border = 11;

    public Label keyName = null!;

    public void Show(ControlAction action, Device device)
    {
        Object.Shown = device != Device.Touch;
        keyName.Text = KeyNames.Of(action, device);
        Get<Rect>()!.Width = Math.Max(LeastWidth, keyName.TextSize.X + 2 * Border);
    }
}
