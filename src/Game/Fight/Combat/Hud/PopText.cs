using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Game.Fight.Combat.Effects;

namespace Game.Fight.Combat.Hud;

/// <summary>A floating text: it grows while it drifts, settles and fades. Overlapping texts move apart.</summary>
public abstract class PopText : EffectAbstract, IFixedStep
{
    enum Phase : byte { Growing, Settling, Fading }

    const float SharePerStep = 0.45f;   // share of an overlap that disappears per physics step
    const float DigitHeight = 0.7f;   // height of digits, as a share of the line's height

    const float Gap = 0.6f;   // as a share of the line's height: about a digit, so that two numbers side by side do not read as one

    static readonly List<PopText> visibleTexts = [];

    /// <summary>The part that grows and drifts. It contains the texts.</summary>
    public GameObject words = null!;

    public WorldText text = null!;

    /// <summary>A dark copy behind the text, which makes it readable on any background.</summary>
    public WorldText? back;

    /// <summary>Height above the given position, in units, so that the text does not cover the fighter.</summary>
    public float lift;

    /// <summary>Width of the picture in front of the text, in units; 0 if there is none.</summary>
    public float pictureWidth;

    Phase phase;
    Color color;
    Vector2 drift;   // units per physics step
    float growSize;   // the size to which the text grows first
    float settleSize;   // the size at which it then settles
    float settleSecondsLeft;   // until it fades
    float scale, alpha;   // now
    float speed;   // growth per second
    int side;   // to which the text drifts: -1 or 1

    public override bool IsUsing() => Object.Shown;

    protected override void OnEnabled() => visibleTexts.Add(this);

    protected override void OnDisabled()
    {
        base.OnDisabled();
        visibleTexts.Remove(this);
    }

    protected void Write(ReadOnlySpan<char> words)
    {
        text.SetText(words);
        back?.SetText(words);
    }

    /// <summary>Shows the text: it grows to the first size, settles at the second for some seconds, and fades.</summary>
    protected void Show(Vector2 pos, Color color, float growSize, float settleSize, float settleSeconds)
    {
        (this.color, this.growSize, this.settleSize, settleSecondsLeft) = (color, growSize, settleSize, settleSeconds);
        (phase, scale, alpha, speed, drift) = (Phase.Growing, 1.5f, 0, 5, Vector2.Zero);
        side = Dice.Range(0, 2) * 2 - 1;
        words.LocalPosition = Vector2.Zero;
        Object.Position = pos + new Vector2(0, lift);
        Object.SiblingIndex = Object.Parent!.Children.Count - 1;   // the newest is in front
        Object.Show();
        Apply();
    }

    /// <summary>Changes the colour of the text that has just been shown.</summary>
    protected void Recolor(Color color) => this.color = color;

    public void Step(float seconds)
    {
        switch (phase)
        {
            case Phase.Growing:
                scale += seconds * speed;
                speed = Math.Min(speed + 10 * seconds, 14);
                alpha += 10 * seconds;
                words.LocalPosition += drift;
                drift += new Vector2(seconds * side / 10, seconds / 5);
                if (scale >= growSize) phase = Phase.Settling;
                break;
            case Phase.Settling:
                scale += (settleSize - scale) * 0.2f;
                alpha += 10 * seconds;
                settleSecondsLeft -= seconds;
                if (settleSecondsLeft <= 0) (phase, alpha) = (Phase.Fading, 1);
                break;
            case Phase.Fading:
                scale -= seconds / 100;
                alpha -= 5 * seconds;
                if (alpha <= 0.02f) Object.Hide();
                break;
        }
        AvoidOverlaps();
        Apply();
    }

    /// <summary>Moves apart from overlapping texts: the upper one rises, or both move sideways if that is shorter.</summary>
    void AvoidOverlaps()
    {
        foreach (var other in visibleTexts)
        {
            if (other == this) continue;
            var offset = words.Position - other.words.Position;
            var overlap = (Size + other.Size) / 2 - Vector2.Abs(offset);
            if (overlap.X <= 0 || overlap.Y <= 0) continue;
            if (overlap.X < overlap.Y) words.LocalPosition += new Vector2(MathF.CopySign(overlap.X, offset.X) * SharePerStep, 0);
            else if (offset.Y > 0) words.LocalPosition += new Vector2(0, overlap.Y * SharePerStep);
        }
    }

    /// <summary>Width and height that other texts leave free, in units.</summary>
    Vector2 Size => new Vector2(text.Extent.X + pictureWidth + text.Extent.Y * Gap, text.Extent.Y * DigitHeight) * scale;

    /// <summary>Shows the present size and opacity.</summary>
    void Apply()
    {
        words.Scale = new Vector2(scale);
        text.color = color.WithAlpha(Math.Clamp(alpha, 0, 1));
        if (back is not null) back.color = back.color.WithAlpha(text.color.A);
    }
}
