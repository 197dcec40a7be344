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
using Game.Fight.Combat.Hunters;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Start;
using Game.Village.Home;
using Game.Village.Shop.Holidays;

namespace Headless;

/// <summary>
/// The game without a window, as fast as the machine allows: the one way in which tests and tools start it. Frames pass
/// only when they are asked for, dice fall the same way each time, it begins at the same noon, and nothing comes up by itself.
/// </summary>
public class HeadlessGame : IDisposable
{
    const int Milliseconds = 120_000;   // for what happens beside the game
    const int FramesInOneGo = 10;   // then files and other threads get a moment

    static readonly DateTime noon = new(2025, 6, 4, 12, 0, 0);
    static double before;   // seconds until the last restart

    readonly List<string> errors = [];
    readonly bool keepsSaves;

    public World World { get; private set; }

    /// <summary>The folder of progress and settings.</summary>
    public string Saves { get; }

    /// <param name="saves">A folder that stays. Otherwise the game has one of its own, which goes with it.</param>
    public HeadlessGame(string? saves = null)
    {
        (Saves, keepsSaves) = (saves ?? Directory.CreateTempSubdirectory("headless").FullName, saves != null);
        Log.Written += Listen;
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(Saves);
        before = 0;
        World = Begin();
    }

    static World Begin()
    {
        var world = new World();
        world.Resize(1280, 720);
        Screen.Window.Size = (1280, 720);
        Clock.RealTime = static () => Clock.Frames / 60.0;
        Clock.Calendar = static () => noon.AddSeconds(before + Clock.Frames / 60.0);
        Dice.Source = new Random(7);
        LevelUpPanel.Celebrates = HomeController.Greets = HolidayCalendar.IsOn = false;
        ReviewHandler.Service = static () => Task.FromResult(false);   // nobody here answers when asked for an opinion
        return world;
    }

    /// <summary>Closes the game as a window does, and begins anew with what it has saved.</summary>
    public void Restart()
    {
        var calendar = Clock.Calendar;
        World.Close();
        before += Clock.Frames / 60.0;
        World.Dispose();
        World = Begin();
        Clock.Calendar = calendar;
    }

    // Places

    /// <summary>Starts the game as players do and waits until the village can be used.</summary>
    /// <param name="isNewcomer">Otherwise all lessons are behind the player.</param>
    public void OpenVillage(bool isNewcomer = false)
    {
        Open("FirstScene");
        WaitForVillage(isNewcomer);
    }

    public void WaitForVillage(bool isNewcomer = false)
    {
        HomeController.Teaches = isNewcomer;
        WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        Run(3);   // the loading screen leaves
    }

    /// <summary>The developers' stage with both hunters.</summary>
    public void OpenSandbox()
    {
        Open("Sandbox");
        WaitFor(static () => GameController.Current != null && PlayerController.Instance?.currentHp is not (null or 0));
    }

    /// <summary>The wall of popups, with the save of somebody who owns a bit of everything.</summary>
    public void OpenPopups()
    {
        Open("Popups");
        WaitFor(static () => DataManager.Instance is { isInit: true });
    }

    public static void Open(string scene) => Scenes.Load(scene).Activate().Forget();

    /// <summary>Everything of that kind that is in play, in the order in which it came.</summary>
    public static List<T> All<T>(bool includeHidden = false) where T : class =>
        [.. World.Current.Roots.SelectMany(root => root.AllBelow<T>(includeHidden))];

    // Time

    public virtual void Frame()
    {
        World.Frame();
        Speakers.Current.Update();   // silent, unless somebody measures what is played
    }

    public void Run(double seconds, Action? eachFrame = null)
    {
        for (var frame = Math.Round(seconds * 60); frame > 0; frame--)
        {
            eachFrame?.Invoke();
            Frame();
        }
    }

    /// <summary>False if it has not happened after that many seconds of the game.</summary>
    public bool RunUntil(Func<bool> happened, double seconds, Action? eachFrame = null)
    {
        for (var frame = seconds * 60; frame > 0; frame--)
        {
            if (happened()) return true;   // asked once: it may be something that is done, such as a dash
            eachFrame?.Invoke();
            Frame();
        }
        return happened();
    }

    /// <summary>For what files and other threads have a part in, such as a scene that opens.</summary>
    public void WaitFor(Func<bool> happened)
    {
        var began = Environment.TickCount64;
        for (var frame = 1; !happened(); frame++)
        {
            if (Environment.TickCount64 - began > Milliseconds) throw new TimeoutException("it does not happen");
            Frame();
            if (frame % FramesInOneGo == 0) Thread.Sleep(1);
        }
    }

    // Errors

    void Listen(LogLevel level, string text, string? trace)
    {
        if (level != LogLevel.Error) return;
        lock (errors) errors.Add(text);
    }

    /// <summary>What the game has complained about since the start, or since this was last asked.</summary>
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
        Log.Written -= Listen;
        World.Dispose();
        SpinWait.SpinUntil(static () => SaveUtility.Instance.IsUpToDate, 2000);   // the last save may still be on its way to the disk
        Preferences.Open(null);

        // What was replaced or chosen in this game alone
        (AnalyticsController.Service, CloudServicesManager.Check) = (null, CloudServicesManager.AlwaysAvailable);
        if (LocalizationHandler.LANGUAGE != LanguageKey.English) LocalizationHandler.ChangeLanguage(LanguageKey.English);
        if (!keepsSaves) Directory.Delete(Saves, recursive: true);
    }
}
