using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell;
using Game.Shell.Kit;

namespace Game.Fight.Hunters.ScreenControls;

/// <summary>The parts of a control on the screen. A locked control shows its lock icon instead of its button.</summary>
public sealed class ControlButton : Component
{
    public ControlAction action;
    public GameObject? button;   // hidden while the control is locked

    /// <summary>The picture of the skill, for controls that have one.</summary>
    public Image? icon;
    public ColdDownProgress? ring;   // the cooldown
    public ControlLockIcon? lockIcon;
    public ParticleEffect? highLight;   // played while a lesson asks for this control
    public ParticleEffect? ready;   // played when the cooldown has ended

    /// <summary>Shows the key or gamepad button, see <see cref="ControlsLayout"/>.</summary>
    public KeyCap? hint;

    // While the player does not use touch, the controls form a row

    public Vector2 placeInRow;   // position in the row, in canvas units
    public float scaleInRow = 1;   // size in the row; 1 is the size for touch
}
