/*
 * Checks the exact words the player gets when something is locked, full, used up or too expensive.
 * Each test starts a PlayedGame, brings the save or the calendar into the state that causes the
 * refusal, opens the panel through its static Create, and presses the control. Between these steps
 * game.Run gives panels time to open or close. The answer is then read from MessagePanel,
 * QuickMessagePopup, DirectPanel or PurchaseSuggesPanel.
 */
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Screens;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes.Challenges;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Wallet;
using Game.Village.Blacksmith.Wishes;
using Game.Village.Progression.Days;
using Game.Village.Shop.Market;

namespace Game.Tests.Shell;

/// <summary>When the game refuses a press, it says why, and what the player can do.</summary>
public sealed class RefusalTests
{
    static DataManager Save => DataManager.Instance;

    /// <summary>
    /// The stage to win is named briefly within the same episode, and with chapter and episode when
    /// the locked stage is in another one, as in the last case. Stage 3.2 gets a hint about gates
    /// instead of a stage name.
    /// </summary>
    [Theory]
    [InlineData(1, 4, 0, "Win this first: Stage 3.1")]   // the hunters have left stage 3 through its hidden gate
    [InlineData(1, 3, 2, "Some gates lead deeper. Look behind old lamps.")]
    [InlineData(1, 5, 1, "Win this first: Stage 3.1")]
    [InlineData(2, 1, 0, "Win this first: Chapter 1 · Episode 1 · Stage 3.1")]
    public void Locked_stage_says_how_to_unlock_it(int episode, int level, int subLevel, string way)
    {
        using var game = new PlayedGame();
        Save.campaignSaveData.OpenUpTo("1-1-3.1");
        // Sublevel 0 of stage 3 is won while 3.1 is open but not won, so 3.1 is what stands in the
        // way of stage 4.
        Save.campaignSaveData.GetLevelData(1, 1, 3, 0)!.isFinished = true;
        var chapter = SheetDataManager.Instance.chapterData.chapterInfos[0];
        CampaignMapSelectPanel.Create(static panel => panel.SetUp(SheetDataManager.Instance.chapterData.chapterInfos[0], 0));
        game.Run(2);
        var icon = PlayedGame.All<CampaignMapIcon>()[0];
        // An icon already on the map is set up again for the stage under test, so the map need not
        // be moved to another episode. Episodes count from 1 in the cases and from 0 in the list.
        icon.SetUp(new CampaignLevel.LevelInfo(chapter.episodes[episode - 1], level, subLevel), isMain: false);
        icon.OnSelect();
        game.Run(0.5);
        Assert.Equal($"This stage is still locked\n\n{way}", MessagePanel.Instance!.messageText.Text);
    }

    [Fact]
    public void Locked_chapter_says_which_one_to_win_first()
    {
        using var game = new PlayedGame();
        CampaignModePanel.Create(static panel => panel.SetUp(CampaignModePanel.Chapters));
        game.Run(1);
        game.Tap(CampaignModePanel.Instance!, "Stage/Chapters/After");
        game.Run(1);
        // The first page that shows its lock is taken, so the test does not rely on the position
        // of the page in the panel.
        game.Tap(PlayedGame.All<ChapterInfoPanel>().Find(static page => page.lockObj.Shown)!.lockObj.Find("Sign")!);
        Assert.Equal("Win this first: Chapter 1", QuickMessagePopup.Instance!.messageText.Text);
    }

    /// <summary>
    /// Tiers count from 0. Tier 1 waits for the tier before it; tier 0 has none before it, so its
    /// reason names a dungeon tier instead.
    /// </summary>
    [Theory]
    [InlineData(1, "Clear the previous tier first")]
    [InlineData(0, "Win this first: Dungeon 1 · Tier 3")]
    public void Locked_challenge_says_what_unlocks_it(int tier, string reason)
    {
        using var game = new PlayedGame();
        Save.dungeonSave.AddDungeon(new DungeonSaveData(1, isUnlocked: true));
        ChallengeSelectPanel.Create(static panel => panel.SetUp());
        game.Run(1);
        ChallengeSelectPanel.Instance!.ShowChallengeDetail(1, tier);
        game.Tap(ChallengeSelectPanel.Instance, "Stage/Sheet/Start");
        Assert.Equal(reason, QuickMessagePopup.Instance!.messageText.Text);
    }

