/*
 * Checks the order of conquest groups, the single payment of their goals and how both survive a
 * change of the goal table. The first tests work on save data: FillTable writes the groups, Init
 * brings the saved quests into line with the table, and Claim returns the paid lines, or none the
 * second time. The last two tests open the panel in a played village and use the table that comes
 * with the game.
 */
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Shell.Rewards;
using Game.Tests.Core.Data;
using Game.Village.Progression;
using Game.Village.Progression.Conquests;

namespace Game.Tests.Village.Progression;

public sealed class ConquestTests
{
    /// <summary>Fills the table with groups of that many goals: stages 10, 20 ... of dungeon 0, 1 ... Each pays coins.</summary>
    static void FillTable(params int[] goals) => SheetDataManager.Instance.conquestDataSO.groups =
        [.. goals.Select(static (count, dungeon) => new ConquestDataSO.ConquestGroup([.. Enumerable.Range(1, count).Select(stage =>
            new ConquestDataSO.ConquestData([10 * stage, dungeon], [new RewardInfo("100", stage)]))]))];

    [Fact]
    public void Conquest_groups_follow_each_other_and_each_goal_pays_once()
    {
        using var player = Player.Start();
        // Group 0 gets stages 10 to 50 of dungeon 0, group 1 gets stage 10 of dungeon 1, and group
        // 2 gets stages 10 and 20 of dungeon 2.
        FillTable(5, 1, 2);
        // Both dungeons are saved before Init, so that goals reached in the past can be recognised
        // when their group comes up.
        player.Save.dungeonSave.AddDungeon(new DungeonSaveData(1, isUnlocked: true) { isFinished = true });
        player.Save.dungeonSave.AddDungeon(new DungeonSaveData(2, isUnlocked: true) { bestStage = 10 });
        var conquests = player.Save.achievementSaveData;
        conquests.Init();
        Assert.Equal([10, 20, 30], conquests.conquests!.quests.Select(static quest => quest.configs[0]));   // three flags at most

        var coins = player.Wallet.currency.coin;
        // Iterates over a copy, because the last claim replaces the quests with those of the next
        // group.
        foreach (var quest in conquests.conquests.quests.ToList())
        {
            // One step of progress is enough for Check to finish a goal, whatever stage it names.
            quest.GetQuest().progress++;
            quest.GetQuest().Check();
            Assert.Single(quest.Claim());
            Assert.Empty(quest.Claim());
        }
        // The goals at stages 10, 20 and 30 pay 1 + 2 + 3 = 6 coins. The stages 40 and 50 are
        // never offered.
        Assert.Equal(coins + 6, player.Wallet.currency.coin);

        var finished = conquests.conquests.quests.Single();   // its dungeon was cleared long ago
        // The current day serves as the index of the group here, and the second config of a quest
        // is its dungeon.
        Assert.Equal((1, 1), (conquests.currentDay, finished.configs[1]));
        Assert.Single(finished.Claim());
        conquests.Init();
        Assert.Equal((2, false), (conquests.currentDay, conquests.HasNext));
        Assert.Equal([true, false], conquests.conquests.quests.Select(static quest => quest.isFinished));   // the player had reached the first stage before

        FillTable(5, 1, 1);   // as in a version with fewer goals
        conquests.Init();
        // The last group shrank from two goals to one, so Init drops the surplus quest.
        Assert.Single(conquests.conquests.quests);
    }

    /// <summary>
    /// The case without arguments passes an empty array, which means a table without groups. The
    /// other case keeps one group with a single goal. Both lack the second goal, which is the
    /// claimed one.
    /// </summary>
    [Theory]
    [InlineData]
    [InlineData(1)]
    public void Claimed_goals_stay_claimed_after_a_visit_to_an_older_version(params int[] older)
    {
        using var player = Player.Start();
        FillTable(2);
        var conquests = player.Save.achievementSaveData;
        conquests.Init();
        var quest = conquests.conquests!.quests[1];
        (quest.progress, quest.isFinished) = (1, true);
        Assert.Single(quest.Claim());

        FillTable(older);
        conquests.Init();
        // With one group at most, the sum of the goals is also the number of quests shown.
        Assert.Equal(older.Sum(), conquests.conquests.quests.Count);

        FillTable(2);
        conquests.Init();
        // The second goal was gone in between, yet it returns as claimed, while the first was
        // never claimed and stays open.
        Assert.Equal([false, true], conquests.conquests.quests.Select(static one => one.isClaimed));
    }

    [Fact]
    public void Flag_of_a_conquest_pays_its_reward_once()
    {
        using var village = new PlayedGame();
        var quest = DataManager.Instance.achievementSaveData.conquests!.quests[0];
        quest.GetQuest().progress = quest.configs[0];
        quest.GetQuest().Check();
        // Worked out before the taps, with one payment included, so a second payment would exceed
        // it.
        var gems = DataManager.Instance.currency.gem + quest.GetReward()[0].amount;
        ConquestPanel.Create(static panel => panel.SetUp());
        village.Run(0.5);
        for (var tap = 0; tap < 3; tap++) village.Tap(ConquestPanel.Instance!.flags[0].claimBtn);
        Assert.Equal(gems, DataManager.Instance.currency.gem);
        village.Run(0.5);
        Assert.True(RewardPanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void Unfinished_conquest_shows_the_stages_won_in_the_current_run()
    {
        using var village = new PlayedGame();
        // Only the stage of the run in progress is set. All three flags count it against their own
        // targets.
        DataManager.Instance.dungeonSave.GetSave(0)!.stage = 7;
        ConquestPanel.Create(static panel => panel.SetUp());
        village.Run(0.1);
        Assert.Equal(["7/10", "7/20", "7/30"], ConquestPanel.Instance!.flags.Select(static flag => flag.bar.progressText!.Text));
    }
}
