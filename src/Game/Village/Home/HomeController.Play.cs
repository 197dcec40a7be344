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
    const float CoveredSize = 1.6f;   // the emblem's scale at which the next picture begins to cover it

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
        await GrowEmblem();
        await Tasks.Delay(1000);
        loadingObj!.Object.Hide();
        await Tasks.Delay(1000);
        isLoadingGame = false;
    }

    /// <summary>
    /// Shows the emblem: it grows slowly for a second while stars gather, then quickly for half a second, during which
    /// <see cref="panelLoading"/> begins to cover it.
    /// </summary>
    async Task GrowEmblem()
    {
        var (emblem, fastForward) = (loadingObj!, new FastForward());
        var (alpha, size, growth) = (0f, 1f, 0f);   // the growth is added to the size each second
        emblem.Object.Show();
        emblem.At = Vector2.Zero;
        for (var left = 1f; left > 0; left -= Clock.FrameSeconds)
        {
            ShowNextFrame(approach: 0.001f);
            growth += Clock.FrameSeconds / 14;
            await fastForward.NextStep();
        }

        starStartPS?.Stop();
        starPs?.Play();
        growth = 2;
        var isCovered = false;
        for (var time = 0.5f; time < 1; time += Clock.FrameSeconds)
        {
            if (size > CoveredSize) Cover();
            ShowNextFrame(approach: 0.025f);
            growth += Clock.FrameSeconds * 8;
            await fastForward.NextStep();
        }
        Cover();

        // The emblem moves by a share of the remaining way to its target.
        void ShowNextFrame(float approach)
        {
            alpha = Math.Min(1, alpha + Clock.FrameSeconds * 4);
            foreach (var graphic in loadingGraphics) graphic.color = graphic.color.WithAlpha(alpha);
            emblem.Object.Scale = new Vector2(size);
            emblem.At = Vector2.Lerp(emblem.At, EmblemTarget, approach);
            size += Clock.FrameSeconds * growth;
        }

        // Only the first call has an effect.
        void Cover()
        {
            if (!isCovered) panelLoading.Active(OpenNextScreen, fastForward);
            isCovered = true;
        }
    }

    /// <summary>
    /// Opens the next screen, and hides the village once that is visible. Until then <see cref="panelLoading"/> stays, or the
    /// window would be dark.
    /// </summary>
    async Task OpenNextScreen()
    {
        onGameLoaded?.Invoke();
        var latest = Clock.RealNow + MostSecondsToOpen;
        await Tasks.Until(() => IsNextScreenVisible || Clock.RealNow >= latest, Lifespan);
        if (IsNextScreenVisible) Deactive();
        else Controller.GiveUp();
    }

    static bool IsNextScreenVisible => PanelManager.Instance?.Screen is { IsLoading: false } || LevelLoading.Instance is { IsOpaque: true };
}
