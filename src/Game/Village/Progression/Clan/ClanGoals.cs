using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Shell.Features;
using Game.Shell.Kit;

namespace Game.Village.Progression.Clan;

/// <summary>
/// The clan's goals for the village's goal strip: quests, challenges, the next rank and the salary; or the next day, when all
/// are done.
/// </summary>
static class ClanGoals
{
    static DiduzaClanSaveData Clan => DataManager.Instance.diduzaClanSaveData;
    static UserData User => DataManager.Instance.userSaveData;

    /// <summary>The current goals. None while the clan is locked.</summary>
    public static IEnumerable<Goal> Now()
    {
        if (!User.IsOpen(FunctionType.DiduzaClan)) return [];
        Goal[] goals =
        [
            .. QuestGoals(Clan.dailyQuests), .. QuestGoals(Clan.challengeQuests), .. RankGoals(),
        ];
        return Clan.IsSalaryAvailable() ? [.. goals, Salary] : goals.Length > 0 ? goals : [NextDayGoal];
    }

    /// <summary>The goal that stands for an unclaimed salary.</summary>
    static Goal Salary => new("ui/icon-coin", LocalizationHandler.GetText("DiduzaClanQuestPanel/TabSalary"), 1, "", ClaimAll, IsReady: true);

    /// <summary>Grants the salary and the rewards of all finished quests, and shows them in one popup.</summary>
    static void ClaimAll() => DiduzaClanQuestPanel.ShowPay(Clan.ClaimAll());

    /// <summary>The goal when no other is left: shows the time until new quests. A click on it opens the campaign.</summary>
    static Goal NextDayGoal
    {
        get
        {
            var now = TimeManager.GetCurrentTime();
            var left = GameDay.NextStart(now) - now;
            var words = Countdown.InsertTime(LocalizationHandler.GetText("DiduzaClan/UpdateQuestTime"), left);
            return new("ui/icon-time", words, 1 - (float)left.TotalDays, "", CampaignFeature.Campaign.Open);
        }
    }

    /// <summary>The quests of a list that are open or can be claimed.</summary>
    static IEnumerable<Goal> QuestGoals(DiduzaQuestSaveData? list)
    {
        foreach (var quest in list?.quests ?? [])
            if (quest.CanClaim) yield return new Goal(quest.GetQuest().Icon, quest.GetQuest().GetTitle(), quest.Progress, ClaimAll, isReady: true);
            else if (quest.IsOpen) yield return new Goal(quest.GetQuest().Icon, quest.GetQuest().GetTitle(), quest.Progress, quest.GetQuest().OpenDoor);
    }

    static void OpenRankPanel() => DiduzaRankPanel.Create(static panel => panel.SetUp());

    /// <summary>Raises the rank after a passed trial, and celebrates that.</summary>
    static void CompleteTrial()
    {
        if (Clan.CompleteTrial()) RankUpPanel.Create(static panel => panel.SetUp(User.GetRank()));
    }

    /// <summary>
    /// The goal for the next rank: its trial if that is open, otherwise the honour or level that is farther from its target. None
    /// at the highest rank.
    /// </summary>
    static IEnumerable<Goal> RankGoals()
    {
        if (User.GetNextRank() is not { } next) yield break;
        var medal = $"icons/ranks/{next.rank}";
        if (Clan.trialQuest is { CanClaim: false } trial) yield return new Goal(medal, trial.GetQuest().GetTitle(), trial.Progress, trial.GetQuest().OpenDoor);
        else if (User.CanRankUp())
            yield return Clan.trialQuest == null
                ? new Goal(medal, LocalizationHandler.GetText("DiduzaClanRankPanel/Trial"), 1, "", OpenRankPanel)
                : new Goal(medal, LocalizationHandler.GetText("DiduzaClanRankPanel/Complete"), 1, "", CompleteTrial, IsReady: true);
        else if (User.honorPoint * next.requiredLevel < User.level * next.requiredHonorPoint)
            yield return new Goal(medal, next.Title, (User.honorPoint, next.requiredHonorPoint), OpenRankPanel);
        else yield return new Goal(medal, next.Title, (User.level, next.requiredLevel), OpenRankPanel);
    }
}
