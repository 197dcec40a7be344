/*
 * Hands the village a source of goals and a test for the red dot, both of which read the saved
 * conquest anew at each call.
 */
using Engine.Storage;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Village.Progression.Clan;

namespace Game.Village.Progression.Conquests;

/// <summary>Registers the conquests: their screen, goals and red dot.</summary>
sealed class ConquestFeature : Feature
{
    public static readonly Door Conquest = Door.To<ConquestPanel>(static panel => panel.SetUp());

    const string GoalIcon = "days/icon-conquest";   // in the village's goal strip

    protected internal override void Register()
    {
        AddGoals(2, Goals);
        // True until ConquestPanel.SetUp stores 1 under Seen, then only while a reward can be
        // claimed. Without a conquest the count is null, and null > 0 is false.
        AddNotice(NoticeType.ConQuest, static () =>
            Preferences.GetInt(ConquestPanel.Seen) == 0 || DataManager.Instance.achievementSaveData.conquests?.CountClaimable() > 0);
        AddSample("Conquest", Conquest.Open);
    }

    /// <summary>The current conquest's objectives. Claimed ones are left out.</summary>
    static IEnumerable<Goal> Goals()
    {
        foreach (var quest in DataManager.Instance.achievementSaveData.conquests?.quests ?? [])
        {
            if (quest.isClaimed) continue;
            var task = quest.GetQuest();
            // Claim stands inside the lambda, so listing the goals grants nothing; the reward is
            // claimed only when the goal's action runs.
            if (quest.isFinished)
                yield return new Goal(GoalIcon, task.GetTitle(), quest.Progress, () => DiduzaClanQuestPanel.ShowPay(quest.Claim()), isReady: true);
            else yield return new Goal(GoalIcon, task.GetTitle(), quest.Progress, task.OpenDoor);
        }
    }
}
