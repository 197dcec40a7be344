using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Effects;

namespace Game.Fight.Moves;

/// <summary>
/// An arrow that has hit: it trembles where it sticks, goes along with its victim and falls away. Painted behind the body,
/// as if it were in it.
/// </summary>
public sealed class StuckArrow : EffectAbstract
{
    const float Life = 1.3f, FadeSeconds = 0.2f;

    /// <summary>Trembling: degrees at first, swings per second, and how fast it calms down.</summary>
    const float Swing = 9, Swings = 16, Calming = 7;

    public SpriteRenderer look = null!;

    GameObject? victim;
    float angle, age;

    public override bool IsUsing() => Object.Shown;

    /// <param name="body">Null: it sticks in the ground or a wall.</param>
    public void Stick(Sprite arrow, GameObject? body, Vector2 tip, float angle)
    {
        (look.sprite, victim, this.angle, age) = (arrow, body, angle, 0);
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
        if (age >= Life || victim is { IsActive: false }) Object.Hide();
    }
}