    [Fact]
    public void Full_wish_list_says_so()
    {
        using var game = new PlayedGame();
        MiraclePanel.Create(static panel => panel.SetUp(static () => { }));
        game.Run(1);
        var panel = MiraclePanel.Instance!;
        // The loop makes one tap more than there are slots. With three slots, taps 0 to 2 would
        // fill them and tap 3 would be refused.
        for (var scroll = 0; scroll <= panel.wishListSlotIcons.Count; scroll++)
        {
            // This runs before the extra tap too, so a refusal that comes while a slot is still
            // free fails the test.
            Assert.Null(QuickMessagePopup.Instance);
            game.Tap(panel.premiumPoolIcons.content.Child(0));
            game.Run(1);
        }
        Assert.Equal(panel.wishListSlotIcons.Count, Save.miracleList.Count);
        Assert.Equal("The list is full. Take a scroll off it first", QuickMessagePopup.Instance!.messageText.Text);
    }

    /// <summary>
    /// With 0 days away nothing was missed. With 5 days away, five calls of OnClickReClaim come
    /// first, and the tap after them must meet the daily limit.
    /// </summary>
    [Theory]
    [InlineData(0, "No missed day to open today")]
    [InlineData(5, "No more missed days today. Try again tomorrow")]
    public void Calendar_says_why_no_missed_day_can_be_opened(int daysAway, string reason)
    {
        var now = new DateTime(2026, 3, 10, 12, 0, 0);
        // The calendar reads the variable at each call, so changing now later moves the date of
        // the running game. The game has to start before the jump, or no days would have been
        // missed.
        using var game = new PlayedGame(calendar: () => now);
        now = now.AddDays(daysAway);
        game.Run(2);
        DailyRewardPanel.Create(static panel => panel.SetUp());
        game.Run(1);
        for (var day = 0; day < daysAway; day++)
        {
            DailyRewardPanel.Instance!.OnClickReClaim();
            game.Run(0.2);
        }
        game.Run(3);
        // The reward panel would lie over the calendar and take the tap. It may be missing, as
        // when no day was reclaimed.
        RewardPanel.Instance?.Close();
        game.Run(1);
        game.Tap(DailyRewardPanel.Instance!.reClaimBtn.Object);
        Assert.Equal(reason, QuickMessagePopup.Instance!.messageText.Text);
    }

    [Fact]
    public void Counter_of_something_that_is_not_sold_shows_where_it_is_found()
    {
        using var game = new PlayedGame();
        GachaPanel.Create(static panel => panel.SetUp());
        game.Run(1);
        // Several counters may be in the panel, so the one for normalWish is picked by its type.
        game.Tap(GachaPanel.Instance!.Object.AllBelow<CurrencyElement>().First(static counter => counter.type == CurrencyType.normalWish).Object);
        game.Run(0.5);
        Assert.Equal("Wish", DirectPanel.Instance!.nameText.Text);
    }

    [Fact]
    public void Missing_energy_says_when_it_will_have_come_back()
    {
        using var game = new PlayedGame();
        // Adding the difference leaves exactly 2 energy, whatever a new player starts with.
        CurrencyKind.Energy.Add(2 - Save.currency.energy, Place.Adventure);
        SheetDataManager.Instance.gameInfo.energyRecoverTime = 600;
        Assert.True(Shown(needed: 5));
        // Needed are 5 and 2 are there, so 3 are missing: 3 times 600 seconds is 30 minutes. The
        // last digit of the seconds is left open.
        Assert.StartsWith("Or wait 30:0", PurchaseSuggesPanel.Instance!.wait.Get<Label>()!.Text);
        // With 2 energy and none needed there is nothing to wait for, so the line is hidden.
        Assert.False(Shown(needed: 0));
        Assert.False(Shown(needed: 1000));   // energy never refills that far

        bool Shown(int needed)
        {
            PurchaseSuggesPanel.Create(panel => panel.SetUp(ShopTag.Enegry, needed));
            game.Run(0.5);
            return PurchaseSuggesPanel.Instance!.wait.Object.Shown;
        }
    }
}
