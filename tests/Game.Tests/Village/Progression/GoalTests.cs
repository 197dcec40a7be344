/*
 * Checks which goal FeatureRegistry.NextGoal returns while one player's save moves from new,
 * through a waiting salary and daily quests, to everything done, and how GameUtility.Pluralize
 * words a goal for a given number. The first test edits the same save step by step, so each
 * assertion relies on the state left by the steps before it.
 */
using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Objectives;
using Game.Shell.Features;
using Game.Tests.Core.Data;
using Game.Village.Progression;

namespace Game.Tests.Village.Progression;

public sealed class GoalTests
{
    [Fact]
    public void Next_goal_is_a_claimable_reward_or_else_the_quest_closest_to_its_end()
    {
        using var player = Player.Start();
        var clan = player.Save.diduzaClanSaveData;
        Assert.False(FeatureRegistry.NextGoal()!.IsReady);   // a new player

        player.Profile.isFunctionUnlocked[(int)FunctionType.DiduzaClan] = true;
        Assert.True(FeatureRegistry.NextGoal()!.IsReady);   // the first salary
        clan.ClaimSalary();
        // Both quests stand at 3, but 3 of 4 is 75% and 3 of 10 only 30%. The nearer one is second
        // in the list, so list order alone cannot produce "3/4".
        clan.dailyQuests = new DiduzaQuestSaveData(TaskOwner.ClanDaily)
        {
            quests = [new(TaskOwner.ClanDaily, 0, [10], []) { progress = 3 }, new(TaskOwner.ClanDaily, 18, [4], []) { progress = 3 }],
        };
        Assert.Equal("3/4", FeatureRegistry.NextGoal()!.Detail);   // the quest closest to its end
        clan.dailyQuests.quests[0].GetQuest().progress = 10;
        clan.dailyQuests.quests[0].GetQuest().Check();
        Assert.Equal((true, "10/10"), (FeatureRegistry.NextGoal()!.IsReady, FeatureRegistry.NextGoal()!.Detail));

        // Claimed quests, a high level and the last rank leave no reward or quest to point at.
        foreach (var quest in clan.dailyQuests.quests) (quest.isFinished, quest.isClaimed) = (true, true);
        (player.Profile.level, player.Profile.rankInfo) = (70, SheetDataManager.Instance.rankCollection.list.Count - 1);
        Assert.False(FeatureRegistry.NextGoal()!.IsReady);   // a player who has done everything
    }

    [Theory]
    [InlineData("Take {0} [card|cards]", 1, "Take 1 card")]
    [InlineData("[Enter a dungeon|Enter dungeons {0} times]", 3, "Enter dungeons 3 times")]
    [InlineData("[Enter a dungeon|Enter dungeons {0} times]", 1, "Enter a dungeon")]
    [InlineData("{0}回強化する", 1, "1回強化する")]
    public void Texts_of_goals_use_singular_and_plural(string text, int number, string read) => Assert.Equal(read, GameUtility.Pluralize(text, number));
}
