using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Engine.Time;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Start;
using Game.Village.Gallery;
using Game.Village.Home;

namespace Game.Tests.Shell;

/// <summary>Somebody plays with the village for a long time and without any sense. tests/soak makes it minutes.</summary>
public sealed class SoakTests
{
    const int Rounds = 4;
    const double LastingGrowth = 1.25;   // what a later round sees for the first time stays in the pools

    static readonly Key[] keys =
        [Key.Left, Key.Right, Key.Up, Key.Down, Key.Enter, Key.Enter, Key.Escape, Key.Escape, Key.Tab, Key.Space, Key.Backspace, Key.A];

    static double Seconds => double.TryParse(Environment.GetEnvironmentVariable("SOAK_SECONDS"), out var seconds) ? seconds : 60;

    [Fact]
    public void Random_taps_and_keys_break_nothing()
    {
        using var village = new PlayedGame();
        var random = new Random(11);
        var settled = 0L;
        for (var round = 0; round < Rounds; round++)
        {
            PlayAtRandom(village, random, Seconds / Rounds);
            ComeToRest(village);
            Assert.Empty(village.TakeErrors());

            GoHome(village);
            var memory = GC.GetTotalMemory(forceFullCollection: true);
            if (round == 0) settled = memory;
            else Assert.True(memory < settled * LastingGrowth, $"memory grew from {settled / 1000} to {memory / 1000} kB");
        }
    }

    static void GoHome(PlayedGame village)
    {
        LevelLoading.Instance.Active(SceneKey.MENU);
        village.Run(5);
        village.WaitFor(static () => HomeController.Instance is { Object.IsActive: true } && !LevelLoading.Instance.IsShown);
    }

    static void PlayAtRandom(PlayedGame village, Random random, double seconds)
    {
        for (var end = Clock.RealNow + seconds; Clock.RealNow < end;)
            switch (random.Next(10))
            {
                case 0: PopupGallery.Samples[random.Next(PopupGallery.Samples.Count)].Open(); break;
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
        for (var i = 0; i < 12; i++)
        {
            village.Tap(Key.Escape);
            village.Run(0.5);
        }
        ConfirmExitPanel.Instance?.Decline();   // the last key asked whether to leave
        village.Run(3);

        Assert.False(LevelLoading.Instance.IsShown, "the curtain stays closed");
        var open = PanelManager.Instance!.Panels.Where(static panel => panel.Object.IsActive && panel is not HomeController);
        Assert.Empty(open.Select(static panel => panel.Object.Name));
        Assert.False(HomeController.Instance!.isLoadingGame, "the way into the adventure never ends");
    }
}
