using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Localization;

namespace Game.Shell.Kit;

/// <summary>Shows the time until something happens on its own label, and calls back then.</summary>
public sealed class Countdown : Component, IFrame
{
    DateTime end;
    Action? onEnd;
    (long Seconds, LanguageKey Language) shown;   // what the label shows now
    bool isRunning;

    /// <summary>The key of the text around the time. The time replaces {0}, or is added at the end.</summary>
    [NamesText] public string key = "";

    Label Text => field ??= Get<Label>()!;

    /// <summary>
    /// Shows the label and counts down to a moment of the game's clock. Calls back once, in the first frame after it in
    /// which the label is active.
    /// </summary>
    public void Until(DateTime moment, Action? onEnd = null)
    {
        (end, this.onEnd, isRunning, shown) = (moment, onEnd, true, (-1, default));
        Object.Show();
        if (Object.IsActive) Write();
    }

    /// <summary>Like <see cref="Until"/>, for a length of time from now.</summary>
    public void For(TimeSpan time, Action? onEnd = null) => Until(TimeManager.GetCurrentTime() + time, onEnd);

    /// <summary>Stops without calling back. The label keeps its text.</summary>
    public void Stop() => isRunning = false;

    public void Frame()
    {
        if (!isRunning || Write() > 0) return;
        isRunning = false;
        var call = onEnd;
        onEnd = null;
        call?.Invoke();
    }

    /// <summary>Updates the label and returns the remaining seconds.</summary>
    long Write()
    {
        var seconds = Math.Max(0, (long)Math.Ceiling((end - TimeManager.GetCurrentTime()).TotalSeconds));
        if (shown == (seconds, LocalizationHandler.LANGUAGE)) return seconds;
        shown = (seconds, LocalizationHandler.LANGUAGE);
        Text.Text = key.Length == 0 ? GameUtility.Duration(TimeSpan.FromSeconds(seconds))
            : InsertTime(LocalizationHandler.GetText(key), TimeSpan.FromSeconds(seconds));
        return seconds;
    }

    /// <summary>Puts a time into a text: in place of {0}, or at the end.</summary>
    public static string InsertTime(string text, TimeSpan time) =>
        text.Contains("{0}") ? string.Format(text, GameUtility.Duration(time)) : $"{text.TrimEnd()} {GameUtility.Duration(time)}";
}
