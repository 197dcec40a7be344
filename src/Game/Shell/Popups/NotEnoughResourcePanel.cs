using Game.Shell.Panels;

namespace Game.Shell.Popups;

public sealed class NotEnoughResourcePanel : SinglePanel<NotEnoughResourcePanel>
{
    public void SetUp() => Show();

    /// <summary>The template's button opens the shop besides.</summary>
    public void OnClickToShop() => Close();
}
