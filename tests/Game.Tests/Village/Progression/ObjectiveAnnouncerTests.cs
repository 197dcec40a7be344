/*
 * Brings quests to their target in a running game and checks whether, when and how often
 * QuestCompleteNotiBanner opens. Where a test finishes a quest by hand, it sets progress, calls
 * Check and then lets game time pass, because the banner is opened by the running village and not
 * inside Check. IsAnnounced tells whether a banner is open at that moment, while the tests that
 * count openings count the banner's sound in a SoundRecorder.
 */
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Objectives;
using Game.Shell.Rewards;
using Game.Shell.Settings;
using Game.Tests.Journey.Dungeon;
using Game.Tests.Shell;
using Game.Village.Home;
using Game.Village.Progression.Objectives;
using Game.Village.Shop.Pass;

namespace Game.Tests.Village.Progression;

public sealed class ObjectiveAnnouncerTests
{
    [Fact]
    public void Finished_goal_is_announced_once_no_panel_is_open_and_again_if_interrupted()
    {
        using var village = new PlayedGame();
        OpenSettings();
        // The target is 1, so the progress of 1 set next is enough for Check to finish the goal.
        var goal = CampaignTaskCollectionSO.GetTask(17).SetUp([1], TaskOwner.BattlePass);
        goal.progress = 1;
        goal.Check();
        // A full second passes with the settings open, which shows that the banner waits for the
        // panel and is not merely slow.
        village.Run(1);
        Assert.False(IsAnnounced);

        CloseSettings();
        Assert.True(IsAnnounced);
        // Opening a panel must take the banner away at once, and a banner cut off this early must
        // return after the panel closes.
        OpenSettings();
        Assert.False(IsAnnounced);

        CloseSettings();
        Assert.True(IsAnnounced);
        Assert.False(IsCardThere);   // the village's news are hidden meanwhile
        // Left alone this time, the banner runs to its end, and only then may the news card come
        // back.
        village.Run(4);
        Assert.False(IsAnnounced);
        Assert.True(IsCardThere);

        void OpenSettings()
        {
            SettingPanel.Create(static panel => panel.SetUp());
            village.Run(0.5);
        }

        void CloseSettings()
        {
            SettingPanel.Instance!.Close();
            village.Run(1);
        }
    }

    [Fact]
    public void Interrupted_banner_comes_back_only_until_it_could_be_read()
    {
        using var village = new PlayedGame();
        using var recorder = new SoundRecorder();
        var goal = CampaignTaskCollectionSO.GetTask(17).SetUp([1], TaskOwner.BattlePass);
        goal.progress = 1;
        goal.Check();
        // Six visits each cut the banner off after about a second, yet its sound is expected
        // twice. After the second showing the goal counts as read, so the other four visits stay
        // silent.
        for (var visit = 0; visit < 6; visit++)
        {
            village.Run(1.5);   // the banner is visible for about a second
            SettingPanel.Create(static panel => panel.SetUp());
            village.Run(1);
            SettingPanel.Instance!.Close();
        }
        Assert.Equal(2, recorder.Played.Count(static clip => clip.Contains("banner_text")));
    }

    [Fact]
    public void Goal_reached_while_a_banner_closes_is_announced_once()
    {
        using var village = new PlayedGame();
        using var recorder = new SoundRecorder();
        Reach(20);
        Assert.True(village.RunUntil(static () => QuestCompleteNotiBanner.Instance is { IsOpen: true }, 2));
        // IsOpen turns false as soon as the banner starts to close, so the second goal, reached
        // 0.1 seconds later, arrives during the closing. One sound would mean that it was lost,
        // three that a goal was repeated.
        Assert.True(village.RunUntil(static () => !IsAnnounced, 5));
        village.Run(0.1);
        Reach(40);
        village.Run(6);
        Assert.Equal(2, recorder.Played.Count(static clip => clip.Contains("banner_text")));

        static void Reach(int target)
        {
            var goal = CampaignTaskCollectionSO.GetTask(17).SetUp([target], TaskOwner.BattlePass);
            goal.progress = target;
            goal.Check();
        }
    }

    [Fact]
    public void Goal_is_not_announced_while_the_player_leaves_the_village()
    {
        using var village = new PlayedGame();
        var goal = CampaignTaskCollectionSO.GetTask(17).SetUp([1], TaskOwner.BattlePass);
        goal.progress = 1;
        goal.Check();
        HomeController.Instance!.OnClickPlayGame();
        // RunUntil returns false when its condition was not met in time, so this covers the whole
        // five seconds of leaving and not just their end.
        Assert.False(village.RunUntil(static () => IsAnnounced, 5));
    }

    [Fact]
    public void Several_finished_goals_are_all_announced()
    {
        using var village = new PlayedGame();
        // The targets are 20, 40, 60 and 80, which gives each goal a title of its own to look for
        // later.
        var goals = Enumerable.Range(1, 4).Select(static place => CampaignTaskCollectionSO.GetTask(17).SetUp([20 * place], TaskOwner.BattlePass)).ToList();
        foreach (var goal in goals)
        {
            goal.progress = goal.GetTargetPoint();
            goal.Check();
        }

        var headlines = new HashSet<string>();
        // The callback sees the same open banner many times while the village runs; the set keeps
        // each headline once.
        village.Run(20, () => { if (IsAnnounced) headlines.Add(QuestCompleteNotiBanner.Instance!.detailText.Text); });
        // Two or three headlines for four goals mean that some goals share a banner, joined by " ·
        // ". Splitting them must give back all four titles in the order in which the goals were
        // finished.
        Assert.InRange(headlines.Count, 2, 3);
        Assert.Equal(goals.Select(static goal => goal.GetTitle()), headlines.SelectMany(static line => line.Split(" · ")));
    }

