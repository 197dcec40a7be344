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

    public static LanguageKey LANGUAGE { get; private set; }

    /// <summary>How the player's language sets thousands and decimals apart. Every number that is read goes through it.</summary>
    public static NumberFormatInfo Numbers => Language.Of(LANGUAGE).Numbers;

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
            var known = SystemLanguages.Select(Language.Closest).FirstOrDefault(static language => language != null);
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
        Fonts.Language = Language.Of(language).Code;
        onLanguageChanged?.Invoke(language);
    }

    /// <summary>The text of a key; the default while the tables are not loaded, and for a key that they lack.</summary>
    public static string GetText(string key, string defaultText = "") => Find(key)?.text ?? defaultText;

    /// <summary>The text with the style of its font; null for an unknown key.</summary>
    public static LocalizationTextPackage? Find(string key) =>
        SheetDataManager.Instance is { isReady: true } tables ? tables.localizationData.Get(LANGUAGE).Get(key) : null;
}
