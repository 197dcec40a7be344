using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell;
using Game.Shell.Kit;

namespace Game.Fight.Combat.ScreenControls;

/// <summary>The parts of one control on the screen. The badge lies beside the button, which is hidden while the control is locked.</summary>
public sealed class ControlButton : Component
{
    public ControlAction action;
    public GameObject? button;

    /// <summary>The picture of a skill.</summary>
    public Image? icon;
    public ColdDownProgress? ring;
    public ControlLockIcon? lockIcon;

    /// <summary>Asks for a press in a lesson; flashes when the control is ready again.</summary>
    public ParticleEffect? highLight, ready;

    /// <summary>Names its key, see <see cref="ControlsLayout"/>.</summary>
    public KeyCap? hint;

    /// <summary>Where and how large it stands while keys are used.</summary>
    public Vector2 placeInRow;
    public float scaleInRow = 1;
}