    [Fact]
    public void Goal_reached_at_the_end_of_a_stage_is_announced_once()
    {
        using var game = new PlayedGame();
        using var recorder = new SoundRecorder();
        // Init makes the task listen to the game, so here the bot's real fight completes it
        // instead of a progress set by hand. Clear ends that listening before the sounds are
        // counted.
        var goal = CampaignTaskCollectionSO.GetTask(31).SetUp([2, 0], TaskOwner.Conquest).Init();   // to clear the second stage
        var bot = new DungeonBot(game);
        bot.Continue(1, StageStep.Ready);
        bot.PlayUntil(static () => DungeonBot.Run is { stage: 2, isFinished: true }, "the end of the next fight");
        goal.Clear();
        Assert.Single(recorder.Played, static clip => clip.Contains("banner_text"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Quest_of_the_premium_pass_is_announced_only_to_its_owner(bool isOwner)
    {
        using var village = new PlayedGame();
        var pass = DataManager.Instance.BPSaveData[(int)BattlePassType.Premium];
        if (isOwner) pass.UnlockBattlePass();
        var quest = pass.quests!.questSaveData[0].Quest;
        quest.progress = quest.GetTargetPoint();
        quest.Check();
        village.Run(1);
        // The quest finishes in both cases; ownership of the pass decides only whether the player
        // hears of it.
        Assert.Equal((true, isOwner), (quest.isFinished, IsAnnounced));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Quest_of_a_pass_is_announced_only_if_it_can_be_claimed(bool isLocked)
    {
        using var village = new PlayedGame();
        // Starts from a quest that is locked, so the case with false has to unlock it first and
        // the case with true keeps it as it was found.
        var quest = DataManager.Instance.BPSaveData[(int)BattlePassType.Free].quests!.questSaveData.Find(static one => one.isLocked)!;
        quest.isLocked = isLocked;
        quest.Quest.progress = quest.Quest.GetTargetPoint();
        quest.Quest.Check();
        village.Run(1);
        Assert.Equal((true, !isLocked), (quest.isFinished, IsAnnounced));
    }

    [Theory]
    [InlineData(0, true)]   // the pass shows these quests until they are claimed
    [InlineData(5, false)]
    [InlineData(9, true)]
    public void After_a_break_only_shown_quests_of_a_pass_and_those_of_today_are_announced(int day, bool isAnnounced)
    {
        // The calendar reads this captured variable on each call, so assigning to it moves the
        // clock of the running game.
        var now = new DateTime(2026, 3, 10, 22, 0, 0);
        using var village = new PlayedGame(calendar: () => now);
        now = now.AddDays(9);
        village.Restart();
        // Six seconds let anything announced by the restart pass, so a banner seen later belongs
        // to the quest finished below.
        village.Run(6);
        Assert.False(IsAnnounced);
        var quests = DataManager.Instance.BPSaveData[(int)BattlePassType.Free].quests!.questSaveData;
        // Treats the list as 30 equal days in order: with 90 quests, day 5 skips 15. Days count
        // from zero, so after a break of nine days index 9 is today.
        var quest = quests.Skip(quests.Count / 30 * day).First(static one => one is { isFinished: false, isLocked: false });
        quest.Quest.progress = quest.Quest.GetTargetPoint();
        quest.Quest.Check();
        village.Run(1);
        Assert.Equal((true, isAnnounced), (quest.isFinished, IsAnnounced));
    }

    [Fact]
    public void Late_payment_is_announced_when_the_village_opens()
    {
        var now = new DateTime(2026, 3, 10, 22, 0, 0);
        using var village = new PlayedGame(calendar: () => now);
        DataManager.Instance.userSaveData.isFunctionUnlocked[(int)FunctionType.DiduzaClan] = true;
        village.Run(2);
        // The clan has to be unlocked and the village run before these quests can be read. Setting
        // the flag directly leaves the reward unclaimed, so it is still owed when the day changes.
        var met = DataManager.Instance.diduzaClanSaveData.challengeQuests!.quests[0];
        met.isFinished = true;
        now = now.AddDays(1);
        village.Restart();
        // No time is run after the restart, so the banner must already be open with the reward
        // that was paid late.
        Assert.EndsWith($": {ItemDetails.ListOf(met.GetReward())}", QuestCompleteNotiBanner.Instance!.detailText.Text);
        Assert.Equal(LocalizationHandler.GetText("NotiBanner/LatePay"), QuestCompleteNotiBanner.Instance.titleText.Text);
    }

    /// <summary>
    /// A card moved to the top edge of the screen or beyond it, with Y at 0 or less, counts as
    /// hidden.
    /// </summary>
    static bool IsCardThere => PlayedGame.PixelOf(HomeController.Instance!.Object.Find("News/Card")!).Y > 0;
    static bool IsAnnounced => QuestCompleteNotiBanner.Instance is { IsOpen: true };
}
