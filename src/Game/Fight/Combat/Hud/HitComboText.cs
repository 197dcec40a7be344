using System.Numerics;
using Engine.Interface;
using Engine.Time;
using Game.Core.Data.Localization;

namespace Game.Fight.Combat.Hud;

/// <summary>Shows the number of hits in a combo: "1 Hit", "2 Hits" ...</summary>
public sealed class HitComboText : ComboElement
{
    const string Number = "{0}";   // stands for the number in the translated text
    static readonly float[] FadeIn = EaseOut(15), FadeOut = EaseOut(12);

    public Label hitText = null!;

    int totalHitCount;   // hits of the series, in all tiers

    protected override Rect Shaken => Get<Rect>()!;

    protected override void Count(bool isNewSeries)
    {
        if (isNewSeries) (hitCount, totalHitCount, comboIndex) = (0, 0, -1);
        Restart();
        totalHitCount++;
        if (++hitCount >= requireHitCount)
        {
            hitCount = 0;
            comboIndex = Math.Min(comboIndex + 1, Tiers.Length - 1);
            LoadTier(comboIndex);
        }
        Write(totalHitCount == 1 ? LocalizationHandler.GetText("Battle/Hit", Number) : LocalizationHandler.GetText("Battle/Hits", Number));
    }

    /// <summary>Fills in the number without creating a string.</summary>
    void Write(string words)
    {
        var place = words.IndexOf(Number, StringComparison.Ordinal);
        Span<char> text = stackalloc char[40];
        text.TryWrite($"{words.AsSpan(0, place)}{totalHitCount}{words.AsSpan(place + Number.Length)}", out var length);
        hitText.SetText(text[..length]);
    }

    protected override IEnumerable<Wait> DoShow()
    {
        foreach (var part in FadeIn)
        {
            SetLook(1.6f - 0.6f * part, part);
            yield return Wait.Step;
        }
        SetLook(1, 1);
        foreach (var pulse in Pulses)
        {
            Object.Scale = pulse;
            yield return Wait.Step;
        }
        foreach (var part in FadeOut)
        {
            SetLook(1 - part / 5, 1 - part);
            yield return Wait.Step;
        }
        Object.Hide();
    }

    /// <summary>Sets size and opacity of the text.</summary>
    void SetLook(float scale, float alpha)
    {
        Object.Scale = new Vector2(scale);
        hitText.color = hitText.color.WithAlpha(alpha);
    }
}
