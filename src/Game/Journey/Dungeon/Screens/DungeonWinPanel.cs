using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Fight.Hunters;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>Shows a stage's rewards, which have already been granted and saved, and lets the player continue or leave.</summary>
public sealed class DungeonWinPanel : SinglePanel<DungeonWinPanel>
{
    const int RewardDelay = 400;   // until the rewards appear, in ms
    const float ListHeight = 297;   // of the rewards and the line above them, in canvas units
    const float GoalHeight = 147;   // of the next goal, in canvas units

    public Label stageText = null!;
    public RewardViewManager rewardViewManager = null!;
    public Rect sheet = null!;   // the panel's background, lower if there are no rewards
    public GameObject line = null!;   // above the rewards
    public List<NextGoalRow> next = [];   // one row for the next goal, shown if there are no rewards

    Action<bool>? onAction;   // called with true to continue, false to leave

    /// <param name="stage">The stage's name, as shown.</param>
    /// <param name="onAction">Called with true to continue, false to leave.</param>
    /// <param name="goals">What the player can reach next. Shows the first one if the stage has no rewards.</param>
    public void SetUp(string stage, List<RewardPackage> rewards, Action<bool> onAction, params IEnumerable<NextGoal> goals)
    {
        this.onAction = onAction;
        stageText.Text = stage;
        DungeonGameUI.Instance?.SetActiveInput(false);
        Show();
        SoundManager.Play("DungeonWinPanel.winSFX");
        PlayerController.Instance?.Cheer();
        rewardViewManager.SetUp(rewards, RewardDelay, sheet);

        // Most tower floors and all challenge stages have no rewards. An empty list would look like bad luck.
        line.Shown = rewardViewManager.Object.Shown = rewards.Count > 0;
        next.Fill(rewards.Count > 0 ? [] : goals, static (row, goal) => row.SetUp(goal, isFirst: true));
        if (rewards.Count == 0) sheet.Height -= ListHeight - (next[0].Object.Shown ? GoalHeight : 0);
    }

    public override void Refresh() => rewardViewManager.Refresh();

    public void Continue()
    {
        SoundManager.Play("DungeonWinPanel.continueSFX");
        Answer(ref onAction, true);
    }

    public void Leave() => Answer(ref onAction, false);

    /// <summary>The back key continues the run.</summary>
    public override void OnBack() => Continue();
}
