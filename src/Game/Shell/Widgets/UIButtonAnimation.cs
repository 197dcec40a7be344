using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>
/// Moves a button: it grows under the mouse, shrinks while it is pressed, pulses when it is clicked, and shakes if it is
/// disabled. Only the picture moves, not the area that can be clicked.
/// </summary>
public sealed class UIButtonAnimation : Component, IFrame, IPaintScope
{
    /// <summary>The motion that is playing. Refusing is the shake of a disabled button.</summary>
    enum Phase : byte { Rest, Pressing, Held, Releasing, Pulsing, Refusing }

    const float PressShrinkage = 0.05f, PulseSize = 0.025f, HoverGrowth = 0.03f;   // parts of the button's size
    const float HoverEase = 0.25f;   // part of the remaining growth per frame

    // Angles per frame
    const float PressStep = MathF.PI / 15;   // pressing and releasing take 8 frames each
    const float PulseStep = MathF.Tau / 10;   // a pulse takes 10 frames
    const float RefuseStep = MathF.Tau / 18;   // a shake takes 18 frames

    const float ShakeUnits = 9;   // canvas units to each side, less the second time

    Phase phase;
    float angle;   // progress of the phase
    float scale = 1;   // from pressing and pulsing
    float hover;   // growth under the mouse: from 0 to 1, fully grown
    float shake;   // canvas units to the right

    /// <summary>Plays the motion of a press. Does not press the button.</summary>
    public void Press() => StartPhase(Phase.Pressing);

    /// <summary>Plays the motion of a click.</summary>
    public void Pulse() => StartPhase(Phase.Pulsing);

    /// <summary>Shakes the button once, as for a click while it is disabled.</summary>
    public void Refuse() => StartPhase(Phase.Refusing);

    void StartPhase(Phase next) => (phase, angle) = (next, 0);

    public void Frame()
    {
        var button = Get<Button>();
        var isUnderMouse = button is { IsHovered: true, IsPressed: false, Clickable: true };
        hover += ((isUnderMouse ? 1 : 0) - hover) * HoverEase;

        if (phase is Phase.Pressing or Phase.Held && button is { IsPressed: false }) StartPhase(Phase.Releasing);
        if (phase is Phase.Rest or Phase.Held) return;

        angle += phase switch { Phase.Pulsing => PulseStep, Phase.Refusing => RefuseStep, _ => PressStep };
        var isOver = angle >= (phase is Phase.Pulsing or Phase.Refusing ? MathF.Tau : MathF.PI / 2);
        shake = phase == Phase.Refusing && !isOver ? MathF.Sin(2 * angle) * ShakeUnits * (1 - angle / MathF.Tau) : 0;
        scale = phase switch
        {
            Phase.Pressing => 1 - (isOver ? 1 : MathF.Sin(angle)) * PressShrinkage,
            Phase.Releasing => 1 - (isOver ? 0 : 1 - MathF.Sin(angle)) * PressShrinkage,
            Phase.Refusing => 1,
            _ => 1 + (isOver ? 0 : MathF.Sin(angle)) * PulseSize,
        };
        if (isOver) phase = phase == Phase.Pressing ? Phase.Held : Phase.Rest;
    }

    void IPaintScope.Enter(ref PaintState state)
    {
        var size = scale * (1 + hover * HoverGrowth);
        if (size == 1 && shake == 0 || Object.Placement is not Rect rect) return;
        var shift = Matrix3x2.CreateTranslation(shake * Canvas.PixelsPerUnit, 0);
        state.ToWindow = Matrix3x2.CreateScale(size, Object.ToWorld(rect.Centre)) * state.ToWindow * shift;
    }

    protected override void OnDisabled() => (phase, scale, hover, shake) = (Phase.Rest, 1, 0, 0);
}
