using Engine.Interface;
using Engine.Objects;
using Game.Shell.Popups;

namespace Game.Shell.Widgets;

/// <summary>Explains the thing that it stands on for as long as its button is held.</summary>
public sealed class HelpHandler : Component
{
    /// <summary>The key of the explanation.</summary>
    public string id = "";

    protected override void OnCreated()
    {
        if (Get<Button>() is not { } button) return;
        button.Pressed += OnClick;
        button.Released += OnHide;
    }

    public void OnClick() => InforPopup.Create(tip => tip.SetUp(id, (Rect)Object.Placement!));
    public void OnHide() => InforPopup.Instance?.Close();
}
