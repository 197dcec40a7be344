using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Time;

namespace Game.Fight.Combat.Hud;

/// <summary>The combo badge. It rises a tier whenever the hunters have landed the hits that the current tier requires.</summary>
public sealed class ComboViewHandler : ComboElement
{
    static readonly float[] Opening = EaseOut(18), FadeIn = EaseOut(15), FadeOut = EaseOut(12);   // of background, rank, both

    public Image backImg = null!;   // the background
    public Image comboImg = null!;   // the rank

    /// <summary>The part that shakes. It contains both pictures.</summary>
    public Rect holder = null!;

    public ParticleEffect? startPS;   // played when the badge opens
    public ParticleEffect? ps;   // played when the rank appears
    public ParticleEffect? idlePS;   // played while the badge stays

    protected override Rect Shaken => holder;

    protected override void OnStart()
    {
        base.OnStart();
        ShowPictures(0);
    }

    protected override void Count(bool isNewSeries)
    {
        if (isNewSeries) (comboIndex, hitCount) = (-1, 0);
        if (++hitCount < requireHitCount) return;

        hitCount = 0;
        comboIndex = Math.Min(comboIndex + 1, Tiers.Length - 1);
        SetUp(comboIndex);
    }

    /// <summary>Shows the badge of a tier and plays its animation from the start.</summary>
    public void SetUp(int comboIndex)
    {
        ShowPictures(comboIndex);
        LoadTier(comboIndex);
        Restart();
    }

    void ShowPictures(int tier)
    {
        backImg.Sprite = SpriteLibrary.Get(Tiers[tier].backSprite);
        comboImg.Sprite = SpriteLibrary.Get(Tiers[tier].comboSprite);
        comboImg.SetNativeSize();
    }

    protected override IEnumerable<Wait> DoShow()
    {
        startPS?.Play();
        backImg.color = Color.White;
        SetRank(1, 0);
        foreach (var part in Opening)
        {
            SetBackground(0.8f + part / 3, part);
            yield return Wait.Step;
        }
        SetBackground(0.8f + 1 / 3f, 1);
        ps?.Play();
        idlePS?.Play();
        foreach (var part in FadeIn)
        {
            SetRank(1.6f - 0.6f * part, part);
            SetBackground(0.8f + 1 / 3f - 0.13f * part, 1);
            yield return Wait.Step;
        }
        SetRank(1, 1);
        var blink = 0f;
        foreach (var pulse in Pulses)
        {
            holder.Object.Scale = pulse;
            blink = Math.Min(blink + MathF.PI / 7, 2 * MathF.PI);
            comboImg.color = Color.White.WithAlpha(1 - Math.Max(0, MathF.Sin(blink)) / 5);
            yield return Wait.Step;
        }
        idlePS?.Stop();
        foreach (var part in FadeOut)
        {
            SetRank(1 - part / 5, 1 - part);
            backImg.Fill = 1 - part;
            backImg.color = backImg.color.WithAlpha(1 - part);
            yield return Wait.Step;
        }
        Object.Hide();
    }

    /// <summary>Sets size and fill of the background.</summary>
    void SetBackground(float scale, float fill)
    {
        backImg.Object.Scale = new Vector2(scale);
        backImg.Fill = fill;
    }

    /// <summary>Sets size and opacity of the rank.</summary>
    void SetRank(float scale, float alpha)
    {
        comboImg.Object.Scale = new Vector2(scale);
        comboImg.color = Color.White.WithAlpha(alpha);
    }
}
