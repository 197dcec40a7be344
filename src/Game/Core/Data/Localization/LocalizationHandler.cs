using System.Globalization;
using Engine;
using Engine.Storage;
using Engine.Text;
using Game.Core.Registry;

namespace Game.Core.Data.Localization;

/// <summary>The player's language, and all texts in it.</summary>
public static class LocalizationHandler
{
    const string ChosenKey = "Lang";   // this preference exists once the first start has chosen a language
    const string LanguagePreference = "Language";   // this preference holds the number of the LanguageKey

    public static LanguageKey LANGUAGE { get; private set; }

    /// <summary>The number format of the player's language, for every number that the player sees.</summary>
    public static NumberFormatInfo Numbers => Language.Of(LANGUAGE).Numbers;

    /// <summary>The languages of the player's system, preferred ones first, such as "pt-BR" or "zh_TW.UTF-8".</summary>
    public static IReadOnlyList<string> SystemLanguages { private get; set; } = [];

    /// <summary>Raised after the language has changed, with the new one.</summary>
    public static event Action<LanguageKey>? onLanguageChanged;

    /// <summary>
    /// Loads the player's language. The first start chooses it by the system's languages, later only the settings change
    /// it. Removes all handlers of <see cref="onLanguageChanged"/>.
    /// </summary>
    public static void Init()
    {
        onLanguageChanged = null;
        if (!Preferences.Has(ChosenKey))
        {
            Preferences.Set(ChosenKey, 1);
            var known = SystemLanguages.Select(Language.ForSystem).FirstOrDefault(static language => language != null);
            Preferences.Set(LanguagePreference, (int)(known ?? LanguageKey.English));
        }
        var stored = (LanguageKey)Preferences.GetInt(LanguagePreference);
        ChangeLanguage(Enum.IsDefined(stored) ? stored : LanguageKey.English);
        Log.Info($"LANG:{LANGUAGE}");
    }

    /// <summary>Switches all texts to a language, and stores it for the next start.</summary>
    public static void ChangeLanguage(LanguageKey language)
    {
        LANGUAGE = language;
        Preferences.Set(LanguagePreference, (int)language);
        Fonts.Language = Language.Of(language).Code;
        onLanguageChanged?.Invoke(language);
    }

    /// <summary>The text of a key. The default text for an unknown key, or while the tables are not loaded.</summary>
    public static string GetText(string key, string defaultText = "") => Find(key)?.text ?? defaultText;

    /// <summary>The text and its font. Null for an unknown key, or while the tables are not loaded.</summary>
    public static LocalizationTextPackage? Find(string key) =>
        SheetDataManager.Instance is { isReady: true } tables ? tables.localizationData.Get(LANGUAGE).Get(key) : null;
}
