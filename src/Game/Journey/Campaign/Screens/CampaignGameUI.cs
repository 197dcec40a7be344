using Engine;
using Engine.Objects;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Shell.Panels;

namespace Game.Journey.Campaign.Screens;

/// <summary>What the player sees and touches while a level runs: controls, and the pause button.</summary>
public sealed class CampaignGameUI : SinglePanel<CampaignGameUI>
{
    public GameObject inputObj = null!, pauseObj = null!;
    public StageGoals? goals;

    public void SetUp()
    {
        Active();
        pauseObj.Shown = DataManager.Instance.campaignSaveData.isTutorialFinished;   // the back key pauses the first lesson, too
        goals?.SetUp();
    }

    /// <summary>Stops the hunters and takes the controls away, or gives them back.</summary>
    public void SetActiveIpnut(bool v)
    {
        PlayerController.Instance?.Halt();
        inputObj.Shown = v;
    }

    public void ShowSettings() => CampaignPausePanel.Instance?.SetUp();
    public override PanelLayer Layer => PanelLayer.Ground;

    public override void OnBack() => ShowSettings();

    public override void Close()
    {
        PlayerController.Instance?.Halt();
        Deactive();
    }

    /// <summary>After a curtain or a boss's arrival, which nobody can pause: a fight waits for whoever turned away meanwhile.</summary>
    public void BeginFight() => OnPaused(World.Current.IsPaused);

    /// <summary>Whoever turns away finds the fight as it was.</summary>
    protected override void OnPaused(bool paused)
    {
        if (paused && Object.IsActive && DataManager.Instance.campaignSaveData.isTutorialFinished) ShowSettings();
    }
}
