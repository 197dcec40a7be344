/*
 * Checks the clan's rules on the save data alone, without tapping through screens. Start opens a
 * player at a fixed time and replaces the quest tables with small ones, so that targets and
 * amounts are known. Each test then sets Now and calls Run, which lets the game notice the new
 * time, and reads the quests and the coins. Reward id 100 is coins throughout.
 */
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Objectives;
using Game.Tests.Core.Data;
using Game.Village.Progression;

namespace Game.Tests.Village.Progression;

public class ClanTests
{
    /// <summary>
    /// The tables are replaced after the player starts and before its first Run, so the quests made
    /// in that run already use them. Passing the folder of an earlier player continues its save.
    /// </summary>
    static Player Start(string? folder = null, DateTime? now = null)
    {
        var player = Player.Start(folder, now ?? new DateTime(2026, 3, 10, 12, 0, 0));
        var clan = SheetDataManager.Instance.diduzaClanData;
        // Six tasks, each with the targets 1, 10 and 100 for its three difficulties. The first
        // config of a quest therefore tells its difficulty.
        clan.questDifficultyConfigs = [.. Enumerable.Range(0, 6).Select(static task => new DiduzaClanDataSO.QuestDifficultyConfig(task, [1, 10, 100]))];
        // Four quests a day, of which two are easy, one is medium and one is hard, which gives the
        // targets 1, 1, 10, 100.
        clan.dailyQuestConfig = new(4, [2, 1, 1]);
        clan.challengeQuestConfig = new(3, [1, 1, 1]);
        clan.dailyQuestRewardConfig = [[new RewardInfo("100", 5)]];
        // Counted in minutes: the tests move the clock by ten to get one more challenge.
        clan.challengeRefreshTime = 10;
        return player;
    }

    [Fact]
    public void Daily_quests_change_at_seven_and_unclaimed_rewards_are_paid_a_day_later()
    {
        using var player = Start();
        player.Run(2);
        var quests = player.Save.diduzaClanSaveData.dailyQuests!.quests;
        Assert.Equal([1, 1, 10, 100], quests.Select(static quest => quest.configs[0]));
        Assert.Equal(4, quests.Select(static quest => quest.id).Distinct().Count());
        Assert.Equal("100", quests[0].rewardDatas[0].id);

        quests[0].isClaimed = true;
        quests[1].isFinished = true;
        // Keeps the quest itself, because its place in the list changes when the new day's quests
        // arrive.
        var earned = quests[1];
        player.Now = new DateTime(2026, 3, 11, 6, 59, 0);
        player.Run(2);
        Assert.True(quests[0].isClaimed);
        player.Now = new DateTime(2026, 3, 11, 7, 0, 0);
        player.Run(2);
        // The list is the same object as before, but its first entry is now a new quest.
        Assert.False(quests[0].isClaimed);

        // A finished quest that was not claimed stays one more day, below the new ones, and then pays by itself.
        Assert.Equal((5, earned), (quests.Count, quests[^1]));
        // Seven differs from the usual five, so the final balance shows that this quest alone was
        // paid.
        earned.rewardDatas = [new RewardInfo("100", 7)];
        player.Now = player.Now.AddDays(1);
        player.Run(2);
        Assert.DoesNotContain(earned, quests);
        Assert.Equal(7, player.Save.currency.coin);
    }

    [Fact]
    public void Challenges_appear_one_by_one_once_the_clan_is_unlocked()
    {
        using var player = Start();
        var clan = player.Save.diduzaClanSaveData;
        // This is 1500 seconds, longer than two intervals, so only the locked clan explains that
        // nothing has appeared.
        player.Run(25 * 60);
        Assert.Null(clan.challengeQuests);

        player.Profile.isFunctionUnlocked[(int)FunctionType.DiduzaClan] = true;
        player.Run(3);
        Assert.Single(clan.challengeQuests!.quests);
        player.Now += TimeSpan.FromMinutes(10);
        player.Run(3);
        Assert.Equal([1, 10], clan.challengeQuests.quests.Select(static quest => quest.configs[0]));

        player.CloseWindow();
        player.Dispose();
        // Four of the ten minutes pass while the game is closed, and the six added below complete
        // the interval. The third challenge would come too early if the interval were not saved,
        // or too late if it began again.
        using var later = Start(player.Folder, player.Now.AddMinutes(4));   // closing the game neither brings a challenge nor costs one
        clan = later.Save.diduzaClanSaveData;
        later.Profile.isFunctionUnlocked[(int)FunctionType.DiduzaClan] = true;
        later.Run(3);
        Assert.Equal(2, clan.challengeQuests!.quests.Count);
        later.Now += TimeSpan.FromMinutes(6);
        later.Run(3);
        Assert.Equal(3, clan.challengeQuests.quests.Count);

        later.Now += TimeSpan.FromHours(2);
        later.Run(1);
        Assert.All(clan.challengeQuests.quests, static quest => Assert.True(quest.isLocked));
    }

    [Fact]
    public void Finished_challenge_pays_even_if_it_is_never_claimed()
    {
        using var player = Start();
        // Set before the first Run, because the challenge takes its reward when it is created
        // there.
        SheetDataManager.Instance.diduzaClanData.challengeQuestRewardConfig = [[new RewardInfo("100", 5)]];
        player.Profile.isFunctionUnlocked[(int)FunctionType.DiduzaClan] = true;
        player.Run(2);
        var met = player.Save.diduzaClanSaveData.challengeQuests!.quests[0];
        met.isFinished = true;

        player.Now = player.Now.AddDays(1);
        player.Run(2);
        Assert.DoesNotContain(met, player.Save.diduzaClanSaveData.challengeQuests.quests);
        // The balance is 5 although Claim was never called, so the payment came with the removal
        // of the quest.
        Assert.Equal(5, player.Save.currency.coin);
    }
    [Fact]
    public void Promotion_also_pays_the_unclaimed_salary_of_the_old_rank()
    {
        using var player = Start();
        // Rank 0 earns 5 and rank 1 earns 9, so the final 14 can only be both salaries, each paid
        // once.
        SheetDataManager.Instance.diduzaClanData.salaryRewardData = [[new RewardInfo("100", 5)], [new RewardInfo("100", 9)]];
        (player.Profile.level, player.Profile.honorPoint) = (30, 10_000);
        var clan = player.Save.diduzaClanSaveData;
        // The trial is put in already finished. Level and honour are set above, since promotion
        // depends on them as well.
        clan.trialQuest = new DiduzaQuest(TaskOwner.RankTrial, 0, [1], []) { isFinished = true };
        Assert.True(clan.CompleteTrial());
        Assert.Single(clan.ClaimSalary());
        Assert.Empty(clan.ClaimSalary());
        Assert.Equal(14, player.Save.currency.coin);
    }
}
