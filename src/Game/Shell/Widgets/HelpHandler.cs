using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Popups;

namespace Game.Shell.Widgets;

/// <summary>
/// Explains the thing that it stands on as long as the pointer or the keys rest on it. Where there is a quiet button,
/// which does nothing else, a finger that holds it is told as well.
/// </summary>
public sealed class HelpHandler : Component, INamed
{
    /// <summary>The key of the explanation.</summary>
    [NamesText] public string id = "";

    string? INamed.Name => id.Length == 0 ? null : LocalizationHandler.GetText(id);

    protected override void OnCreated()
    {
        if (Get<Button>() is not { quiet: true } button) return;
        button.Pressed += OnClick;
        button.Released += OnHide;
    }

    public void OnClick() => InforPopup.Create(tip => tip.SetUp(id, (Rect)Object.Placement!));
    public void OnHide() => InforPopup.Instance?.Close();
}
