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

/// <summary>Somebody plays with the village for a long time and without any sense. tests/soak makes it minutes.</summary>
public sealed class SoakTests
{
    const int Rounds = 4;
    const int MostMegabytes = 32;   // a village in which everything has been seen holds 24
    const int MostKeys = 60;   // more than can lie over each other

    static readonly Key[] keys =
        [Key.Left, Key.Right, Key.Up, Key.Down, Key.Enter, Key.Enter, Key.Escape, Key.Escape, Key.Tab, Key.Space, Key.Backspace, Key.A];

    static double Seconds => double.TryParse(Environment.GetEnvironmentVariable("SOAK_SECONDS"), out var seconds) ? seconds : 60;
    static int Seed => int.TryParse(Environment.GetEnvironmentVariable("SOAK_SEED"), out var seed) ? seed : 11;

    static IEnumerable<Panel> Open => PanelManager.Instance!.Panels.Where(static panel => panel.Object.IsActive && panel is not HomeController);

    [Fact]
    public void Random_taps_and_keys_break_nothing()
    {
        var ofOthers = GC.GetTotalMemory(forceFullCollection: true);   // whatever tests before this one have left in the program
        using var village = new PlayedGame();
        var random = new Random(Seed);
        var seen = new List<WeakReference>();
        for (var round = 0; round < Rounds; round++)
        {
            if (round == Rounds / 2) SampleProfile.Fill(DataManager.Instance);   // from a newcomer to somebody to whom most is open
            PlayAtRandom(village, random, Seconds / Rounds);
            seen.AddRange(PanelManager.Instance!.Panels.Select(static panel => new WeakReference(panel)));
            ComeToRest(village);
            Assert.Empty(village.TakeErrors());

            GoHome(village);
            var megabytes = (GC.GetTotalMemory(forceFullCollection: true) - ofOthers) / 1_000_000;
            Assert.True(megabytes <= MostMegabytes, $"{megabytes} MB are held");
            Assert.Empty(Held(seen));
        }
    }

    /// <summary>Panels of which ended copies gather. The last one of each kind may be remembered until the next comes.</summary>
    static string[] Held(List<WeakReference> seen) =>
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

    /// <summary>Whatever is open must let itself be closed, and every overlay must go by itself.</summary>
    static void ComeToRest(PlayedGame village)
    {
        village.Run(10);
        if (Scenes.ActiveName != SceneKey.MENU) GoHome(village);   // the way out of a fight is no matter of the village
        WaitingPanel.Hide();   // its own button does the same
        if (TroublePanel.Instance is { } trouble) trouble.Retry();
        foreach (var offer in new Panel?[] { BuffSelectPanel.Instance, StyleSelectPanel.Instance }) offer?.Close();   // nobody leaves them without a card
        RerollPanel.Instance?.ApplyOld();   // nor the smith without a choice
        for (var key = 0; key < MostKeys && Open.Any(static panel => panel.Layer != PanelLayer.Toast); key++)
        {
            village.Tap(Key.Escape);
            village.Run(0.5);
        }
        // Headlines have waited for this, and go by themselves; some sheets lead home.
        village.RunUntil(static () => !Open.Any() && !LevelLoading.Instance.IsShown, 30);

        Assert.False(LevelLoading.Instance.IsShown, "the curtain stays closed");
        Assert.Empty(Open.Select(static panel => panel.Object.Name));
        Assert.False(HomeController.Instance!.isLoadingGame, "the way into the adventure never ends");
    }
}
