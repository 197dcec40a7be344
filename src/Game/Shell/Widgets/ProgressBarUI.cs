using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Shell.Sound;

namespace Game.Shell.Widgets;

/// <summary>A progress bar with its numbers, such as "7/10", and a marker at its end.</summary>
public sealed class ProgressBarUI : Component
{
    const float FilledPerFrame = 0.1f;   // part of the remaining difference that is filled per frame
    const float SmallestDifference = 0.03f;   // remaining difference at which the animation ends

    public Image progressBar = null!;
    public Label? progressText;   // such as 7/10
    public Label? fromText, targetText;   // at the two ends, see SetTarget
    public Rect? tip;   // the marker at the end of the filled part

    Routine filling;
    float current;   // the shown value
    int start, total;   // the values at which the bar is empty and full

    /// <summary>Shows a value immediately. The bar is full at the total.</summary>
    public void SetValue(float current, int total)
    {
        filling.Stop();
        Draw(current, total);
    }

    /// <summary>Fills the bar from its start to a value, slowing down. The bar is full at the total.</summary>
    public void SetValueTween(float current, int total)
    {
        filling.Stop();
        filling = StartRoutine(Fill(current, total));
        if (!filling.IsRunning) Draw(current, total);   // the bar is hidden
        else if (current > 0) SoundManager.Play("ProgressBarUI.countSFX");
    }

    /// <summary>Writes its numbers in the current language.</summary>
    public void Refresh()
    {
        if (total > 0) Draw(current, total);
    }

    /// <summary>
    /// Sets the numbers at both ends, for a bar that does not start at 0. The target is only shown: the bar ends at the
    /// total of the next value.
    /// </summary>
    public void SetTarget(int from, int target)
    {
        start = from;
        fromText?.Text = GameUtility.Amount(from);
        targetText?.Text = GameUtility.Amount(target);
    }

    IEnumerator<Wait> Fill(float current, int total)
    {
        for (var shown = (float)start; MathF.Abs(shown - current) > SmallestDifference; shown += (current - shown) * FilledPerFrame)
        {
            Draw(shown, total);
            yield return Wait.Frame;
        }
        Draw(current, total);
    }

    void Draw(float current, int total)
    {
        (this.current, this.total) = (current, total);
        progressText?.Text = $"{GameUtility.Amount((int)current)}/{GameUtility.Amount(total)}";
        progressBar.Fill = (current - start) / (total - start);
        if (tip is not null) tip.At = tip.At with { X = (progressBar.Fill - 0.5f) * progressBar.Rect.Width };
    }
}
