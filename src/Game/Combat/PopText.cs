using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;

namespace Game.Combat;

/// <summary>A floating text: it grows while it drifts, settles and fades.</summary>
public abstract class PopText : EffectAbstract
{
    public WorldText text = null!;

    /// <summary>The same words in the dark behind it, so that they read on any ground.</summary>
    public WorldText? back;

    public override bool IsUsing() => Object.Shown;

    protected void Write(ReadOnlySpan<char> words)
    {
        text.SetText(words);
        back?.SetText(words);
    }

    protected void Show(Vector2 pos, Color color, float growSize, float settleSize, float settleSeconds)
    {
        Object.Position = pos;
        Object.Show();
        StopAllRoutines();
        StartRoutine(DoPop(color, growSize, settleSize, settleSeconds));
    }

    IEnumerator<Wait> DoPop(Color color, float growSize, float settleSize, float settleSeconds)
    {
        const float Step = Clock.StepSeconds;
        var label = text.Object;
        label.LocalPosition = Vector2.Zero;
        var (scale, alpha, speed, drift) = (1.5f, 0f, 5f, Vector2.Zero);
        var side = Dice.Range(0, 2) * 2 - 1;

        for (; scale < growSize; drift += new Vector2(Step * side / 10, Step / 5))
        {
            scale += Step * speed;
            speed = Math.Min(speed + 10 * Step, 14);
            alpha += 10 * Step;
            label.LocalPosition += drift;
            Apply();
            yield return Wait.Step;
        }
        for (var left = settleSeconds; left > 0; left -= Step)
        {
            scale += (settleSize - scale) * 0.2f;
            alpha += 10 * Step;
            Apply();
            yield return Wait.Step;
        }
        for (alpha = 1; alpha > 0.02f; alpha -= 5 * Step)
        {
            scale -= Step / 100;
            Apply();
            yield return Wait.Step;
        }
        Object.Hide();

        void Apply()
        {
            label.Scale = new Vector2(scale);
            text.color = color.WithAlpha(Math.Clamp(alpha, 0, 1));
            if (back is not null) back.color = back.color.WithAlpha(text.color.A);
        }
    }
}
