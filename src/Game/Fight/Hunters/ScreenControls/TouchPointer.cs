using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;

namespace Game.Fight.Hunters.ScreenControls;

/// <summary>Shows a small ring where a finger touches the screen. A mouse click attacks instead.</summary>
public sealed class TouchPointer : Component, IFrame
{
    public ParticleEffect ps = null!;

    public void Frame()
    {
        if (Devices.LastUsed != Device.Touch || Devices.Touches is not [{ Phase: TouchPhase.Began } touch, ..]) return;
        Position = Owner<Canvas>()!.FromWindow(touch.Position);
        ps.Play();
    }
}
