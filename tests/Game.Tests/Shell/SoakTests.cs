using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Start;
using Game.Village.Blacksmith.Forge;
using Game.Village.Gallery;
using Game.Village.Home;

namespace Game.Tests.Shell;

/// <summary>Presses random keys and places of the village. The script tests/soak does so for longer.</summary>
public sealed class SoakTests
{
    const int Rounds = 4;
    const int MostMegabytes = 32;   // a village whose panels have all been open uses 24
    const int MostKeys = 60;   // more than the panels that can lie over each other

    static readonly Key[] keys =
        [Key.Left, Key.Right, Key.Up, Key.Down, Key.Enter, Key.Enter, Key.Escape, Key.Escape, Key.Tab, Key.Space, Key.Backspace, Key.A];

    static double Seconds => double.TryParse(Environment.GetEnvironmentVariable("SOAK_SECONDS"), out var seconds) ? seconds : 60;
    static int Seed => int.TryParse(Environment.GetEnvironmentVariable("SOAK_SEED"), out var seed) ? seed : 11;

    static IEnumerable<Panel> Open => PanelManager.Instance!.Panels.Where(static panel => panel.Object.IsActive && panel is not HomeController);

    [Fact]
    public void Random_taps_and_keys_cause_no_errors_and_no_leaks()
    {
        var before = GC.GetTotalMemory(forceFullCollection: true);   // memory that earlier tests still use
        using var village = new PlayedGame();
        var random = new Random(Seed);
        var seen = new List<WeakReference>();
        for (var round = 0; round < Rounds; round++)
        {
            if (round == Rounds / 2) SampleProfile.Fill(DataManager.Instance);   // from a new player to one with most features unlocked
            PlayAtRandom(village, random, Seconds / Rounds);
            seen.AddRange(PanelManager.Instance!.Panels.Select(static panel => new WeakReference(panel)));
            CloseEverything(village);
            Assert.Empty(village.TakeErrors());

            GoHome(village);
            var megabytes = (GC.GetTotalMemory(forceFullCollection: true) - before) / 1_000_000;
            Assert.True(megabytes <= MostMegabytes, $"{megabytes} MB are in use");
            Assert.Empty(Leaks(seen));
        }
    }

    /// <summary>Kinds of panels of which several destroyed copies are still in memory. One may stay until the next one opens.</summary>
    static string[] Leaks(List<WeakReference> seen) =>
        [.. seen.Select(static one => one.Target).OfType<Panel>().Where(static panel => panel.IsDestroyed)
            .GroupBy(static panel => panel.GetType().Name).Where(static copies => copies.Count() > 1)
            .Select(static copies => $"{copies.Count()} {copies.Key}")];

    static void GoHome(PlayedGame village)
    {
        Controller.GoHome();
        village.Run(5);
        village.WaitFor(static () => HomeController.Instance is { Object.IsActive: true } && !LevelLoading.Instance.IsShown);
    }

    static void PlayAtRandom(PlayedGame village, Random random, double seconds)
    {
        for (var end = Clock.RealNow + seconds; Clock.RealNow < end;)
            switch (random.Next(10))
            {
                case 0 when Scenes.ActiveName == SceneKey.MENU: PopupGallery.Samples[random.Next(PopupGallery.Samples.Count)].Open(); break;
                case < 4: village.Tap(keys[random.Next(keys.Length)]); break;
                case < 9: village.Tap(new Vector2(random.Next(Screen.Width), random.Next(Screen.Height))); break;
                default:
                    village.Run(random.NextDouble());
                    village.Draw();
                    break;
            }
    }

    /// <summary>Closes everything. Every panel must react to Escape, and every overlay must disappear by itself.</summary>
    static void CloseEverything(PlayedGame village)
    {
        village.Run(10);
        if (Scenes.ActiveName != SceneKey.MENU) GoHome(village);   // leaving a fight step by step is tested elsewhere
        WaitingPanel.Hide();   // its own button does the same
        if (TroublePanel.Instance is { } trouble) trouble.Retry();
        foreach (var offer in new Panel?[] { BuffSelectPanel.Instance, StyleSelectPanel.Instance }) offer?.Close();   // they close only after a choice
        RerollPanel.Instance?.ApplyOld();   // so does this one
        for (var key = 0; key < MostKeys && Open.Any(static panel => panel.Layer != PanelLayer.Toast); key++)
        {
            village.Tap(Key.Escape);
            village.Run(0.5);
        }
        // Headlines appear only now and disappear by themselves, and some panels lead to the village.
        village.RunUntil(static () => !Open.Any() && !LevelLoading.Instance.IsShown, 30);

        Assert.False(LevelLoading.Instance.IsShown, "the loading screen stays");
        Assert.Empty(Open.Select(static panel => panel.Object.Name));
        Assert.False(HomeController.Instance!.isLoadingGame, "the village still loads the adventure");
    }
}
