using System.Globalization;

namespace Game.Core.Data.Localization;

/// <summary>The languages, in the order of <see cref="Language.All"/>. Saved as a number: add at the end.</summary>
public enum LanguageKey
{
    English, Vietnamese, Japanese, Malaysian, Korean, ChineseTraditional, Spanish, Brazil, Indonesian, Thai, Russian,
}

/// <summary>
/// All that the game knows of a language beside its texts. A new one is a name above, an entry below, a column of that name in
/// dataLocalization, and its sign in art/icons/languages.
/// </summary>
/// <param name="Name">What it calls itself, so that everybody finds the way back.</param>
/// <param name="Code">What typefaces call it.</param>
/// <param name="Numbers">How it sets thousands and decimals apart.</param>
/// <param name="Systems">What its names on systems begin with; a language without any is chosen by hand alone.</param>
public sealed record Language(string Name, string Code, NumberFormatInfo Numbers, params string[] Systems)
{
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

    /// <summary>For a system's "pt-BR" or "zh_TW.UTF-8"; null if nothing here comes close.</summary>
    public static LanguageKey? Closest(string systemLanguage)
    {
        var wanted = systemLanguage.Replace('_', '-').Replace('.', '-') + '-';
        var at = Array.FindIndex(All, language => language.Systems.Any(system => wanted.StartsWith(system + '-', StringComparison.OrdinalIgnoreCase)));
        return at < 0 ? null : (LanguageKey)at;
    }
}
