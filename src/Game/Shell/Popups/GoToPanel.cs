using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Offers to lead the player somewhere.</summary>
public sealed class GoToPanel : SinglePanel<GoToPanel>
{
    Action? onGo;

    public void SetUp(Action? onGo)
    {
        this.onGo = onGo;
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
