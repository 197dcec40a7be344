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

/// <summary>The whole game from its first picture to the village, without a window, played by fingers and keys.</summary>
sealed class PlayedGame : HeadlessGame
{
    readonly DrawList picture = new();

    /// <param name="isNewcomer">Otherwise all lessons are behind the player.</param>
    /// <param name="calendar">In place of today, also after a restart.</param>
    public PlayedGame(bool isNewcomer = false, Func<DateTime>? calendar = null)
    {
        if (calendar != null) Clock.Calendar = calendar;
        NotificationService.Notices = new ToastNotices();   // another test may have listened in their place
        OpenVillage(isNewcomer);
    }

    /// <summary>Only starts the game, with another file in place of its tables.</summary>
    public PlayedGame(string tables)
    {
        SheetDataManager.PackageFile = tables;
        Open("FirstScene");
    }

    /// <summary>Leaves the game as a closed window does, and starts it again.</summary>
    public void Restart(bool isNewcomer = false)
    {
        base.Restart();
        OpenVillage(isNewcomer);
    }

    /// <summary>What lies on the disk when everything asked for has been written. However long that takes, the game stands still.</summary>
    public FullSavePackage Written()
    {
        Run(0.1);
        Assert.True(SpinWait.SpinUntil(static () => SaveUtility.Instance.IsUpToDate, TimeSpan.FromMinutes(2)), "the save is not written");
        return SaveUtility.Instance.Find<FullSavePackage>(FullSavePackage.WasWhole, []).Record!;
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
    public void Draw() => World.Draw(picture, Screen.Width, Screen.Height);

    public override void Dispose()
    {
        base.Dispose();
        Assert.Empty(TakeErrors());
    }
}
