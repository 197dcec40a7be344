using Engine;
using Engine.Interface;
using Engine.Objects;

namespace Game.Data.Localization;

/// <summary>Keeps the label beside it in the player's language. What the label says in its template stays if the key is unknown.</summary>
public sealed class LocalizationTextUI : Component
{
    /// <summary>The text's key, as Area/Name.</summary>
    public string textID = "";

    protected override void OnEnabled()
    {
        LocalizationHandler.onLanguageChanged -= OnLanguageChanged;
        LocalizationHandler.onLanguageChanged += OnLanguageChanged;
        OnLanguageChanged(LocalizationHandler.LANGUAGE);
    }

    protected override void OnDisabled() => LocalizationHandler.onLanguageChanged -= OnLanguageChanged;

    void OnLanguageChanged(LanguageKey language)
    {
        if (LocalizationHandler.Find(textID) is not { } text) Log.Error($"{Object.Name} shows the unknown text \"{textID}\"");
        else if (Get<Label>() is { } label) label.Text = text.text;
    }
}
