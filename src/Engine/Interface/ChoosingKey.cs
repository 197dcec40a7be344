using Engine.Input;

namespace Engine.Interface;

/// <summary>The keys that choose the selected element: Enter, Space and the gamepad's lower button.</summary>
static class ChoosingKey
{
    public static bool WentDown => Devices.WentDown(Key.Enter) || Devices.WentDown(Key.Space) || Devices.WentDown(PadButton.FaceDown);
    public static bool IsDown => Devices.IsDown(Key.Enter) || Devices.IsDown(Key.Space) || Devices.IsDown(PadButton.FaceDown);
}
