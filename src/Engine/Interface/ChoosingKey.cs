using Engine.Input;

namespace Engine.Interface;

/// <summary>Enter, Space and the pad's lower button.</summary>
static class ChoosingKey
{
    public static bool IsStruck => Devices.WentDown(Key.Enter) || Devices.WentDown(Key.Space) || Devices.WentDown(PadButton.FaceDown);
    public static bool IsDown => Devices.IsDown(Key.Enter) || Devices.IsDown(Key.Space) || Devices.IsDown(PadButton.FaceDown);
}
