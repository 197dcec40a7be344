using Engine;
using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Engine.Time;
using Game.Shell.Start;
using Game.Village.Home;

namespace Trials;

/// <summary>The game without a window and faster than time, with a save of its own.</summary>
sealed class Session : IDisposable
{
    static readonly DateTime noon = new(2025, 6, 4, 12, 0, 0);

    readonly World world = new();
    readonly string saves = Directory.CreateTempSubdirectory("trial").FullName;

    /// <summary>What the game has complained about.</summary>
    public List<string> Errors { get; } = [];

    public Session(string scene = "FirstScene")
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        Clock.Calendar = static () => noon.AddSeconds(Clock.Frames / 60.0);
        Dice.Source = new Random(1);
        Log.Written += Listen;
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(saves);
        HomeController.Teaches = false;
        Scenes.Load(scene).Activate().Forget();
    }

    void Listen(LogLevel level, string text, string? trace)
    {
        if (level == LogLevel.Error) Errors.Add(text);
    }

    public void Frame()
    {
        while (IsReading()) Thread.Yield();
        world.Frame();
        Speakers.Current.Update();
    }

    /// <summary>Files are read and saves written beside the game. Here a frame waits for them: the same seed always plays the same run.</summary>
    static bool IsReading()
    {
        ThreadPool.GetMaxThreads(out var all, out _);
        ThreadPool.GetAvailableThreads(out var free, out _);
        return free < all || ThreadPool.PendingWorkItemCount > 0;
    }

    public void Pass(double seconds)
    {
        for (var frame = Math.Round(seconds * 60); frame > 0; frame--) Frame();
    }

    /// <summary>For what is read beside the game. False if it has not happened after that many seconds of the game.</summary>
    public bool Wait(Func<bool> happened, double seconds = 120)
    {
        for (var frame = 1; !happened(); frame++)
        {
            if (frame > seconds * 60) return false;
            Frame();
        }
        return true;
    }

    public void WaitForHome()
    {
        if (!Wait(static () => HomeController.Instance is { Object.IsActive: true })) throw new TimeoutException("the village does not open");
        Pass(3);
    }

    /// <summary>The last save may still be on its way to the disk.</summary>
    public void Dispose()
    {
        Log.Written -= Listen;
        world.Dispose();
        for (var tries = 0; tries < 20 && Directory.Exists(saves); tries++)
            try { Directory.Delete(saves, recursive: true); }
            catch (IOException) { Thread.Sleep(100); }
    }
}
