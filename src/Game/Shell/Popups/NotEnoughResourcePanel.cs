using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Says that the player has too little of something. A button leads to the shop.</summary>
public sealed class NotEnoughResourcePanel : SinglePanel<NotEnoughResourcePanel>
{
    public void SetUp() => Show();

    /// <summary>Only closes the panel. The button also opens the shop, which its template says.</summary>
    public void OnClickToShop() => Close();
}
