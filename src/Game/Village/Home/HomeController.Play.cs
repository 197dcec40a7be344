using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Time;
using Game.Core.Services;
using Game.Fight.Combat.Flow;
using Game.Journey.Campaign.Screens;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.Home;

// The way from the play button to the adventure: an emblem grows until it fills the screen.
partial class HomeController
{
    const double MostSecondsToOpen = 20;   // after which the next screen counts as missing

    static readonly Vector2 EmblemTarget = new(-206, -582);   // where the emblem moves while it grows, in canvas units

    public Rect? loadingObj;   // the emblem that grows until it fills the screen
    public List<Graphic> loadingGraphics = [];   // the parts of the emblem, which fade in

    public ParticleEffect? selectPS;   // sparks at the play button when it is clicked
    public ParticleEffect? starStartPS;   // stars that gather while the emblem appears
    public ParticleEffect? starPs;   // stars that burst when the emblem grows fast

    /// <summary>Sets what opens after the player has left the village.</summary>
    public void RegisterPlayGameEvent(Action onGameLoaded) => this.onGameLoaded = onGameLoaded;

    /// <summary>Leaves the village for the adventure. Does nothing if the player is already leaving.</summary>
    public void OnClickPlayGame()
    {
        if (isLoadingGame) return;
        isLoadingGame = true;
        if (CampaignModePanel.IsLearningDungeons) AnalyticsController.LogEvent("Tut_1_Step_12");
        homeTutObj?.Hide();
        DoLoadGame().Forget();
    }

    /// <summary>Plays the animation out of the village, and opens what <see cref="RegisterPlayGameEvent"/> has set.</summary>
    public async Task DoLoadGame()
    {
        SoundManager.Instance?.PauseMusic();
        SoundManager.Play("HomeController.startAdventureSFX");
        selectPS?.Play();
        starStartPS?.Play();
        Hide();
        await Tasks.Delay(500);

        var (emblem, fastForward) = (loadingObj!, new FastForward());
        emblem.Object.Show();
        emblem.At = Vector2.Zero;
        var (alpha, size, speed) = (0f, 1f, 0f);
        for (var left = 1f; left > 0; left -= Clock.FrameSeconds)
        {
            GrowEmblem(0.001f);
            speed += Clock.FrameSeconds / 14;
            await fastForward.NextStep();
        }

        starStartPS?.Stop();
        starPs?.Play();
        speed = 2;
        var isCovered = false;
        for (var t = 0.5f; t < 1; t += Clock.FrameSeconds)
        {
            if (size > 1.6f && !isCovered) Cover();
            GrowEmblem(0.025f);
            speed += Clock.FrameSeconds * 8;
            await fastForward.NextStep();
        }
        if (!isCovered) Cover();
        await Tasks.Delay(1000);
        emblem.Object.Hide();
        await Tasks.Delay(1000);
        isLoadingGame = false;

        void Cover()
        {
            isCovered = true;
            panelLoading.Active(Leave, fastForward);
        }

        async Task Leave()
        {
            onGameLoaded?.Invoke();
            // The next screen may still be loading. Without this picture, the window would be dark until then.
            var latest = Clock.RealNow + MostSecondsToOpen;
            await Tasks.Until(() => IsNextVisible() || Clock.RealNow >= latest, Lifespan);
            if (IsNextVisible()) Deactive();
            else Controller.GiveUp();
        }

        static bool IsNextVisible() => PanelManager.Instance?.Screen is { IsLoading: false } || LevelLoading.Instance is { IsOpaque: true };

        // One frame. The emblem moves by this share of the remaining way.
        void GrowEmblem(float share)
        {
            alpha = Math.Min(1, alpha + Clock.FrameSeconds * 4);
            foreach (var graphic in loadingGraphics) graphic.color = graphic.color.WithAlpha(alpha);
            emblem.Object.Scale = new Vector2(size);
            emblem.At = Vector2.Lerp(emblem.At, EmblemTarget, share);
            size += Clock.FrameSeconds * speed;
        }
    }
}
