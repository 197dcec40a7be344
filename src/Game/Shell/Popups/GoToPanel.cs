using Engine.Interface;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Asks whether to go to the place where a goal can be reached.</summary>
public sealed class GoToPanel : SinglePanel<GoToPanel>
{
    Action? onGo;

    public Label goalText = null!;

    /// <param name="goal">The goal's title.</param>
    public void SetUp(string goal, Action? onGo)
    {
        (goalText.Text, this.onGo) = (goal, onGo);
        Show();
    }

    /// <summary>Closes the panel, then leads to the place.</summary>
    public void Confirm()
    {
        var call = onGo;
        onGo = null;
        Close();
        call?.Invoke();
    }
}
