using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Village.Home;
using Game.Village.Shop.Holidays;

namespace Game.Tests;

/// <summary>The whole game from its first picture to the village, without a window, played by fingers and keys.</summary>
sealed class PlayedGame : IDisposable
{
    World world = new();
    readonly string saves = Directory.CreateTempSubdirectory("village").FullName;
    readonly List<string> errors = [];
    readonly DrawList picture = new();
    readonly Func<DateTime>? calendar;

    public string Saves => saves;

    /// <param name="isNewcomer">Otherwise all lessons are behind the player.</param>
    /// <param name="calendar">In place of today, also after a restart.</param>
    public PlayedGame(bool isNewcomer = false, Func<DateTime>? calendar = null) : this(tables: null, calendar) => ComeHome(isNewcomer);

    /// <summary>Only starts the game, with another file in place of its tables.</summary>
    public PlayedGame(string? tables, Func<DateTime>? calendar = null)
    {
        this.calendar = calendar;
        Log.Written += Listen;
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(saves);
        ReviewHandler.Service = static () => Task.FromResult(false);   // nobody here answers when asked for an opinion
        if (tables != null) SheetDataManager.PackageFile = tables;
        Begin();
    }

    void Begin()
    {
        LevelUpPanel.Celebrates = HomeController.Greets = HolidayCalendar.IsOn = false;
        Clock.RealTime = static () => Clock.Frames / 60.0;
        if (calendar != null) Clock.Calendar = calendar;
        Screen.Window.Size = (1280, 720);   // whatever the game before has done to it
        Dice.Source = new Random(7);
        world.Resize(1280, 720);
        Scenes.Load("FirstScene").Activate().Forget();
    }

    /// <summary>Leaves the game as a closed window does, and starts it again.</summary>
    public void Restart(bool isNewcomer = false)
    {
        DataManager.Instance.fullSavePackage.SaveNow();
        var calendar = Clock.Calendar;
        world.Dispose();
        world = new World();
        Clock.Calendar = calendar;
        Begin();
        ComeHome(isNewcomer);
    }

    /// <summary>Waits until the village can be used.</summary>
    public void ComeHome(bool isNewcomer = false)
    {
        HomeController.Teaches = isNewcomer;
        WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        Run(3);   // the loading screen leaves
    }

    void Listen(LogLevel level, string text, string? trace)
    {
        if (level == LogLevel.Error) errors.Add(text);
    }

    /// <summary>For what is read beside the game, in real time.</summary>
    public void WaitFor(Func<bool> happened) => Patience.Wait(world, happened);

    public void Run(double seconds)
    {
        for (var frame = Math.Round(seconds * 60); frame > 0; frame--) world.Frame();
    }

    /// <summary>False if it has not happened after that many seconds.</summary>
    public bool RunUntil(Func<bool> happened, double seconds)
    {
        for (var frame = seconds * 60; frame > 0 && !happened(); frame--) world.Frame();
        return happened();
    }

    public void Tap(Key key)
    {
        DeviceFeed.Press(key);
        Run(2 / 60.0);
        DeviceFeed.Release(key);
        Run(2 / 60.0);
    }

    public void Tap(PadButton button)
    {
        DeviceFeed.Press(button);
        Run(2 / 60.0);
        DeviceFeed.Release(button);
        Run(2 / 60.0);
    }

    public void Tap(Vector2 pixel)
    {
        DeviceFeed.TouchDown(0, pixel);
        Run(4 / 60.0);
        DeviceFeed.TouchUp(0, pixel);
        Run(2 / 60.0);
    }

    /// <summary>Taps an object below the scene's panels, wherever it stands on the screen.</summary>
    public void Tap(string path) => Tap(Find(path));

    public void Tap(Panel panel, string path) => Tap(panel.Object.Find(path) ?? throw new ArgumentException($"{panel} has no {path}"));

    public void Tap(GameObject what) => Tap(PixelOf(what));

    public static Vector2 PixelOf(GameObject element)
    {
        var rect = (Rect)element.Placement!;
        return Vector2.Transform(element.ToWorld(rect.Centre), element.Owner<Canvas>()!.ToWindow);
    }

    public static GameObject Find(string path) =>
        PanelManager.Instance!.Object.Find(path) ?? throw new ArgumentException($"there is no {path}");

    /// <summary>Nobody sees the picture, but mistakes in painting it are logged.</summary>
    public void Draw() => world.Draw(picture, Screen.Width, Screen.Height);

    /// <summary>Errors since the start, or since they were last taken.</summary>
    public string[] TakeErrors()
    {
        string[] taken = [.. errors];
        errors.Clear();
        return taken;
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        world.Dispose();
        SpinWait.SpinUntil(static () => SaveUtility.Instance.IsUpToDate, 2000);
        Directory.Delete(saves, recursive: true);
        Assert.Empty(errors);
    }
}
