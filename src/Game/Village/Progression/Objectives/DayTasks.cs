using Game.Core;
using Game.Core.Registry;
using Game.Journey.Objectives;

namespace Game.Village.Progression.Objectives;

/// <summary>Claim the rewards of clan quests of one type.</summary>
public abstract class QuestClaimTask(TaskOwner counted) : TaskDataSO
{
    protected override void Subscribe() => DiduzaQuest.onQuestFinished += OnClaim;
    protected override void Unsubscribe() => DiduzaQuest.onQuestFinished -= OnClaim;

    void OnClaim(DiduzaQuest quest)
    {
        if ((TaskOwner)quest.type == counted) CountOne();
    }
}

/// <summary>Claim daily quests.</summary>
[Objective(28, "ui/icon-quest", Door = "DiduzaClan")]
public sealed class TaskFinishdailyQuest() : QuestClaimTask(TaskOwner.ClanDaily);

/// <summary>Claim challenges.</summary>
[Objective(29, "ui/icon-quest", Door = "DiduzaClan")]
public sealed class TaskFinishChallengeQuest() : QuestClaimTask(TaskOwner.ClanChallenge);

/// <summary>Log in on a number of game days. The first counts immediately, since the player is here.</summary>
[Objective(30, "ui/icon-calendar", Door = "DiduzaClan")]
public sealed class TaskLogin : TaskDataSO
{
    DateTime checkedDay;   // start of the last game day that was checked, so that it does not count twice

    /// <summary>Counts today's login, unless that has already counted. Subscribes to nothing.</summary>
    protected override void Subscribe()
    {
        var today = GameDay.StartOf(TimeManager.GetCurrentTime());
        if (today <= checkedDay) return;
        checkedDay = today;
        if (progress == 0 || DataManager.Instance.userSaveData.loginCountOfDay == 0) CountOne();
    }

    protected override void Unsubscribe() { }
}
