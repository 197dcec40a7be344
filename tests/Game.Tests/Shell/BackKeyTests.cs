/*
 * Checks that Escape, Enter and taps lead through the panels without skipping, losing or leaving
 * one by mistake. Most tests open panels in a PlayedGame and press keys, and CloseAll then goes
 * back with Escape while comparing the lists that OpenPanels gives before and after each press.
 * Panels are singletons whose Instance may be null until they are loaded, so tests let frames pass
 * before they look at them.
 */
using Engine.Input;
using Game.Core.Registry;
using Game.Journey.Campaign.Screens;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Village.DressingRoom;
using Game.Village.DressingRoom.Hunters;
using Game.Village.Gallery;
using Game.Village.Home;
using Game.Village.Shop.Market;
using Game.Village.Shop.Pass;

namespace Game.Tests.Shell;

/// <summary>Escape leads one step back from every panel.</summary>
public sealed class BackKeyTests
{
    /// <summary>
    /// The constant takes its value from its own name, so renaming it also changes which sample is
    /// looked up.
    /// </summary>
    const string PassSeason = nameof(PassSeason);   // the only sample on which Escape does not close a panel at first

    [Fact]
    public void Escape_closes_one_panel_at_a_time()
    {
        using var village = new PlayedGame();
        SampleProfile.Fill(DataManager.Instance);
        LevelUpPanel.Celebrates = true;
        var failures = new List<string>();
        foreach (var (name, open) in PopupGallery.Samples.Where(static sample => sample.Name != PassSeason))
        {
            open();
            village.Run(1);
            // Failures are collected, so one run names all the panels that behave wrongly.
            if (CloseAll(village) is { } failure) failures.Add($"{name}: {failure}");
            // Removes what a failed sample has left open, which would otherwise count against the
            // next one.
            PanelManager.Instance!.CloseAnythingBut(HomeController.Instance);
            village.Run(0.5);
        }
        Assert.Empty(failures);
    }

    [Fact]
    public void Escape_leads_from_a_pass_season_back_to_all_seasons()
    {
        using var village = new PlayedGame();
        PopupGallery.Samples.First(static sample => sample.Name == PassSeason).Open();
        village.Run(1);
        Assert.True(BattlePassPanel.Instance!.detailPanel.Object.Shown);
        // This press only changes from the details to the banners within the same panel. The
        // number of open panels stays the same, which CloseAll would report as a failure.
        village.Tap(Key.Escape);
        village.Run(0.6);
        Assert.True(BattlePassPanel.Instance is { IsOpen: true, bannerPanel.Shown: true });
        Assert.Null(CloseAll(village));
    }

    [Fact]
    public void Profile_closed_at_once_leaves_no_currencies_behind()
    {
        using var village = new PlayedGame();
        PlayerInfoPanel.Create(static panel =>
        {
            panel.SetUp();
            // Closed within its own setup, before the currencies it asks for exist. Once they are
            // loaded, they must not open for a panel that is gone.
            panel.Close();
        });
        village.WaitFor(static () => CurrencyPanel.Instance != null);   // its template is still being read
        Assert.False(CurrencyPanel.Instance!.IsOpen);
    }

