using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Effects;

namespace Game.Fight.Moves;

/// <summary>
/// An arrow that sticks in its target. It trembles, moves along with the target and fades out. Drawn behind the target,
/// so that its tip is hidden.
/// </summary>
public sealed class StuckArrow : EffectAbstract
{
    const float Life = 1.3f, FadeSeconds = 0.2f;   // seconds until it is gone, and the last of them, in which it fades

    /// <summary>Trembling: first angle in degrees, swings per second, and damping</summary>
    const float Swing = 9, Swings = 16, Calming = 7;

    public SpriteRenderer look = null!;

    GameObject? target;
    float angle, age;   // degrees; seconds

    public override bool IsUsing() => Object.Shown;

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
        Object.Rotation = angle + Swing * MathF.Exp(-Calming * age) * MathF.Sin(age * Swings * MathF.Tau);
        look.color = look.color.WithAlpha(Math.Min(1, (Life - age) / FadeSeconds));
        if (age >= Life || target is { IsActive: false }) Object.Hide();
    }
}
