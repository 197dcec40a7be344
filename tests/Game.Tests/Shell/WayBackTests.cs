/*
 * Plays through panels with the keyboard and checks that Escape takes away exactly one sheet at a
 * time. WalkBack does the work: it compares the list from Sheets before and after each key and
 * answers null, or a text that describes the first wrong step. The tests differ in how they get to
 * their sheets: from the gallery's samples, along the road to a stage, or by claiming rewards with
 * Enter.
 */
using Engine.Input;
using Game.Core.Registry;
using Game.Journey.Campaign.Screens;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Village.Gallery;
using Game.Village.Home;

namespace Game.Tests.Shell;

/// <summary>The way back leads one step back, from everywhere.</summary>
public sealed class WayBackTests
{
    [Fact]
    public void Escape_closes_every_sheet_of_the_gallery_and_only_that()
    {
        using var village = new PlayedGame();
        SampleProfile.Fill(DataManager.Instance);
        LevelUpPanel.Celebrates = true;
        // Failures are gathered instead of asserted at once, so that one run names every sample
        // that goes wrong.
        var failures = new List<string>();
        foreach (var (name, open) in PopupGallery.Samples)
        {
            open();
            village.Run(1);
            if (WalkBack(village) is { } failure) failures.Add($"{name}: {failure}");
            // Clears away what a failed walk left open, so that the next sample starts from the
            // village.
            PanelManager.Instance!.CloseAnythingBut(HomeController.Instance);
            village.Run(0.5);
        }
        // Errors logged by the samples are taken and dropped; the verdict rests on the way back
        // alone.
        village.TakeErrors();
        Assert.Empty(failures);
    }

    [Fact]
    public void The_road_to_a_stage_leads_back_step_by_step()
    {
        using var village = new PlayedGame();
        OverworldMapPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        // Together with the loop Enter is struck four times. The map and what opened after it must
        // then make four sheets, with the stage's on top of the road.
        village.Tap(Key.Enter);
        for (var step = 0; step < 3; step++)
        {
            village.Tap(Key.Enter);
            village.Run(1.5);
        }
        Assert.True(LevelInfoPanel.Instance is { IsOpen: true }, "three keys do not lead to the stage");
        Assert.Equal(4, Sheets().Count);
        Assert.Null(WalkBack(village));
        Assert.True(HomeController.Instance!.Object.IsActive);
    }

    [Fact]
    public void Whoever_strikes_Enter_on_after_the_last_claim_stays_where_he_is()
    {
        using var village = new PlayedGame();
        SampleProfile.Fill(DataManager.Instance);
        foreach (var page in (string[])["ClanQuests", "ClanSalary", "Fund"])
        {
            PopupGallery.Samples.First(sample => sample.Name == page).Open();
            village.Run(1);
            var screen = PanelManager.Instance!.Screen;
            // Goes on striking well after the claims are used up; a key that then hits a button
            // for leaving would change the screen.
            for (var strike = 0; strike < 14; strike++)
            {
                village.Tap(Key.Enter);
                village.Run(1);
            }
            // The page's name is part of both sides only to make the failure message tell which
            // page it was.
            Assert.Equal((page, screen), (page, PanelManager.Instance!.Screen));
            PanelManager.Instance!.CloseAnythingBut(HomeController.Instance);
            village.Run(0.5);
        }
    }

    /// <summary>Every sheet over the village or a fight; pages belong to their screen.</summary>
    static List<Panel> Sheets() => [.. PanelManager.Instance!.Panels.Where(static panel =>
        panel is { IsOpen: true, isPersistant: false, Layer: PanelLayer.Screen or PanelLayer.Popup or PanelLayer.Reward }
        && panel.Object.Parent!.Owner<Panel>() is null)];

    /// <summary>Presses Escape until nothing is left; answers what went wrong.</summary>
    static string? WalkBack(PlayedGame village)
    {
        // Each round must shorten the list by one, so the loop ends after as many rounds as there
        // were sheets. From [map, stage] only [map] is accepted: an unchanged list, an empty one
        // or [shop] is reported.
        for (var before = Sheets(); before.Count > 0;)
        {
            village.Run(2);   // results want to be seen first
            village.Tap(Key.Escape);
            village.Run(0.6);
            var after = Sheets();
            if (PanelManager.Instance!.Top is { overrideBack: true, isPersistant: false } question)   // it waits for an answer
            {
                // Such a panel handles Escape itself, so the key must leave all sheets as they
                // were, in the same order. It is then closed by hand and counts as this round's
                // step.
                if (!after.SequenceEqual(before)) return $"{question} was changed";
                question.Close();
                village.Run(0.6);
                after = Sheets();
            }
            if (after.Count != before.Count - 1 || after.Except(before).Any()) return $"from {Names(before)} to {Names(after)}";
            if (after.Find(IsEmpty) is { } empty) return $"{empty} is empty";
            before = after;
        }
        return null;

        static string Names(List<Panel> panels) => panels.Count == 0 ? "the ground" : string.Join(", ", panels.Select(static panel => panel.GetType().Name));
    }

    /// <summary>
    /// A screen counts as empty when it has pages and none of them is active; one without pages is
    /// never empty. Hidden pages must be included in the search, or a screen with all pages hidden
    /// would look like one that has none.
    /// </summary>
    static bool IsEmpty(Panel screen) =>
        screen.Object.AllBelow<Panel>(includeHidden: true).Where(page => page != screen).ToArray() is { Length: > 0 } pages
        && !pages.Any(static page => page.Object.IsActive);
}
