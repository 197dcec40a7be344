using Game.Shell.Panels;

namespace Game.Shell.Popups;

public sealed class NotEnoughResourcePanel : SinglePanel<NotEnoughResourcePanel>
{
    public void SetUp() => Show();

    /// <summary>The button also opens the shop; see the template.</summary>
    public void OnClickToShop() => Close();
}
