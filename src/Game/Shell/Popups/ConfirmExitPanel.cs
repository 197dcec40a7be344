using Engine;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Asks whether to close the game, and saves before it closes.</summary>
public sealed class ConfirmExitPanel : SinglePanel<ConfirmExitPanel>
{
    const float Shade = 0.8f;   // opacity of the waiting screen while saving
    const float HeightWithQuit = 480;   // of the sheet when it shows the button to quit without saving, in canvas units

    /// <summary>The button that closes the game without saving. Shown after saving has failed.</summary>
    public GameObject quitBtn = null!;
    public Rect sheet = null!;

    bool isLeaving;

    public void SetUp() => Show();

    /// <summary>Saves, then closes the game.</summary>
    public void Accept()
    {
        if (isLeaving) return;
        isLeaving = true;
        WaitingPanel.Show(() => DataManager.Instance.fullSavePackage.Save(OnSaved), Shade);
    }

    /// <summary>
    /// Closes the game after saving. If that failed, tells the player, who can try again or quit without saving.
    /// </summary>
    /// <param name="code">0 if the game has been saved.</param>
    void OnSaved(int code)
    {
        isLeaving = false;
        if (code == 0)
        {
            World.Current.Quit();
            return;
        }
        quitBtn.Show();
        sheet.Height = HeightWithQuit;
        MessagePanel.Create(static panel => panel.SetUp(SaveNotices.Describe(SaveTrouble.CannotWrite)));
        WaitingPanel.Hide();
    }

    public void Decline() => Close();
    public override void OnBack() => Close();

    /// <summary>Closes the game without saving.</summary>
    public void Quit() => World.Current.Quit();
}
