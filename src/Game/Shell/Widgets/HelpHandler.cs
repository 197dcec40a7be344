using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Popups;

namespace Game.Shell.Widgets;

/// <summary>
/// Explains an element with a tooltip under the pointer or selection. If the element has a quiet button, holding it also
/// shows the explanation.
/// </summary>
public sealed class HelpHandler : Component, IHasTooltip
{
    /// <summary>The text key of the explanation.</summary>
    [NamesText] public string id = "";

    string? IHasTooltip.Tooltip => id.Length == 0 ? null : LocalizationHandler.GetText(id);

    protected override void OnCreated()
    {
        if (Get<Button>() is not { quiet: true } button) return;
        button.Pressed += OnClick;
        button.Released += OnHide;
    }

    /// <summary>Shows the explanation. Called at the start of a press.</summary>
    public void OnClick() => InforPopup.Create(tip => tip.SetUp(id, (Rect)Object.Placement!));

    public void OnHide() => InforPopup.Instance?.Close();
}
