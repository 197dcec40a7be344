using Engine.Interface;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Journey.Campaign.Stage;
using Game.Shell.Popups;

namespace Game.Journey.Campaign.Screens;

/// <summary>The pause menu of a level.</summary>
public sealed class CampaignPausePanel : PausePanel<CampaignPausePanel>
{
    public TaskViewManager taskViewManager = null!;

    public Rect sheet = null!;   // the panel's background
    public float lowSheetHeight = 285, highSheetHeight = 531;   // without and with star tasks, in canvas units

    /// <summary>Hidden in the first lesson, which has neither star tasks nor a price.</summary>
    public Engine.Objects.GameObject retryBtn = null!;
    public Label priceText = null!;   // the price of another try

    static CampaignGameController Stage => CampaignGameController.Instance!;

    /// <summary>Opens the menu and stops the time.</summary>
    public void SetUp()
    {
        var hasLevel = Stage.saveLevelData is not null;
        taskViewManager.Object.Shown = retryBtn.Shown = hasLevel;
        sheet.Height = hasLevel ? highSheetHeight : lowSheetHeight;
        if (hasLevel) LevelPrice.Show(Stage.levelInfo, priceText);
        Show();
        PlayerController.Instance?.ReleaseControls();
        CampaignGameUI.Instance?.Deactive();
        Clock.Scale = 0;
    }

    public override void Refresh()
    {
        if (taskViewManager.Object.Shown) taskViewManager.SetUpInGame();
    }

    /// <summary>After a confirmation, pays again and restarts the level.</summary>
    public async void Retry()
    {
        if (!await Confirm("Campaign/RestartLevel")) return;
        var level = Stage.levelInfo;
        if (!LevelPrice.TryPay(level))
        {
            MessagePanel.Create(static panel => panel.SetUp(
                $"{LocalizationHandler.GetText("Common/NoEnergy")}\n{LocalizationHandler.GetText("CurrencyPanel/HelpEnergy")}"));
            return;
        }
        CampaignGameController.StartCampaign(level);
        Close();
    }

    /// <summary>After a confirmation, returns to the village.</summary>
    public async void ToMenu()
    {
        if (!await Confirm("Campaign/ToHome")) return;
        Controller.GoHome();
        Close();
    }

    /// <summary>Hides the menu, and shows the level's interface again unless the level is over.</summary>
    public override void Deactive()
    {
        base.Deactive();
        if (Stage.isProcessing) CampaignGameUI.Instance?.SetUp();
    }
}
