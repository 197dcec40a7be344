using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Start;
using Game.Village.Home;
using Game.Village.Shop.Holidays;

namespace Headless;

/// <summary>
/// Runs the game without a window, as fast as possible. All tests and tools use it. Frames run only on request, random
/// numbers and the starting time are always the same, and no greeting, festival or level-up panel opens by itself.
/// </summary>
public class HeadlessGame : IDisposable
{
    const int TimeoutMilliseconds = 120_000;   // the longest wait for files and other threads
    const int FramesBetweenPauses = 10;   // then the game yields to files and other threads

    static readonly DateTime startTime = new(2025, 6, 4, 12, 0, 0);   // date and time in the game when it starts
    static double secondsBefore;   // seconds that were played before the last restart

    readonly List<string> errors = [];
    readonly bool keepsSaves;

    public World World { get; private set; }

    /// <summary>The folder with progress and settings.</summary>
    public string Saves { get; }

    /// <param name="saves">A folder that is kept. By default, a temporary one that is deleted at the end.</param>
    public HeadlessGame(string? saves = null)
    {
        (Saves, keepsSaves) = (saves ?? Directory.CreateTempSubdirectory("headless").FullName, saves != null);
        Log.Written += CollectError;
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(Saves);
        secondsBefore = 0;
        World = CreateWorld();
    }

    /// <summary>Creates a world with a fixed window size, time and random numbers, in which no panel opens by itself.</summary>
    static World CreateWorld()
    {
        var world = new World();
        world.Resize(1280, 720);
        Screen.Window.Size = (1280, 720);
        Clock.RealTime = static () => Clock.Frames / 60.0;
        Clock.Calendar = static () => startTime.AddSeconds(secondsBefore + Clock.Frames / 60.0);
        Dice.Source = new Random(7);
        LevelUpPanel.Celebrates = HomeController.Greets = HolidayCalendar.IsOn = false;
        ReviewHandler.Service = static () => Task.FromResult(false);   // skips the request for a review
        return world;
    }

    /// <summary>Closes the game as closing the window does, and starts it again from its save.</summary>
    public void Restart()
    {
        var calendar = Clock.Calendar;
        World.Close();
        secondsBefore += Clock.Frames / 60.0;
        World.Dispose();
        World = CreateWorld();
        Clock.Calendar = calendar;
    }

    // Scenes

    /// <summary>Starts the game like a player and waits until the village can be used.</summary>
    /// <param name="isNewcomer">Whether the lessons run. By default, they are finished.</param>
    public void OpenVillage(bool isNewcomer = false)
    {
        Open("FirstScene");
        WaitForVillage(isNewcomer);
    }

    /// <summary>Turns the lessons on or off, and waits until the village can be used.</summary>
    public void WaitForVillage(bool isNewcomer = false)
    {
        HomeController.Teaches = isNewcomer;
        WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        Run(3);   // until the loading screen is gone
    }

    /// <summary>Opens the stage for trying things out, with both hunters.</summary>
    public void OpenSandbox()
    {
        Open("Sandbox");
        WaitFor(static () => GameController.Current != null && PlayerController.Instance?.currentHp is not (null or 0));
    }

    /// <summary>Opens the popup gallery, with a save that has some of everything.</summary>
    public void OpenPopups()
    {
        Open("Popups");
        WaitFor(static () => DataManager.Instance is { isInit: true });
    }

    /// <summary>Starts to open a scene, but does not wait for it.</summary>
    public static void Open(string scene) => Scenes.Load(scene).Activate().Forget();

    /// <summary>All components of a type in the running game, in the order of the scene's objects.</summary>
    public static List<T> All<T>(bool includeHidden = false) where T : class =>
        [.. World.Current.Roots.SelectMany(root => root.AllBelow<T>(includeHidden))];

    // Time

    /// <summary>Runs one frame, a 60th of a second of game time.</summary>
    public virtual void Frame()
    {
        World.Frame();
        Speakers.Current.Update();   // silent, except in tools that measure the sound
    }

    /// <summary>Runs the game for some seconds of game time.</summary>
    /// <param name="eachFrame">Called before each frame.</param>
    public void Run(double seconds, Action? eachFrame = null)
    {
        for (var frame = Math.Round(seconds * 60); frame > 0; frame--)
        {
            eachFrame?.Invoke();
            Frame();
        }
    }

    /// <summary>Runs frames until the condition is true. Returns false if it is not after that many seconds of game time.</summary>
    public bool RunUntil(Func<bool> happened, double seconds, Action? eachFrame = null)
    {
        for (var frame = seconds * 60; frame > 0; frame--)
        {
            if (happened()) return true;   // called only once per frame: the condition may also do something, such as dash
            eachFrame?.Invoke();
            Frame();
        }
        return happened();
    }

    /// <summary>
    /// Runs frames until the condition is true, for events that depend on files or other threads, such as a scene that opens.
    /// Throws after two minutes.
    /// </summary>
    public void WaitFor(Func<bool> happened)
    {
        var began = Environment.TickCount64;
        for (var frame = 1; !happened(); frame++)
        {
            if (Environment.TickCount64 - began > TimeoutMilliseconds) throw new TimeoutException($"not happened within {TimeoutMilliseconds / 1000} s");
            Frame();
            if (frame % FramesBetweenPauses == 0) Thread.Sleep(1);
        }
    }

    // Errors

    void CollectError(LogLevel level, string text, string? trace)
    {
        if (level != LogLevel.Error) return;
        lock (errors) errors.Add(text);
    }

    /// <summary>Returns all errors logged since the start or the last call.</summary>
    public string[] TakeErrors()
    {
        lock (errors)
        {
            string[] taken = [.. errors];
            errors.Clear();
            return taken;
        }
    }

    public virtual void Dispose()
    {
        Log.Written -= CollectError;
        World.Dispose();
        SpinWait.SpinUntil(static () => SaveUtility.Instance.IsUpToDate, 2000);   // the last save may still be written in the background
        Preferences.Open(null);

        // Static settings that this game may have changed
        (AnalyticsController.Service, CloudServicesManager.Check) = (null, CloudServicesManager.AlwaysAvailable);
        if (LocalizationHandler.LANGUAGE != LanguageKey.English) LocalizationHandler.ChangeLanguage(LanguageKey.English);
        if (!keepsSaves) Directory.Delete(Saves, recursive: true);
    }
}
