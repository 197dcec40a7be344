using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;

namespace Game.Combat.ScreenControls;

/// <summary>A small spark where a finger or the mouse comes down.</summary>
public sealed class TouchPointer : Component, IFrame
{
    public ParticleEffect ps = null!;

    public void Frame()
    {
        if (Devices.Touches is not [{ Phase: TouchPhase.Began } touch, ..]) return;
        Position = Owner<Canvas>()!.FromWindow(touch.Position);
        ps.Play();
    }
}
