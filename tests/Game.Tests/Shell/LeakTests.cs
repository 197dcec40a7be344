/*
 * Tests that nothing left behind stays in memory, in two ways. The first test holds weak
 * references to panels over many visits to the village and counts those that survive a garbage
 * collection. The second plays through popups, a level and a dungeon, and lets LeakFinder name
 * whatever destroyed objects static members still reach, once while the game runs and once after
 * it is disposed.
 */
using System.Runtime.CompilerServices;
using Game.Fight.Combat.Flow;
using Game.Journey.Campaign;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Start;
using Game.Tests.Journey.Campaign;
using Game.Tests.Journey.Dungeon;
using Game.Village.Gallery;
using Game.Village.Home;

namespace Game.Tests.Shell;

/// <summary>Closed panels and left scenes are freed, with everything that belongs to them.</summary>
public sealed class LeakTests
{
    const int Rounds = 20, PanelsPerRound = 12;

    [Fact]
    public void Left_village_is_freed()
    {
        using var village = new PlayedGame();
        var left = new List<(string Name, WeakReference Panel)>();
        for (var round = 0; round < Rounds; round++)
        {
            OpenAndClose(village, round * PanelsPerRound);
            // Has to come before the scene changes, while the panels of this visit can still be
            // found.
            TrackPanels(left);
            LevelLoading.Instance.Active(SceneKey.MENU);
            village.Run(3);
            village.WaitFor(static () => HomeController.Instance is { Object.IsActive: true } && !LevelLoading.Instance.IsShown);
        }

        // Objects with finalizers survive the first collection, so a second one follows once those
        // have run.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        var kept = left.Where(static one => one.Panel.IsAlive).CountBy(static one => one.Name)
            .Where(static name => name.Value > 2);   // the current frame may still refer to the last village
        Assert.Empty(kept);
        // Guards against an empty success: more than 200 panels must have been tracked over the 20
        // rounds.
        Assert.True(left.Count > Rounds * 10);
    }

    [Fact]
    public void Static_members_hold_nothing_that_was_destroyed_with_a_scene_or_the_game()
    {
        using (var game = new PlayedGame())
        {
            CampaignFeature.Campaign.Open();
            foreach (var (_, open) in PopupGallery.Samples)
            {
                open();
                game.Run(0.5);
            }
            PanelManager.Instance!.CloseAnythingBut();
            using (var levelBot = new LevelBot(game, LevelBot.Level("1-1-3"))) levelBot.Play(seconds: 20);
            var bot = new DungeonBot(game);
            bot.Enter(0);
            bot.PlayUntil(static () => DungeonBot.Run is { stage: 1, isReady: true }, "the second fight");
            Controller.GoHome();
            game.Run(10);
            Assert.Equal("", string.Join('\n', LeakFinder.FindDestroyed()));
            // Goes back into the dungeon so that the game is disposed in the middle of a run and
            // not from the village.
            bot.Enter(0);
        }
        Assert.Equal("", string.Join('\n', LeakFinder.FindDestroyed()));
    }

    /// <summary>
    /// Kept out of the caller, whose stack frame could otherwise hold references to panels during
    /// the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void OpenAndClose(PlayedGame village, int first)
    {
        CampaignFeature.Campaign.Open();
        village.Run(0.5);
        for (var i = first; i < first + PanelsPerRound; i++)
        {
            // The index runs on from round to round and wraps at the end, so later rounds open
            // other samples.
            PopupGallery.Samples[i % PopupGallery.Samples.Count].Open();
            village.Run(0.1);
        }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static void TrackPanels(List<(string, WeakReference)> left)
    {
        foreach (var panel in PanelManager.Instance!.Object.AllBelow<Panel>(includeHidden: true)) left.Add((panel.GetType().Name, new WeakReference(panel)));
    }
}
