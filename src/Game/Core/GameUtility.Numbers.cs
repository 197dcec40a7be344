using System.Globalization;
using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Core;

// Numbers and times as the player reads them.
partial class GameUtility
{
    /// <summary>A whole number with the thousands separator of the player's language: 24,850.</summary>
    public static string Amount(int amount) => amount.ToString("N0", LocalizationHandler.Numbers);

    /// <summary>
    /// Writes what <see cref="Amount"/> returns, without allocating, for numbers that change all the time. Returns the
    /// length.
    /// </summary>
    public static int Write(int amount, Span<char> text)
    {
        amount.TryFormat(text, out var length, "N0", LocalizationHandler.Numbers);
        return length;
    }

    /// <summary>
    /// Inserts a number for {0}, and picks singular or plural where the text offers both: "Take {0} [card|cards]".
    /// </summary>
    /// <param name="others">Values for {1} and so on.</param>
    public static string Pluralize(string text, int number, params ReadOnlySpan<object?> others)
    {
        for (var from = text.IndexOf('['); from >= 0; from = text.IndexOf('['))
            if (text.IndexOf('|', from) is > 0 and var middle && text.IndexOf(']', middle) is > 0 and var to)
                text = text[..from] + (number == 1 ? text[(from + 1)..middle] : text[(middle + 1)..to]) + text[(to + 1)..];
            else break;
        return string.Format(text, [number, .. others]);
    }

    /// <summary>A short label for a level: "Lv 12".</summary>
    public static string Level(int level) => string.Format(LocalizationHandler.GetText("Common/LevelShort", "Lv {0}"), level);

    /// <summary>A hunter's name in the player's language.</summary>
    public static string HunterName(int hunter) => LocalizationHandler.GetText(SheetDataManager.Instance.gameInfo.characterNameList[hunter]);

    /// <summary>Remaining time: 13d 06h 51m; 05:42:10 below a day; 42:10 below an hour.</summary>
    public static string Duration(TimeSpan left) =>
        left.Days > 0 ? string.Format(LocalizationHandler.GetText("Common/DaysAndTime", "{0}d {1}h {2}m"), left.Days, $"{left.Hours:00}", $"{left.Minutes:00}")
        : left.ToString(left.Hours > 0 ? @"hh\:mm\:ss" : @"mm\:ss", CultureInfo.InvariantCulture);

    /// <summary>Seconds with at most one decimal: 6.5 s.</summary>
    public static string Seconds(float value) =>
        string.Format(LocalizationHandler.GetText("Common/Seconds", "{0} s"), value.ToString("0.#", LocalizationHandler.Numbers));

    /// <summary>A number with at most two decimals: 1,012.5.</summary>
    public static string Number(float value) => value.ToString("#,0.##", LocalizationHandler.Numbers);

    /// <summary>The same with the sign for percent.</summary>
    public static string Percent(float value) => Number(value) + "%";
}
