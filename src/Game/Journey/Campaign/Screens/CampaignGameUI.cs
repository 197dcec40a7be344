using Engine;
using Engine.Objects;
using Game.Core.Registry;
using Game.Fight.Hunters;
using Game.Shell.Overlays;
using Game.Shell.Panels;

namespace Game.Journey.Campaign.Screens;

/// <summary>The interface during a level: the controls, the pause button and the star tasks.</summary>
public sealed class CampaignGameUI : SinglePanel<CampaignGameUI>
{
    public GameObject inputObj = null!;   // the controls
    public GameObject pauseObj = null!;   // the pause button
    public StageGoals? goals;   // the star tasks

    /// <summary>Shows the interface, with the star tasks that are still open.</summary>
    public void SetUp()
    {
        Active();
        pauseObj.Shown = DataManager.Instance.campaignSaveData.isTutorialFinished;   // the back key pauses the first lesson, too
        goals?.SetUp();
    }

    /// <summary>Stops the hunters, and hides or shows the controls.</summary>
    public void SetActiveIpnut(bool isActive)
    {
        PlayerController.Instance?.Halt();
        inputObj.Shown = isActive;
    }

    /// <summary>Opens the pause menu, except behind a transition, which would never open while the time stands still.</summary>
    public void ShowSettings()
    {
        if (Transitioner.Instance is not { IsShown: true }) CampaignPausePanel.Instance?.SetUp();
    }

    public override PanelLayer Layer => PanelLayer.Ground;

    /// <summary>Opens the pause menu.</summary>
    public override void OnBack() => ShowSettings();

    /// <summary>Stops the hunters and hides the interface.</summary>
    public override void Close()
    {
        PlayerController.Instance?.Halt();
        Deactive();
    }

    /// <summary>
    /// Called when a fight begins: pauses it if the window has lost its focus during the loading screen or cut scene before,
    /// which cannot be paused.
    /// </summary>
    public void BeginFight() => OnPaused(World.Current.IsPaused);

    /// <summary>Pauses the fight when the window loses its focus, but not in the first lesson.</summary>
    protected override void OnPaused(bool paused)
    {
        if (paused && Object.IsActive && DataManager.Instance.campaignSaveData.isTutorialFinished) ShowSettings();
    }
}