    [Fact]
    public void Escape_at_the_moment_of_a_tap_closes_the_panel_that_the_tap_opens()
    {
        using var village = new PlayedGame();
        Array.Fill(DataManager.Instance.userSaveData.isFunctionUnlocked, true);
        Inventory.Create(static room => room.SetUp());
        village.Run(1);
        var gems = PlayedGame.PixelOf(Inventory.Instance!.Object.Find("Bar/Wallet/GemCounter")!);
        DeviceFeed.TouchDown(0, gems);
        village.Run(0.1);
        DeviceFeed.TouchUp(0, gems);
        // No frame runs between lifting the finger and this press, so the game gets both together.
        // Escape has to hit the new popup and not the room below it.
        village.Tap(Key.Escape);
        village.Run(1);
        Assert.Equal((true, null), (Inventory.Instance is { IsOpen: true }, PurchaseSuggesPanel.Instance));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Second_finger_does_not_leave_the_screen_from_which_the_first_opens_a_popup(int framesLater)
    {
        using var village = new PlayedGame();
        Array.Fill(DataManager.Instance.userSaveData.isFunctionUnlocked, true);
        Inventory.Create(static room => room.SetUp());
        village.Run(1);
        var gems = PlayedGame.PixelOf(Inventory.Instance!.Object.Find("Bar/Wallet/GemCounter")!);
        var back = PlayedGame.PixelOf(Inventory.Instance.Object.Find("Bar/Back")!);
        DeviceFeed.TouchDown(0, gems);
        DeviceFeed.TouchDown(1, back);
        village.Run(0.1);
        DeviceFeed.TouchUp(0, gems);
        // With 0 both fingers are lifted without a frame between them, with 1 the back button is
        // released a frame after the counter. In both cases the popup wins and the room stays.
        village.Run(framesLater / 60.0);
        DeviceFeed.TouchUp(1, back);
        village.Run(1);
        Assert.True(Inventory.Instance is { IsOpen: true } && PurchaseSuggesPanel.Instance is { IsOpen: true });
    }

    [Fact]
    public void Escape_leads_from_a_level_back_to_the_village_step_by_step()
    {
        using var village = new PlayedGame();
        OverworldMapPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        village.Tap(Key.Enter);
        for (var step = 0; step < 3; step++)
        {
            // The pause gives the next panel time to open, since a press that comes too early
            // would not reach it.
            village.Tap(Key.Enter);
            village.Run(1.5);
        }
        Assert.True(LevelInfoPanel.Instance is { IsOpen: true }, "three presses of Enter do not open the level");
        // Fixes the length of the way back: CloseAll has to close these four one by one before the
        // village is reached.
        Assert.Equal(4, OpenPanels().Count);
        Assert.Null(CloseAll(village));
        Assert.True(HomeController.Instance!.Object.IsActive);
    }

    [Fact]
    public void Repeated_Enter_presses_after_the_last_claim_stay_on_the_screen()
    {
        using var village = new PlayedGame();
        SampleProfile.Fill(DataManager.Instance);
        foreach (var page in (string[])["ClanQuests", "ClanSalary", "Fund"])
        {
            PopupGallery.Samples.First(sample => sample.Name == page).Open();
            village.Run(1);
            var screen = PanelManager.Instance!.Screen;
            // More presses than there are rewards to claim, so the later ones find nothing left
            // and must not trigger a way out of the screen.
            for (var press = 0; press < 14; press++)
            {
                village.Tap(Key.Enter);
                village.Run(1);
            }
            // The page stands in both tuples only so that a failure names it.
            Assert.Equal((page, screen), (page, PanelManager.Instance!.Screen));
            PanelManager.Instance!.CloseAnythingBut(HomeController.Instance);
            village.Run(0.5);
        }
    }

    /// <summary>All open panels over the village or a fight. Pages are part of their screen.</summary>
    static List<Panel> OpenPanels() => [.. PanelManager.Instance!.Panels.Where(static panel =>
        panel is { IsOpen: true, isPersistant: false, Layer: PanelLayer.Screen or PanelLayer.Popup or PanelLayer.Reward }
        && panel.Object.Parent!.Owner<Panel>() is null)];

    /// <summary>Presses Escape until all panels are closed. Returns what went wrong, or null.</summary>
    static string? CloseAll(PlayedGame village)
    {
        // Each round has to remove exactly one panel, so the loop ends after as many rounds as
        // there were panels, or earlier with a failure.
        for (var before = OpenPanels(); before.Count > 0;)
        {
            village.Run(2);   // results cannot be closed at once
            village.Tap(Key.Escape);
            village.Run(0.6);
            var after = OpenPanels();
            if (PanelManager.Instance!.Top is { overrideBack: true, isPersistant: false } question)   // it requires an answer
            {
                // Escape must leave such a panel and everything below it as they were. It is then
                // closed by code, and the list is read again so that the check below still finds
                // one panel fewer.
                if (!after.SequenceEqual(before)) return $"{question} was changed";
                question.Close();
                village.Run(0.6);
                after = OpenPanels();
            }
            // The count alone is not enough: from A and B to C is also one fewer, but C was not
            // open before.
            if (after.Count != before.Count - 1 || after.Except(before).Any()) return $"from {Names(before)} to {Names(after)}";
            if (after.Find(IsEmpty) is { } empty) return $"{empty} is empty";
            before = after;
        }
        return null;

        static string Names(List<Panel> panels) => panels.Count == 0 ? "no panel" : string.Join(", ", panels.Select(static panel => panel.GetType().Name));
    }

    /// <summary>
    /// Panels nested in a screen are its pages. A screen with pages of which none is active shows
    /// nothing, as when Escape closes the page instead of the screen. One without pages does not
    /// count as empty.
    /// </summary>
    static bool IsEmpty(Panel screen) =>
        screen.Object.AllBelow<Panel>(includeHidden: true).Where(page => page != screen).ToArray() is { Length: > 0 } pages
        && !pages.Any(static page => page.Object.IsActive);
}
