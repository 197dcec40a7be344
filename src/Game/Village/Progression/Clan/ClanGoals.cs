using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Shell.Features;
using Game.Shell.Kit;

namespace Game.Village.Progression.Clan;

/// <summary>What a hunter of the clan works towards: quests, challenges, the next rank, and when all is done the next day.</summary>
static class ClanGoals
{
    static DiduzaClanSaveData Clan => DataManager.Instance.diduzaClanSaveData;
    static UserData User => DataManager.Instance.userSaveData;

    public static IEnumerable<Goal> Now()
    {
        if (!User.isFunctionUnlocked[(int)FunctionType.DiduzaClan]) return [];
        Goal[] goals =
        [
            .. Of(Clan.dailyQuests, DiduzaClanQuestPanel.Daily), .. Of(Clan.challengeQuests, DiduzaClanQuestPanel.Challenges), .. Rank(),
        ];
        return Clan.IsSalaryAvailable() ? [.. goals, Salary] : goals.Length > 0 ? goals : [NextDay];
    }

    static Goal Salary => new("ui/icon-coin", LocalizationHandler.GetText("DiduzaClanQuestPanel/TabSalary"), 1, "", static () => Open(DiduzaClanQuestPanel.Salary), IsReady: true);

    static Goal NextDay
    {
        get
        {
            var now = TimeManager.GetCurrentTime();
            var left = GameDay.NextStart(now) - now;
            return new("ui/icon-time", Countdown.Words(LocalizationHandler.GetText("DiduzaClan/UpdateQuestTime"), left), 1 - (float)left.TotalDays, "", CampaignFeature.Campaign.Open);
        }
    }

    static IEnumerable<Goal> Of(DiduzaQuestSaveData? list, int tab)
    {
        foreach (var quest in list?.quests ?? [])
            if (quest.CanClaim) yield return new Goal(quest.GetQuest().Sign, quest.GetQuest().GetTitle(), quest.Progress, () => Open(tab), isReady: true);
            else if (quest.IsOpen) yield return new Goal(quest.GetQuest().Sign, quest.GetQuest().GetTitle(), quest.Progress, quest.GetQuest().GoThere);
    }

    static void Open(int tab) => DiduzaClanQuestPanel.Create(panel => panel.SetUp(tab));
    static void OpenRank() => DiduzaRankPanel.Create(static panel => panel.SetUp());

    /// <summary>Its trial once it is open, before that honour and level, whichever is farther away.</summary>
    static IEnumerable<Goal> Rank()
    {
        if (User.GetNextRank() is not { } next) yield break;
        var medal = $"icons/ranks/{next.rank}";
        if (Clan.trialQuest is { CanClaim: false } trial) yield return new Goal(medal, trial.GetQuest().GetTitle(), trial.Progress, trial.GetQuest().GoThere);
        else if (User.CanRankUp()) yield return new Goal(medal, LocalizationHandler.GetText(Clan.trialQuest == null ? "DiduzaClanRankPanel/Trial" : "DiduzaClanRankPanel/Complete"), 1, "", OpenRank, IsReady: true);
        else if (User.honorPoint * next.requiredLevel < User.level * next.requiredHonorPoint) yield return new Goal(medal, next.Title, (User.honorPoint, next.requiredHonorPoint), OpenRank);
        else yield return new Goal(medal, next.Title, (User.level, next.requiredLevel), OpenRank);
    }
}
