/*
 * Shows the outcome of a won level and leads on from it. SetUp fills in the level's price, opens
 * the panel and starts the views of tasks and rewards; after that the player retries, continues or
 * leaves. It needs a running CampaignGameController, since Stage is read without a null check.
 */
using Engine.Interface;
using Engine.Time;
using Game.Campaign.Stage;
using Game.Combat;
using Game.Data.Saves;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Sound;

namespace Game.Campaign.Screens;

/// <summary>Victory: stars, rewards, and on to the next level.</summary>
public sealed class CampaignWinPanel : SinglePanel<CampaignWinPanel>
{
    const int RewardDelay = 1200;   // milliseconds

    public Label energyText = null!;
    public TaskViewManager taskViewManager = null!;
    public RewardViewManager rewardViewManager = null!;

    static CampaignGameController Stage => CampaignGameController.Instance!;

    public void SetUp()
    {
        energyText.Text = LevelPrice.Of(Stage.levelInfo).ToString();
        if (SoundManager.Instance is { } sound) sound.PlaySFX(sound.soundPrefab.GetWinClip(), 1);
        Show();
        taskViewManager.SetUp(Stage.levelInfo);
        rewardViewManager.SetUp(Stage.levelInfo, RewardDelay);
    }

    /// <summary>
    /// The level restarts only if Pay returns true; otherwise the panel stays as it is.
    /// </summary>
    public void Retry()
    {
        if (LevelPrice.Pay(Stage.levelInfo)) Controller.StartCampaign(Stage.levelInfo);
    }

    /// <summary>
    /// A functionTutStep other than -1 leads to the main menu. At -1 the next level is tried first,
    /// and the finish panel, which calls Leave when done, comes up only if SetNextLevel returns
    /// false.
    /// </summary>
    public void Continue()
    {
        if (DataManager.Instance.userSaveData.functionTutStep != -1) ToMainMenu();
        else if (!Stage.SetNextLevel()) FinishCampaignPanel.Instance?.SetUp(static _ => Leave());
    }

    public override void OnBack() => Continue();

    public void ToMainMenu() => Leave();

    static void Leave()
    {
        Controller.ClearSpawner();
        LevelLoading.Instance.Active(1);
    }
}
