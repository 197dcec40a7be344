using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;

namespace Game.Fight.Combat.Effects;

/// <summary>
/// An arrow that sticks in its target. It trembles, moves along with the target and fades out. Drawn behind the target,
/// so that its tip is hidden.
/// </summary>
public sealed class StuckArrow : EffectAbstract
{
    const float Life = 1.3f;   // seconds until the arrow is gone
    const float FadeSeconds = 0.2f;   // the last of them, in which it fades

    const float FirstSwing = 9;   // how far the arrow trembles at first, in degrees
    const float SwingsPerSecond = 16;
    const float Damping = 7;   // how fast the trembling fades: higher is faster

    public SpriteRenderer look = null!;

    GameObject? target;   // null for the ground or a wall
    float angle;   // of the arrow at rest, in degrees
    float age;   // seconds since the arrow has hit

    public override bool IsUsing() => Object.Shown;

    /// <summary>Shows the arrow in its target.</summary>
    /// <param name="body">The target; null for the ground or a wall.</param>
    public void Stick(Sprite arrow, GameObject? body, Vector2 tip, float angle)
    {
        (look.sprite, target, this.angle, age) = (arrow, body, angle, 0);
        Object.Position = tip;
        if (body != null) Follow(body, tip - body.Position);
        Object.Show();
        Frame();
    }

    public override void Frame()
    {
        base.Frame();
        age += Clock.FrameSeconds;
        Object.Rotation = angle + FirstSwing * MathF.Exp(-Damping * age) * MathF.Sin(age * SwingsPerSecond * MathF.Tau);
        look.color = look.color.WithAlpha(Math.Min(1, (Life - age) / FadeSeconds));
        if (age >= Life || target is { IsActive: false }) Object.Hide();
    }
}
