using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell;
using Game.Shell.Kit;

namespace Game.Fight.Combat.ScreenControls;

/// <summary>The parts of a control on the screen. A locked control shows its lock icon instead of its button.</summary>
public sealed class ControlButton : Component
{
    public ControlAction action;
    public GameObject? button;

    /// <summary>The picture of the skill, for controls that have one.</summary>
    public Image? icon;
    public ColdDownProgress? ring;
    public ControlLockIcon? lockIcon;

    /// <summary>Played when a lesson asks for this control, and when the control is ready again.</summary>
    public ParticleEffect? highLight, ready;

    /// <summary>Shows the key or gamepad button, see <see cref="ControlsLayout"/>.</summary>
    public KeyCap? hint;

    /// <summary>Position and size while the player does not use touch.</summary>
    public Vector2 placeInRow;
    public float scaleInRow = 1;
}
