/*
 * Animates a floating text through three phases. A subclass fills in the words with Write and
 * starts the motion with Show, which resets all the state that Step then advances. Step changes
 * scale, opacity and drift, Apply copies them to the text and its backing, and the object hides
 * itself once faded, which makes IsUsing false again.
 */
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;

namespace Game.Combat;

/// <summary>A floating text: it grows while it drifts, settles and fades.</summary>
public abstract class PopText : EffectAbstract, IFixedStep
{
    enum Phase : byte { Growing, Settling, Fading }

    public WorldText text = null!;

    /// <summary>The same words in the dark behind it, so that they read on any ground.</summary>
    public WorldText? back;

    /// <summary>How far it stands above its place: whoever is hit shall be seen.</summary>
    public float lift;

    Phase phase;
    Color color;
    Vector2 drift;
    float growSize, settleSize, settling, scale, alpha, speed;
    int side;

    public override bool IsUsing() => Object.Shown;

    protected void Write(ReadOnlySpan<char> words)
    {
        text.SetText(words);
        back?.SetText(words);
    }

    protected void Show(Vector2 pos, Color color, float growSize, float settleSize, float settleSeconds)
    {
        (this.color, this.growSize, this.settleSize, settling) = (color, growSize, settleSize, settleSeconds);
        (phase, scale, alpha, speed, drift) = (Phase.Growing, 1.5f, 0, 5, Vector2.Zero);
        // Maps a roll of 0 to -1 and of 1 to 1, the side to which the text drifts.
        side = Dice.Range(0, 2) * 2 - 1;
        text.Object.LocalPosition = Vector2.Zero;
        Object.Position = pos + new Vector2(0, lift);
        Object.Show();
        Apply();
    }

    public void Step(float seconds)
    {
        switch (phase)
        {
            case Phase.Growing:
                scale += seconds * speed;
                speed = Math.Min(speed + 10 * seconds, 14);
                alpha += 10 * seconds;
                text.Object.LocalPosition += drift;
                // The drift itself grows each step, so the text moves off ever faster until it
                // settles.
                drift += new Vector2(seconds * side / 10, seconds / 5);
                if (scale >= growSize) phase = Phase.Settling;
                break;
            case Phase.Settling:
                // Closes a fifth of the gap per step, whatever the step's length: from 2 towards 1
                // it goes 1.8, 1.64, 1.512.
                scale += (settleSize - scale) * 0.2f;
                alpha += 10 * seconds;
                settling -= seconds;
                // Opacity has climbed past 1 unclamped; without the reset to 1, the fade would
                // first have to use up the surplus before anything showed.
                if (settling <= 0) (phase, alpha) = (Phase.Fading, 1);
                break;
            case Phase.Fading:
                scale -= seconds / 100;
                alpha -= 5 * seconds;
                if (alpha <= 0.02f) Object.Hide();
                break;
        }
        Apply();
    }

    void Apply()
    {
        text.Object.Scale = new Vector2(scale);
        text.color = color.WithAlpha(Math.Clamp(alpha, 0, 1));
        if (back is not null) back.color = back.color.WithAlpha(text.color.A);
    }
}
