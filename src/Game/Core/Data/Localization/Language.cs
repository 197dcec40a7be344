using System.Globalization;

namespace Game.Core.Data.Localization;

/// <summary>
/// The languages, in the order of <see cref="Language.All"/>. Brazil is Portuguese. Saved as a number: add at the end.
/// </summary>
public enum LanguageKey
{
    English, Vietnamese, Japanese, Malaysian, Korean, ChineseTraditional, Spanish, Brazil, Indonesian, Thai, Russian,
}

/// <summary>
/// Everything about a language except its texts. A new language needs a name above, an entry below, a column with that name
/// in dataLocalization, and a picture in art/icons/languages.
/// </summary>
/// <param name="Name">In the language itself, so that players can always find their own.</param>
/// <param name="Code">The language's code for <see cref="Engine.Text.Fonts.Language"/>.</param>
/// <param name="Numbers">The separators of thousands and decimals.</param>
/// <param name="SystemLanguages">System languages for which the first start chooses this one. If empty, only players can.</param>
public sealed record Language(string Name, string Code, NumberFormatInfo Numbers, params string[] SystemLanguages)
{
    // Named after the separator of thousands
    static readonly NumberFormatInfo
        withCommas = NumberFormatInfo.InvariantInfo,
        withPoints = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," },
        withBlanks = new() { NumberGroupSeparator = "\u00a0", NumberDecimalSeparator = "," };

    public static readonly Language[] All =
    [
        new("English", "en", withCommas, "en"),
        new("Tiếng Việt", "vi", withPoints, "vi"),
        new("日本語", "ja", withCommas, "ja"),
        new("Bahasa Melayu", "ms", withCommas),
        new("한국어", "ko", withCommas, "ko"),
        new("繁體中文", "zh-Hant", withCommas, "zh-Hant", "zh-TW", "zh-HK", "zh-MO"),
        new("Español", "es", withPoints, "es"),
        new("Português", "pt-BR", withPoints, "pt"),
        new("Bahasa Indonesia", "id", withPoints, "id", "in"),
        new("ไทย", "th", withCommas, "th"),
        new("Русский", "ru", withBlanks, "ru", "uk"),
    ];

    public static Language Of(LanguageKey key) => All[(int)key];

    /// <summary>The game's language for a system language, such as "pt-BR" or "zh_TW.UTF-8". Null if there is none.</summary>
    public static LanguageKey? ForSystem(string systemLanguage)
    {
        var wanted = systemLanguage.Replace('_', '-').Replace('.', '-') + '-';
        var at = Array.FindIndex(All, language => language.SystemLanguages.Any(system => wanted.StartsWith(system + '-', StringComparison.OrdinalIgnoreCase)));
        return at < 0 ? null : (LanguageKey)at;
    }
}
