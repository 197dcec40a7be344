using Engine;

namespace Game.Data.Localization;

/// <summary>The current language, and every text in it.</summary>
public static class LocalizationHandler
{
    public static LanguageKey LANGUAGE { get; private set; }

    /// <summary>Raised after the language has changed, with the new one.</summary>
    public static event Action<LanguageKey>? onLanguageChanged;

    public static void ChangeLanguage(LanguageKey language)
    {
        LANGUAGE = language;
        onLanguageChanged?.Invoke(language);
    }

    /// <summary>The text of a key; the default while the tables are not loaded, and for a key that they lack.</summary>
    public static string GetText(string key, string defaultText = "") => Find(key)?.text ?? defaultText;

    /// <summary>The text with the style of its font; null for an unknown key.</summary>
    public static LocalizationTextPackage? Find(string key) =>
        SheetDataManager.Instance is { isReady: true } tables ? tables.localizationData.Get(LANGUAGE).Get(key) : null;
}
