using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Localization;

namespace Game.Shell.Kit;

/// <summary>The time until something happens, on its own label, and the moment at which it does.</summary>
public sealed class Countdown : Component, IFrame
{
    DateTime end;
    Action? onEnd;
    (long Seconds, LanguageKey Language) shown;
    bool isRunning;

    /// <summary>The text around the time: its key. The time stands in its {0}, else behind it.</summary>
    [NamesText] public string key = "";

    Label Text => field ??= Get<Label>()!;

    /// <summary>Counts by the game's clock. The call runs once, in the first frame after the end in which this is seen.</summary>
    public void Until(DateTime moment, Action? onEnd = null)
    {
        (end, this.onEnd, isRunning, shown) = (moment, onEnd, true, (-1, default));
        Object.Show();
        if (Object.IsActive) Write();
    }

    public void For(TimeSpan time, Action? onEnd = null) => Until(TimeManager.GetCurrentTime() + time, onEnd);

    /// <summary>Forgets the end.</summary>
    public void Stop() => isRunning = false;

    public void Frame()
    {
        if (!isRunning || Write() > 0) return;
        isRunning = false;
        var call = onEnd;
        onEnd = null;
        call?.Invoke();
    }

    /// <summary>Answers the seconds that are left.</summary>
    long Write()
    {
        var seconds = Math.Max(0, (long)Math.Ceiling((end - TimeManager.GetCurrentTime()).TotalSeconds));
        if (shown == (seconds, LocalizationHandler.LANGUAGE)) return seconds;
        shown = (seconds, LocalizationHandler.LANGUAGE);
        Text.Text = key.Length == 0 ? GameUtility.Duration(TimeSpan.FromSeconds(seconds)) : Words(LocalizationHandler.GetText(key), TimeSpan.FromSeconds(seconds));
        return seconds;
    }

    /// <summary>Puts a time into a text, wherever that wants it.</summary>
    public static string Words(string text, TimeSpan time) =>
        text.Contains("{0}") ? string.Format(text, GameUtility.Duration(time)) : $"{text.TrimEnd()} {GameUtility.Duration(time)}";
}
