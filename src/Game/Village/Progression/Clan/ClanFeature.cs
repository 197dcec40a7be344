/*
 * Ties the hunter clan to the rest of the game through callbacks that Register hands over: doors,
 * a place, goals, red dots and sample screens. Registering only stores the callbacks; they read
 * the player's save when they run, so dots and goals follow its current state. The dots stay off
 * while the clan is locked. FillExample serves the "Clan" sample and overwrites the live save.
 */
using Engine.Drawing;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Objectives;
using Game.Shell.Features;
using Game.Village.Progression.Objectives;

namespace Game.Village.Progression.Clan;

/// <summary>Registers the hunter clan: its screens, goals and red dots.</summary>
sealed class ClanFeature : Feature
{
    public static readonly Door
        DiduzaClan = Door.To<DiduzaClanPanel>(static panel => panel.SetUp(), FunctionType.DiduzaClan),
        NameEditor = Door.To<DiduzaNameEditorPanel>(static panel => panel.SetUp());

    /// <summary>
    /// Looked up on each access rather than stored, so the registered callbacks work on the save
    /// that is current when they run.
    /// </summary>
    static UserData User => DataManager.Instance.userSaveData;
    static DiduzaClanSaveData Clan => DataManager.Instance.diduzaClanSaveData;

    /// <summary>The player has unlocked the clan.</summary>
    static bool IsOpen => User.IsOpen(FunctionType.DiduzaClan);

    protected internal override void Register()
    {
        AddPlace(Place.Quest, static () => DiduzaClanQuestPanel.Create(static panel => panel.SetUp()), FunctionType.DiduzaClan);
        // Needs no lock check here, because Now returns an empty list while the clan is locked.
        AddGoals(1, ClanGoals.Now);

        AddNotice(NoticeType.DiduzaDailyQuest, static () => IsOpen ? Clan.dailyQuests?.CountClaimable() ?? 0 : 0);
        AddNotice(NoticeType.DiduzaChallengeQuest, static () => IsOpen ? Clan.challengeQuests?.CountClaimable() ?? 0 : 0);
        // A trial in progress lights the dot only once it can be claimed. Without a trial, or with
        // one whose id is None, the dot shows that the player can rank up.
        AddNotice(NoticeType.DiduzaTrialQuest, static () =>
            IsOpen && (Clan.trialQuest is { id: not DiduzaQuest.None } trial ? trial.CanClaim : User.CanRankUp()));
        AddNotice(NoticeType.Salary, static () => IsOpen && Clan.IsSalaryAvailable());

        AddSample("Clan", static () =>
        {
            FillExample();
            DiduzaClanPanel.Create(static panel => panel.SetUp());
        });
        // Unlike "Clan", the samples from here on show the save as it stands, so their content
        // depends on what was done before.
        AddSample("ClanQuests", static () => DiduzaClanQuestPanel.Create(static panel => panel.SetUp(DiduzaClanQuestPanel.Daily)));
        AddSample("ClanBoard", static () => DiduzaClanQuestPanel.Create(static panel => panel.SetUp(DiduzaClanQuestPanel.Challenges)));
        AddSample("ClanSalary", static () => DiduzaClanQuestPanel.Create(static panel => panel.SetUp(DiduzaClanQuestPanel.Salary)));
        AddSample("Rank", static () => DiduzaRankPanel.Create(static panel => panel.SetUp()));
        AddSample("RankTooEarly", static () => DiduzaClanTrialLockPanel.Create(static panel => panel.SetUp()));
        AddSample("RankUp", static () => RankUpPanel.Create(static panel => panel.SetUp(8)));
        AddSample("QuestDone", static () => QuestCompleteNotiBanner.Create(static banner => banner.SetUp(
            LocalizationHandler.GetText("NotiBanner/DiduzaDaily"),
            CampaignTaskCollectionSO.GetTask(0).SetUp([30]).GetTitle(), SpriteLibrary.Get("ui/icon-quest"))));
        AddSample("Name", NameEditor.Open);
    }

    /// <summary>Changes the save to an example with rewards to claim on all pages and a passed trial.</summary>
    static void FillExample()
    {
        var save = DataManager.Instance;
        (save.userSaveData.rankInfo, save.userSaveData.honorPoint, save.userSaveData.level) = (7, 1752, 25);
        var clan = save.diduzaClanSaveData;
        // Needs daily quests to exist already: a null list throws here, while the red dots count
        // it as 0.
        foreach (var quest in clan.dailyQuests!.quests.Take(2)) quest.GetQuest().progress = quest.configs[0];
        foreach (var quest in clan.dailyQuests.quests.Take(2)) quest.GetQuest().Check();
        // Stays partly done, with no Check call. The index requires at least three quests; with
        // exactly three, the next line marks this same quest as claimed.
        clan.dailyQuests.quests[2].GetQuest().progress = 1;
        // Sets the flags directly instead of calling Claim, so this step pays out no reward.
        clan.dailyQuests.quests[^1].isClaimed = clan.dailyQuests.quests[^1].isFinished = true;
        clan.CheckChallengeExpire();
        // Must come before quests[0] is read, which would throw on an empty list.
        clan.AddNewChallenge();
        var first = clan.challengeQuests!.quests[0].GetQuest();
        first.progress = first.target;
        first.Check();
        var trial = clan.PrepareTrialQuest().GetQuest();
        trial.progress = trial.target;
        trial.Check();
    }
}
