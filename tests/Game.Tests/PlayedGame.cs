using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Shell.Services;

namespace Game.Tests;

/// <summary>The whole game without a window, started up to the village and played with keys, pad buttons and taps.</summary>
sealed class PlayedGame : HeadlessGame
{
    readonly DrawList picture = new();

    /// <param name="isNewcomer">False: the player has completed all lessons.</param>
    /// <param name="calendar">Replaces the real date, also after a restart.</param>
    public PlayedGame(bool isNewcomer = false, Func<DateTime>? calendar = null)
    {
        if (calendar != null) Clock.Calendar = calendar;
        NotificationService.Notifications = new ToastNotifications();   // another test may have replaced them
        OpenVillage(isNewcomer);
    }

    /// <summary>Only starts the game, and reads its tables from another file.</summary>
    public PlayedGame(string tables)
    {
        SheetDataManager.PackageFile = tables;
        Open("FirstScene");
    }

    /// <summary>Ends the game as closing its window does, and starts it again.</summary>
    public void Restart(bool isNewcomer = false)
    {
        base.Restart();
        OpenVillage(isNewcomer);
    }

    /// <summary>Waits until all requested saves are written, and reads the file. The game stands still meanwhile.</summary>
    public FullSavePackage ReadSave()
    {
        Run(0.1);
        Assert.True(SpinWait.SpinUntil(static () => SaveUtility.Instance.IsUpToDate, TimeSpan.FromMinutes(2)), "the save is not written");
        return SaveUtility.Instance.Find<FullSavePackage>(FullSavePackage.WasIntact, []).Record!;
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

    /// <summary>Taps the centre of an object of the open panels.</summary>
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

    /// <summary>Draws a frame without showing it. Errors while drawing are logged.</summary>
    public void Draw() => World.Draw(picture, Screen.Width, Screen.Height);

    public override void Dispose()
    {
        base.Dispose();
        Assert.Empty(TakeErrors());
    }
}
