using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Shell.Kit;

namespace Game.Journey.Dungeon.Screens;

/// <summary>A goal that the player can reach next, and its rewards.</summary>
public readonly record struct NextGoal(string Name, List<RewardPackage> Rewards);

/// <summary>A line with a goal and its rewards.</summary>
public sealed class NextGoalRow : Component
{
    public Label nameText = null!;
    public RewardStripView rewards = null!;

    /// <param name="isFirst">The line begins with "Next".</param>
    public void SetUp(NextGoal goal, bool isFirst)
    {
        nameText.Text = isFirst ? string.Format(LocalizationHandler.GetText("LeaderBoardPanel/Next", "Next: {0}"), goal.Name) : goal.Name;
        rewards.SetUp(goal.Rewards);
    }
}
