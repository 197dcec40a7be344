using System.Globalization;
using Engine;
using Engine.Storage;
using Engine.Text;
using Game.Core.Registry;

namespace Game.Core.Data.Localization;

/// <summary>The current language, and every text in it.</summary>
public static class LocalizationHandler
{
    const string ChosenKey = "Lang", LanguagePreference = "Language";

    /// <summary>What typefaces call the languages, in their order.</summary>
    static readonly string[] Codes = ["en", "vi", "ja", "ms", "ko", "zh-Hant", "es", "pt-BR", "id", "th", "ru"];

    static readonly NumberFormatInfo
        withPoints = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," },
        withBlanks = new() { NumberGroupSeparator = "\u00a0", NumberDecimalSeparator = "," };

    public static LanguageKey LANGUAGE { get; private set; }

    /// <summary>How the player's language sets thousands and decimals apart. Every number that is read goes through it.</summary>
    public static NumberFormatInfo Numbers => LANGUAGE switch
    {
        LanguageKey.Vietnamese or LanguageKey.Spanish or LanguageKey.Brazil or LanguageKey.Indonesian => withPoints,
        LanguageKey.Russian => withBlanks,
        _ => NumberFormatInfo.InvariantInfo,
    };

    /// <summary>What the player's system speaks, the most wanted first: as "pt-BR" or "zh_TW.UTF-8".</summary>
    public static IReadOnlyList<string> SystemLanguages { private get; set; } = [];

    /// <summary>Raised after the language has changed, with the new one.</summary>
    public static event Action<LanguageKey>? onLanguageChanged;

    /// <summary>Takes up the player's language. The first start chooses it by the system's; afterwards only the settings change it.</summary>
    public static void Init()
    {
        onLanguageChanged = null;
        if (!Preferences.Has(ChosenKey))
        {
            Preferences.Set(ChosenKey, 1);
            var known = SystemLanguages.Select(Closest).FirstOrDefault(static language => language != null);
            Preferences.Set(LanguagePreference, (int)(known ?? LanguageKey.English));
        }
        var stored = (LanguageKey)Preferences.GetInt(LanguagePreference);
        ChangeLanguage(Enum.IsDefined(stored) ? stored : LanguageKey.English);
        Log.Info($"LANG:{LANGUAGE}");
    }

    public static void ChangeLanguage(LanguageKey language)
    {
        LANGUAGE = language;
        Preferences.Set(LanguagePreference, (int)language);
        Fonts.Language = Codes[(int)language];
        onLanguageChanged?.Invoke(language);
    }

    /// <summary>The text of a key; the default while the tables are not loaded, and for a key that they lack.</summary>
    public static string GetText(string key, string defaultText = "") => Find(key)?.text ?? defaultText;

    /// <summary>The text with the style of its font; null for an unknown key.</summary>
    public static LocalizationTextPackage? Find(string key) =>
        SheetDataManager.Instance is { isReady: true } tables ? tables.localizationData.Get(LANGUAGE).Get(key) : null;

    /// <summary>Chinese is only offered in its traditional signs; Malaysian must be chosen by hand.</summary>
    static LanguageKey? Closest(string systemLanguage)
    {
        var parts = systemLanguage.Replace('_', '-').Split('-', '.');
        return parts[0].ToLowerInvariant() switch
        {
            "en" => LanguageKey.English,
            "id" or "in" => LanguageKey.Indonesian,
            "ja" => LanguageKey.Japanese,
            "ko" => LanguageKey.Korean,
            "pt" => LanguageKey.Brazil,
            "ru" or "uk" => LanguageKey.Russian,
            "es" => LanguageKey.Spanish,
            "th" => LanguageKey.Thai,
            "vi" => LanguageKey.Vietnamese,
            "zh" when !parts.Contains("Hans") && parts.Any(static part => part is "Hant" or "TW" or "HK" or "MO") => LanguageKey.ChineseTraditional,
            _ => null,
        };
    }
}
