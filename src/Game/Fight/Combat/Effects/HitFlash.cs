using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Effects;

/// <summary>Lets a figure that was hit flicker red and shake, for 20 physics steps.</summary>
public sealed class HitFlash : Component, IFixedStep
{
    const float StepAngle = MathF.PI / 10;   // added to the angle in each physics step

    /// <summary>The colours in which hunters and enemies flicker. That of enemies is paler, so that a hunter stands out among them.</summary>
    static readonly Color red = new(1, 0, 0), paleRed = new(1, 0.45f, 0.35f);

    Character figure = null!;
    Color hurt;   // one of these
    Color tint;
    float angle = MathF.Tau;   // progress of the flicker; it ends at a full circle
    float shakeRange;   // see Play

    protected override void OnCreated()
    {
        figure = Get<Character>()!;
        hurt = figure.IsHunter ? red : paleRed;
    }

    /// <summary>Ends the flicker, but leaves the colour as it is.</summary>
    protected override void OnDisabled() => angle = MathF.Tau;

    /// <summary>Starts the flicker.</summary>
    /// <param name="shakeRange">The figure shifts by up to this many units times the length of a physics step.</param>
    public void Play(float shakeRange) => (angle, tint, this.shakeRange) = (0, Color.White, shakeRange);

    /// <summary>Ends the flicker at once and gives the figure back its normal colour.</summary>
    public void Stop()
    {
        angle = MathF.Tau;
        figure.animControl.Tint(Color.White, default);
    }

    public void Step(float seconds)
    {
        if (angle >= MathF.Tau) return;
        tint = Color.Lerp(tint, (int)(angle / (MathF.PI / 4)) % 2 == 0 ? hurt : Color.White, 0.3f);
        if (angle >= 0.8f * MathF.PI) tint = Color.Lerp(tint, Color.White, 0.4f);
        figure.animControl.Tint(tint, Dice.InDisc() * Clock.StepSeconds * shakeRange);
        angle += StepAngle;
        if (angle >= MathF.Tau) Stop();
    }
}
