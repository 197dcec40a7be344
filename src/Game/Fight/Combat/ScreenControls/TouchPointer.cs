using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;

namespace Game.Fight.Combat.ScreenControls;

/// <summary>A small ring where a finger comes down. The mouse needs none: it strikes.</summary>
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
