using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Start;

/// <summary>Loads one scene in the background and shows it when asked, with a steady run of the progress bar before.</summary>
public sealed class SceneLoader
{
    const int LastSceneHidden = 400, Settling = 500;   // milliseconds

    /// <summary>Seconds that the second half of the bar takes.</summary>
    const float SecondHalf = 1.5f;

    readonly SceneLoad load;
    bool isSceneLoaded;

    /// <summary>0 to 1.</summary>
    public event Action<float>? onSceneLoading;
    public event Action? onSceneLoaded, onScenePresented, onLastSceneHidden;

    /// <summary>Throws if there is no such scene.</summary>
    public SceneLoader(string sceneId)
    {
        load = Scenes.Load(sceneId);
        Report().Forget();
        TellHidden().Forget();
    }

    /// <summary>Ends when the scene is ready; fails if it cannot be loaded.</summary>
    public async Task Loaded()
    {
        await load.Loaded();
        if (isSceneLoaded) return;
        onSceneLoaded?.Invoke();
        isSceneLoaded = true;
    }

    /// <param name="ready">What the scene needs besides itself: it is worked on while the bar fills.</param>
    public async Task ActiveScene(Task? ready = null)
    {
        await Loaded();
        var begin = Clock.RealNow;   // work that holds up the game fills the bar as well
        for (double passed; (passed = Clock.RealNow - begin) < SecondHalf;)
        {
            onSceneLoading?.Invoke((float)passed / SecondHalf * 0.5f + 0.5f);
            await Tasks.NextFrame();
        }
        if (ready != null) await ready;
        await load.Activate();
        await Tasks.RealDelay(Settling);
        onScenePresented?.Invoke();
    }

    async Task Report()
    {
        while (!load.IsDone)
        {
            onSceneLoading?.Invoke(load.Progress * 0.5f);
            await Tasks.NextFrame();
        }
    }

    async Task TellHidden()
    {
        await Tasks.Delay(LastSceneHidden);
        onLastSceneHidden?.Invoke();
    }
}
