using Engine.Interface;
using Engine.Objects;
using Game.Shell.Kit;

namespace Game.Shell.Widgets;

/// <summary>The header of a page among several. What stands on it shows whether it is the open one.</summary>
public sealed class TabButton : Component
{
    public GameObject? selectMark;
    public Label? titleText;

    /// <summary>Operations that a tap runs.</summary>
    [Calls] public string click = "";

    public event Action? onClick;

    public void OnClick()
    {
        onClick?.Invoke();
        Call.Run(this, click);
    }

    public void SetText(string title) => titleText?.Text = title;

    public void SetActive(bool active)
    {
        selectMark?.Shown = active;
        Get<TabLook>()?.Active = active;
        foreach (var part in AllBelow<StateHandler>()) part.SetState(active ? StatusState.Unlock : StatusState.Lock);
    }
}
