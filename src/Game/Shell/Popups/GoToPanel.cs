using Engine.Interface;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Offers to lead the player somewhere.</summary>
public sealed class GoToPanel : SinglePanel<GoToPanel>
{
    Action? onGo;

    public Label goalText = null!;

    /// <param name="goal">What can be reached there.</param>
    public void SetUp(string goal, Action? onGo)
    {
        (goalText.Text, this.onGo) = (goal, onGo);
        Show();
    }

    public void Confirm()
    {
        var call = onGo;
        onGo = null;
        Close();
        call?.Invoke();
    }
}
