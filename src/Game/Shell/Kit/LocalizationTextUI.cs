using Engine;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Shell.Kit;

/// <summary>
/// Keeps the text beside it, on a screen or in the world, in the player's language. What it says in its template stays if
/// the key is unknown.
/// </summary>
public sealed class LocalizationTextUI : Component
{
    string key = "";

    /// <summary>The text's key, as Area/Name. Without one, the label keeps what it says.</summary>
    [NamesText]
    public string textID
    {
        get => key;
        set
        {
            key = value;
            if (IsActive) OnLanguageChanged(LocalizationHandler.LANGUAGE);
        }
    }

    protected override void OnEnabled()
    {
        LocalizationHandler.onLanguageChanged -= OnLanguageChanged;
        LocalizationHandler.onLanguageChanged += OnLanguageChanged;
        OnLanguageChanged(LocalizationHandler.LANGUAGE);
    }

    protected override void OnDisabled() => LocalizationHandler.onLanguageChanged -= OnLanguageChanged;

    void OnLanguageChanged(LanguageKey language)
    {
        if (key == "") return;
        if (LocalizationHandler.Find(key) is not { } text)
        {
            if (SheetDataManager.Instance is { isReady: true }) Log.Error($"{Object.Name} shows the unknown text \"{textID}\"");
        }
        else if (Get<Label>() is { } label) label.Text = text.text;
        else if (Get<WorldText>() is { } words) words.Text = text.text;
    }
}
