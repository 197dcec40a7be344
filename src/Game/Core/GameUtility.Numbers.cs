using System.Globalization;
using Game.Core.Data.Localization;

namespace Game.Core;

// Small reckonings.
partial class GameUtility
{
    /// <summary>An amount of anything, its thousands set apart as the player's language does: 24,850.</summary>
    public static string Amount(int amount) => amount is > -1000 and < 1000
        ? amount.ToString(CultureInfo.InvariantCulture)
        : amount.ToString("N0", CultureInfo.InvariantCulture).Replace(",", LocalizationHandler.LANGUAGE switch
        {
            LanguageKey.Vietnamese or LanguageKey.Spanish or LanguageKey.Brazil or LanguageKey.Indonesian => ".",
            LanguageKey.Russian => "\u00a0",
            _ => ",",
        });

    /// <summary>Puts a number into a text. Where the words differ for one and for more, both stand in it: "Take {0} [card|cards]".</summary>
    public static string Counted(string text, int number)
    {
        for (var from = text.IndexOf('['); from >= 0; from = text.IndexOf('['))
            if (text.IndexOf('|', from) is > 0 and var middle && text.IndexOf(']', middle) is > 0 and var to)
                text = text[..from] + (number == 1 ? text[(from + 1)..middle] : text[(middle + 1)..to]) + text[(to + 1)..];
            else break;
        return string.Format(text, number);
    }

    /// <summary>A share with at most two decimals: 12.5%.</summary>
    public static string Percent(float value) => value.ToString("0.##", CultureInfo.InvariantCulture) + "%";
}
