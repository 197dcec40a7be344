/*
 * Drives the clan screens by taps and checks that quests, salary and promotion pay once however
 * quickly a button is pressed. Tests that tap the clan's door or its goal strip first set its
 * unlock flag in the save. They finish quests through CompleteQuest, note the balances, tap three
 * times and compare the balances with the amounts in the reward tables. The last two tests cover
 * the countdown on a challenge poster and the cleaning of a typed player name.
 */
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Shell.Rewards;
using Game.Village.Progression;
using Game.Village.Progression.Clan;

namespace Game.Tests.Village.Progression;

public sealed class ClanHallTests
{
    /// <summary>
    /// A property and not a stored reference, so that lines after a restart read the instance that
    /// is current then.
    /// </summary>
    static DataManager Save => DataManager.Instance;
    static DiduzaClanSaveData Clan => Save.diduzaClanSaveData;

    /// <summary>
    /// Raising the progress is not enough. Check compares it with the target and makes the quest
    /// claimable.
    /// </summary>
    static void CompleteQuest(DiduzaQuest quest)
    {
        quest.GetQuest().progress = quest.GetQuest().target;
        quest.GetQuest().Check();
    }

    [Fact]
    public void Quick_taps_pay_a_quest_and_the_salary_once_and_raise_one_rank()
    {
        using var village = new PlayedGame();
        Save.userSaveData.isFunctionUnlocked[(int)FunctionType.DiduzaClan] = true;
        village.Tap("HomeController/Dock/DiduzaClan");
        village.Run(0.5);
        village.Tap(DiduzaClanPanel.Instance!, "Stage/Quests");
        village.Run(0.5);

        var panel = DiduzaClanQuestPanel.Instance!;
        Assert.Equal(DiduzaClanQuestPanel.Salary, panel.tabs.Current);   // nothing else can be claimed yet
        var quest = Clan.dailyQuests!.quests[3];
        CompleteQuest(quest);
        // The quest was finished behind the panel's back, so the panel is set up again before its
        // tabs are used.
        panel.SetUp(DiduzaClanQuestPanel.Daily);
        panel.ChangeTab(DiduzaClanQuestPanel.Salary);
        panel.ChangeTab(DiduzaClanQuestPanel.Daily);   // what can be claimed comes first
        var honour = Save.userSaveData.honorPoint;
        for (var tap = 0; tap < 3; tap++) village.Tap(panel, "Stage/Sheet/Daily/List/View/Content/GoalRow(Clone)/Claim");
        // Honour is the reward line with id 103. Single also fails the test if the quest has no
        // such line or several.
        Assert.Equal(honour + quest.rewardDatas.Single(static line => line.id == "103").amount, Save.userSaveData.honorPoint);

        village.Run(1);
        // The reward sheet is closed before the next taps go to the quest panel.
        RewardPanel.Instance!.Close();
        village.Run(0.5);
        panel.ChangeTab(DiduzaClanQuestPanel.Salary);
        var coins = Save.currency.coin;
        for (var tap = 0; tap < 3; tap++) village.Tap(panel, "Stage/Sheet/Salary/Own/Claim");
        // Row 0 is the salary of the starting rank, and its first line is paid in coins.
        Assert.Equal(coins + SheetDataManager.Instance.diduzaClanData.salaryRewardData[0][0].amount, Save.currency.coin);

        (Save.userSaveData.level, Save.userSaveData.honorPoint) = (30, 10_000);
        // Level 30 and 10,000 honour meet the demands of the next rank, which leaves only the
        // trial. It is finished before the restart, so it also has to survive saving and loading.
        CompleteQuest(Clan.PrepareTrialQuest());
        village.Restart();
        ClanFeature.DiduzaClan.Open();
        DiduzaRankPanel.Create(static rank => rank.SetUp());
        village.Run(0.5);
        village.Tap(DiduzaRankPanel.Instance!, "Stage/Ranks/Climb/Trial");
        for (var tap = 0; tap < 3; tap++) DiduzaRankPanel.Instance!.CompleteTrial();
        // Further promotions would give a rank above 1. The salary was claimed earlier, yet it can
        // be claimed again because the rank is new.
        Assert.Equal((1, true), (Save.userSaveData.rankInfo, Clan.IsSalaryAvailable()));
        village.Run(1);
        // The first claim may already remove the panel, hence the null check on the later ones.
        for (var tap = 0; tap < 3; tap++) RankUpPanel.Instance?.Claim();
        village.Run(1.5);
        Assert.True(DiduzaClanQuestPanel.Instance is { IsOpen: true, tabs.Current: DiduzaClanQuestPanel.Salary });
    }

    [Fact]
    public void Goal_strip_of_the_village_claims_all_quests_and_the_salary_at_once()
    {
        using var village = new PlayedGame();
        Save.userSaveData.isFunctionUnlocked[(int)FunctionType.DiduzaClan] = true;
        // The two quests are copied to a list of their own, so their rewards can still be added up
        // after the claim. The third stays unfinished.
        var (done, open) = (Clan.dailyQuests!.quests.Take(2).ToList(), Clan.dailyQuests.quests[2]);
        done.ForEach(CompleteQuest);
        village.Run(1.5);   // the strip shows the first finished quest

        var (honour, coins) = (Save.userSaveData.honorPoint, Save.currency.coin);
        for (var tap = 0; tap < 3; tap++) village.Tap("HomeController/Goal/Claim");
        // Adds up the lines with one id from both finished quests and from the salary of the
        // starting rank.
        int Paid(string id) => done.SelectMany(static quest => quest.rewardDatas).Concat(SheetDataManager.Instance.diduzaClanData.salaryRewardData[0])
            .Where(line => line.id == id).Sum(static line => line.amount);
        Assert.Equal((honour + Paid("103"), coins + Paid("100")), (Save.userSaveData.honorPoint, Save.currency.coin));
        Assert.Equal((0, false), (Clan.CountClaimable(), open.isClaimed));
        // All payments share one sheet instead of opening one for each claim.
        Assert.Single(PlayedGame.All<RewardPanel>());
    }

    [Fact]
    public void Challenge_poster_shows_the_time_until_it_is_replaced()
    {
        // The calendar stands still while the game runs, so the poster shows exactly the hour from
        // six to seven. Only the start of the text is compared.
        var now = new DateTime(2025, 6, 4, 6, 0, 0);   // new ones come at seven
        using var village = new PlayedGame(calendar: () => now);
        Save.userSaveData.isFunctionUnlocked[(int)FunctionType.DiduzaClan] = true;
        village.Run(2);
        DiduzaClanQuestPanel.Create(static panel => panel.SetUp(DiduzaClanQuestPanel.Challenges));
        village.Run(0.5);
        Assert.StartsWith("01:00:00", PlayedGame.All<ChallengePoster>()[0].expText.Get<Label>()!.Text);
    }

    /// <summary>
    /// Line breaks and tabs vanish without leaving a space, outer spaces are trimmed and tags are
    /// kept as typed. The second name is cut after 16 characters. A name with nothing left after
    /// cleaning does not replace the old one.
    /// </summary>
    [Theory]
    [InlineData("  Rin\n\tthe <b>Quick ", "Rinthe <b>Quick")]
    [InlineData("A name that is far too long for a plate", "A name that is f")]
    [InlineData(" \n ", "Old")]
    public void Player_name_is_cleaned_and_shortened(string typed, string name)
    {
        using var player = Core.Data.Player.Start();
        player.Profile.userName = "Old";
        player.Profile.Rename(typed);
        Assert.Equal(name, player.Profile.userName);
    }
}
