using System.Globalization;
using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Core;

// Small reckonings.
partial class GameUtility
{
    /// <summary>An amount of anything, its thousands set apart as the player's language does: 24,850.</summary>
    public static string Amount(int amount) => amount.ToString("N0", LocalizationHandler.Numbers);

    /// <summary>The same for numbers that change all the time. Answers the length.</summary>
    public static int Write(int amount, Span<char> text)
    {
        amount.TryFormat(text, out var length, "N0", LocalizationHandler.Numbers);
        return length;
    }

    /// <summary>Puts a number into a text. Where the words differ for one and for more, both stand in it: "Take {0} [card|cards]".</summary>
    /// <param name="others">What stands in it besides: {1} and so on.</param>
    public static string Counted(string text, int number, params ReadOnlySpan<object?> others)
    {
        for (var from = text.IndexOf('['); from >= 0; from = text.IndexOf('['))
            if (text.IndexOf('|', from) is > 0 and var middle && text.IndexOf(']', middle) is > 0 and var to)
                text = text[..from] + (number == 1 ? text[(from + 1)..middle] : text[(middle + 1)..to]) + text[(to + 1)..];
            else break;
        return string.Format(text, [number, .. others]);
    }

    /// <summary>Small badge with a level: "Lv 12".</summary>
    public static string Level(int level) => string.Format(LocalizationHandler.GetText("Common/LevelShort", "Lv {0}"), level);

    /// <summary>As the player's language writes it.</summary>
    public static string HunterName(int hunter) => LocalizationHandler.GetText(SheetDataManager.Instance.gameInfo.characterNameList[hunter]);

    /// <summary>Time that is left: 13d 06h 51m, 05:42:10 from one hour on, 42:10 below.</summary>
    public static string Clock(TimeSpan left) =>
        left.Days > 0 ? string.Format(LocalizationHandler.GetText("Common/DaysAndTime", "{0}d {1}h {2}m"), left.Days, $"{left.Hours:00}", $"{left.Minutes:00}")
        : left.ToString(left.Hours > 0 ? @"hh\:mm\:ss" : @"mm\:ss", CultureInfo.InvariantCulture);

    /// <summary>A short time: 6.5 s.</summary>
    public static string Seconds(float value) =>
        string.Format(LocalizationHandler.GetText("Common/Seconds", "{0} s"), value.ToString("0.#", LocalizationHandler.Numbers));

    /// <summary>A share with at most two decimals: 12.5%.</summary>
    public static string Percent(float value) => value.ToString("#,0.##", LocalizationHandler.Numbers) + "%";
}
