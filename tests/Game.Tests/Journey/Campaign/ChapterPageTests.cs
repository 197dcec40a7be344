/*
 * Turns the pages of chapters and opens what lies on them, with simulated touches, taps and keys.
 * Two tests open CampaignModePanel at its chapters and read the page now shown through
 * ChapterSelectPanel; the third goes straight to a chapter's map. Progress and stars are written
 * into the save data before a panel is created, so that it is set up with them. Swipe includes the
 * time a page needs to settle, so its result can be read directly afterwards.
 */
using System.Numerics;
using Engine.Input;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Screens;
using Game.Shell.Rewards;

namespace Game.Tests.Journey.Campaign;

/// <summary>The pages of chapters, turned with swipes, buttons and keys.</summary>
public sealed class ChapterPageTests
{
    [Fact]
    public void Chapters_can_be_turned_in_a_circle_but_not_below_the_map()
    {
        using var game = new PlayedGame();
        CampaignModePanel.Create(static panel => panel.SetUp(CampaignModePanel.Chapters));
        game.Run(1);
        Assert.Equal("Chapter 1", Title());

        Swipe(game, -400);
        Assert.Equal("Chapter 2", Title());
        Swipe(game, 400);
        // One step back from the first page must wrap around to the last, which lies one past the
        // known chapters: with 3 chapters it would be "Chapter 4".
        game.Tap(CampaignModePanel.Instance!, "Stage/Chapters/Before");
        game.Run(1);
        Assert.Equal($"Chapter {SheetDataManager.Instance.chapterData.chapterInfos.Length + 1}", Title());   // the page of the chapter to come
        game.Tap(Key.Right);   // selects the page
        game.Tap(Key.Right);
        game.Run(1);
        Assert.Equal("Chapter 1", Title());

        game.Tap(Key.Enter);
        game.WaitFor(static () => CampaignMapSelectPanel.Instance is { Object.Shown: true });
        game.Run(1);
        // The map now lies above the pages. The same swipe that turned the page before must not
        // reach them here.
        Swipe(game, -400);
        Assert.Equal("Chapter 1", Title());
    }

    [Fact]
    public void Enter_on_the_map_opens_the_hidden_level_just_found()
    {
        using var game = new PlayedGame();
        var progress = DataManager.Instance.campaignSaveData;
        progress.OpenUpTo("1-1-3.1");
        // Level 3 itself, with sublevel 0, is marked as finished, so that 3.1 is the one left to
        // play and Enter has to choose it.
        progress.GetLevelData(1, 1, 3, 0)!.isFinished = true;
        CampaignMapSelectPanel.Create(static panel => panel.SetUp(SheetDataManager.Instance.chapterData.chapterInfos[0], 0));
        game.Run(2);
        game.Tap(Key.Enter);
        game.Run(1);
        Assert.Equal("Stage 3.1", LevelInfoPanel.Instance?.levelText.Text);
    }

    [Fact]
    public void Star_chests_open_with_enough_stars_and_pay_once()
    {
        using var game = new PlayedGame();
        var (campaign, wallet) = (DataManager.Instance.campaignSaveData, DataManager.Instance.currency);
        for (var level = 1; level <= 2; level++) campaign.AddNewLevel(1, 1, level, subLevel: 0).taskStates = [true, true, true];   // 6 stars
        CampaignModePanel.Create(static panel => panel.SetUp(CampaignModePanel.Chapters));
        game.Run(1);
        var pages = ChapterSelectPanel.Instance!;
        // Neither neighbour of the first page has a chest to open, so both hints at the sides stay
        // hidden.
        Assert.False(pages.chestBefore.Shown || pages.chestAfter.Shown);
        Swipe(game, -400);
        Assert.Equal((true, false), (pages.chestBefore.Shown, pages.chestAfter.Shown));   // the previous page has a full chest
        Swipe(game, 400);
        var chests = ChapterSelectPanel.Instance!.Shown.starChests.chests;
        // Taken from the chapter's data, so the test follows a changed reward. Single fails unless
        // the item is listed exactly once.
        var goods = SheetDataManager.Instance.chapterData.chapterInfos[0].starChests[0].rewards.Single(static line => line.item.id == "101").amount;
        var before = wallet.gem;

        // The second chest needs more than the 6 stars, so a tap must leave the gems alone. It is
        // tried first, while no reward has changed the wallet.
        game.Tap(chests[1].Object);
        Assert.Equal(before, wallet.gem);
        game.Tap(chests[0].Object);
        // The gems arrive with the tap, before the reward panel is claimed. The last check of the
        // wallet thus covers both Claim and a second tap, neither of which may pay again.
        Assert.Equal(before + goods, wallet.gem);
        game.Run(1);
        RewardPanel.Instance!.Claim();
        game.Run(1);
        game.Tap(chests[0].Object);
        Assert.Equal(before + goods, wallet.gem);
        Assert.Equal((false, false), (chests[0].notice.Shown, chests[1].notice.Shown));
    }

    /// <summary>
    /// Asks for the shown page on every call, because a turn replaces it.
    /// </summary>
    static string Title() => ChapterSelectPanel.Instance!.Shown.chapterText.Text;

    /// <summary>
    /// A negative distance moves the finger left and leads to the next page: -400 goes from x 640
    /// to 240. Time passes between down, move and up so that the game can see them as separate
    /// steps, and the last second lets the page come to rest.
    /// </summary>
    static void Swipe(PlayedGame game, float distance)
    {
        var from = new Vector2(640, 250);
        DeviceFeed.TouchDown(0, from);
        game.Run(0.1);
        DeviceFeed.TouchMove(0, from + new Vector2(distance, 0));
        game.Run(0.1);
        DeviceFeed.TouchUp(0, from + new Vector2(distance, 0));
        game.Run(1);
    }
}
