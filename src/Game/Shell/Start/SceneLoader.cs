using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Start;

/// <summary>
/// Loads a scene in the background and opens it on request. Fills the second half of the progress bar evenly before that.
/// </summary>
public sealed class SceneLoader
{
    const int HiddenMilliseconds = 400;   // from the start of loading until onLastSceneHidden
    const int PresentMilliseconds = 500;   // from the opening of the scene until onScenePresented
    const float SecondHalfSeconds = 1.5f;   // in which the second half of the bar fills

    readonly SceneLoad load;
    bool isSceneLoaded;

    /// <summary>Reports the progress, from 0 to 1.</summary>
    public event Action<float>? onSceneLoading;

    /// <summary>Raised when the scene is ready to be opened.</summary>
    public event Action? onSceneLoaded;

    /// <summary>Raised half a second after the scene has opened.</summary>
    public event Action? onScenePresented;

    /// <summary>Raised 0.4 s after loading has begun, when the loading screen covers the previous scene.</summary>
    public event Action? onLastSceneHidden;

    /// <summary>Starts to load a scene. Throws if there is no such scene.</summary>
    public SceneLoader(string sceneId)
    {
        load = Scenes.Load(sceneId);
        ReportLoading().Forget();
        ReportPreviousSceneCovered().Forget();
    }

    /// <summary>Returns when the scene is ready. Throws if it cannot be loaded.</summary>
    public async Task Loaded()
    {
        await load.Loaded();
        if (isSceneLoaded) return;
        onSceneLoaded?.Invoke();
        isSceneLoaded = true;
    }

    /// <summary>Fills the second half of the bar, then opens the scene. Returns half a second later.</summary>
    /// <param name="ready">Other work that must be done first. It runs while the bar fills.</param>
    public async Task ActiveScene(Task? ready = null)
    {
        await Loaded();
        var begin = Clock.RealNow;   // in real time, so that the bar also fills during work that blocks the game
        for (double passed; (passed = Clock.RealNow - begin) < SecondHalfSeconds;)
        {
            onSceneLoading?.Invoke((float)passed / SecondHalfSeconds * 0.5f + 0.5f);
            await Tasks.NextFrame();
        }
        if (ready != null) await ready;
        await load.Activate();
        await Tasks.RealDelay(PresentMilliseconds);
        onScenePresented?.Invoke();
    }

    /// <summary>Reports the loading as the first half of the progress.</summary>
    async Task ReportLoading()
    {
        while (!load.IsDone)
        {
            onSceneLoading?.Invoke(load.Progress * 0.5f);
            await Tasks.NextFrame();
        }
    }

    async Task ReportPreviousSceneCovered()
    {
        await Tasks.Delay(HiddenMilliseconds);
        onLastSceneHidden?.Invoke();
    }
}
