using Engine;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Shell.Kit;

/// <summary>
/// Shows a text in the player's language, on the label or world text beside it. The text in the template stays if the key is
/// unknown.
/// </summary>
public sealed class LocalizationTextUI : Component
{
    string key = "";

    /// <summary>The text's key, as Area/Name. If it is empty, the label keeps its text.</summary>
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
        else if (Get<WorldText>() is { } worldText) worldText.Text = text.text;
    }
}
