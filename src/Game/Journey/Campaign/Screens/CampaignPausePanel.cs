using Engine.Interface;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hunters;
using Game.Journey.Campaign.Stage;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Settings;

namespace Game.Journey.Campaign.Screens;

/// <summary>The fight stands still while it is open.</summary>
public sealed class CampaignPausePanel : SinglePanel<CampaignPausePanel>
{
    public TaskViewManager taskViewManager = null!;

    /// <summary>The paper, which is lower without stars.</summary>
    public Rect sheet = null!;
    public float lowSheet = 285, highSheet = 531;

    /// <summary>Trying an outfit has neither stars nor a second try.</summary>
    public Engine.Objects.GameObject retryBtn = null!;
    public Label priceText = null!;

    static CampaignGameController? Stage => CampaignGameController.Instance;

    public void SetUp()
    {
        var hasLevel = Stage is { saveLevelData: not null };
        taskViewManager.Object.Shown = retryBtn.Shown = hasLevel;
        sheet.Height = hasLevel ? highSheet : lowSheet;
        if (hasLevel) LevelPrice.Show(Stage!.levelInfo, priceText);
        OnLanguageChanged();
        Show();
        PlayerController.Instance?.LetGo();
        CampaignGameUI.Instance?.Deactive();
        Clock.Scale = 0;
    }

    public override void OnLanguageChanged()
    {
        if (taskViewManager.Object.Shown) taskViewManager.SetUpInGame();
    }

    public void Continue() => Close();
    public void OpenSettings() => SettingPanel.Create(static panel => panel.SetUp());

    public async void Retry()
    {
        if (!await ConfirmPanel.Ask(LocalizationHandler.GetText("Campaign/RestartLevel")) || !IsOpen) return;   // a double-click asks twice
        var level = Stage!.levelInfo;
        if (!LevelPrice.TryPay(level))
        {
            MessagePanel.Create(static panel => panel.SetUp(LocalizationHandler.GetText("Common/NoEnergy")));
            return;
        }
        Leave();
        CampaignGameController.StartCampaign(level);
    }

    public async void ToMenu()
    {
        if (!await ConfirmPanel.Ask(LocalizationHandler.GetText("Campaign/ToHome")) || !IsOpen) return;
        Leave();
        Controller.GoHome();
    }

    void Leave()
    {
        Stage?.GiveUp();
        Controller.ClearSpawner();
        Close();
    }

    /// <summary>Who goes on and turns away in the same moment does not go on.</summary>
    protected override void OnPaused(bool paused)
    {
        if (paused && IsClosing) Show();
    }

    public override void Deactive()
    {
        base.Deactive();
        Clock.Scale = 1;
        if (Stage is null or { isProcessing: true }) CampaignGameUI.Instance?.SetUp();
    }
}
