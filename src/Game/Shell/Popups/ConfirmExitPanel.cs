using Engine;
using Game.Data.Saves;
using Game.Registry;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Asks before the game ends, and saves.</summary>
public sealed class ConfirmExitPanel : SinglePanel<ConfirmExitPanel>
{
    const float Shade = 0.8f;

    bool isLeaving;

    public void SetUp() => Show();

    public void Accept()
    {
        if (isLeaving) return;
        isLeaving = true;
        WaitingPanel.Show(static () => DataManager.Instance.fullSavePackage.Save(Leave), Shade);
    }

    static void Leave(int code)
    {
        if (code == 0)
        {
            World.Current.Quit();
            return;
        }
        MessagePanel.Create(panel => panel.SetUp("Error syncing data:" + code));
        WaitingPanel.Hide();
    }

    public void Decline() => Close();
    public override void OnBack() => Close();

    public void Quit() => World.Current.Quit();
}
