using System.Diagnostics;
using Desktop.Input;
using Desktop.Sound;
using Engine;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Services;
using Game.Shell.Services;
using Game.Shell.Start;
using Game.Village.Home;

namespace Desktop;

/// <summary>The main loop: reads the devices, runs the frames that are due and draws a picture.</summary>
sealed class GameLoop : IDisposable
{
    /// <summary>Background colour between two scenes, into which both fade.</summary>
    static readonly Color dark = Color.Parse("#17132e");

    const string FirstScene = "FirstScene";
    const double SecondsBetweenChecks = 1;   // of the system
    const int AwayMilliseconds = 30;   // pause between two pictures while the window is not in front

    readonly Window window;
    readonly Options options;
    readonly FolderKeeper saves;
    readonly World world = new();
    readonly InBetweens inBetweens = new();
    readonly InputReader input;
    readonly Presence presence;
    readonly Pace pace;
    readonly ContentWatch contentWatch;
    readonly Tally tally = new();
    readonly Walk? walk;
    readonly Stopwatch playing = new();   // how long the loop has been running
    double nextCheck;   // running time, in seconds, at which the system is checked again
    DrawList picture = new() { Background = dark }, former = new() { Background = dark };
    long changedAt;   // the last frame that looked different from the one before
    (long Frame, float Part) shown;   // the moment of the game that the window shows: see World.FrameBlend

    public GameLoop(Window window, Options options, FolderKeeper saves)
    {
        (this.window, this.options, this.saves) = (window, options, saves);
        var content = ContentFolder.Path;
        contentWatch = new ContentWatch(content);
        GameContent.OpenSaves(options.Saves);
        AttributionHandler.Source = options.Source;
        LocalizationHandler.SystemLanguages = SystemLanguages.Read();
        NotificationService.Notifications = new SystemNotices(window, NotificationService.Notifications);
        Speakers.Current = options.Silent ? new SilentSpeakers() : SdlSpeakers.Open(Path.Combine(content, "sounds"));
        presence = new Presence(world);
        Devices.Printed = KeyMap.Printed;
        input = new InputReader(window, padLost: presence.Interrupt);
        pace = new Pace { RefreshRate = window.RefreshRate };
        walk = options.Walk is { } steps ? new Walk(steps, tally) : null;
        (HomeController.Teaches, HomeController.Greets) = (!options.NoLessons, walk == null);
        Open(options.Scene ?? FirstScene);
        DiskReader.Start();
        Compiler.Start().Forget();
    }

    static void Open(string scene)
    {
        if (!Assets.Has(scene)) throw new InvalidOptionException($"there is no scene \"{scene}\"");
        Scenes.Load(scene).Activate().Forget();
    }

    /// <summary>Runs the game until the player closes it, or until the options or the walk say so.</summary>
    public void Run()
    {
        playing.Start();
        Paint();
        while (true)
        {
            var start = Stopwatch.GetTimestamp();
            var isUncovered = window.FetchEvents();
            if (window.WantsToClose || world.WantsToQuit) break;
            ReadDevices();
            contentWatch.Update();
            RunFrames();
            Speakers.Current.IsWindowMinimised = window.IsMinimised;
            Speakers.Current.Update();
            if (playing.Elapsed.TotalSeconds > nextCheck) CheckSystem();
            if (!window.IsMinimised)
            {
                if (playing.Elapsed.TotalSeconds >= options.After || walk is { IsDone: true }) break;
                if (walk?.Update() is { } file) window.Save(picture, file);
            }
            var needsDrawing = !window.IsMinimised && (isUncovered || NeedsDrawing());
            if (needsDrawing || options.NoLimit) ShowPicture();
            if (needsDrawing) tally.Add(picture);
            tally.AddFrame(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if (!options.NoLimit) WaitForNext(needsDrawing);
        }
        Close();
    }

    /// <summary>Passes on what the devices report. When the player leaves the window or returns, releases all keys.</summary>
    void ReadDevices()
    {
        if (presence.Update(window.IsFocused, window.IsMinimised))
        {
            input.ReleaseAll();
            pace.Restart();
        }
        input.Report(listens: walk is null or { IsAtLastWait: true });
    }

    /// <summary>Runs the frames that are due, and paints the last two: the picture shown lies between them.</summary>
    void RunFrames()
    {
        var seconds = walk is { IsFilming: true } ? Clock.RealFrameSeconds : pace.Measure(evenly: !options.NoLimit);
        for (var due = world.FramesDue(seconds); due > 0; due--)
        {
            world.Frame();
            if (due <= 2 && !window.IsMinimised) Paint();
        }
    }

    void ShowPicture()
    {
        window.Show(inBetweens.Paint(former, picture, world.FrameBlend));
        shown = (Clock.Frames, world.FrameBlend);
    }

    void WaitForNext(bool wasDrawn)
    {
        pace.Wait(wasDrawn);
        if (!presence.IsHere) Thread.Sleep(AwayMilliseconds);
    }

    void Close()
    {
        if (options.Picture != null) window.Save(picture, options.Picture);
        if (options.NoLimit) Console.WriteLine(tally);
        world.Close();
        window.KeepSize();
        Preferences.Save();
    }

    /// <summary>
    /// Runs about once a second: saves changed settings, comes to the front if the game was started again, and updates
    /// refresh rate and screen saver.
    /// </summary>
    void CheckSystem()
    {
        nextCheck = playing.Elapsed.TotalSeconds + SecondsBetweenChecks;
        Preferences.SaveInBackground();
        if (saves.HasKnocked()) window.ComeForward();
        pace.RefreshRate = window.RefreshRate;
        window.KeepsScreenOn = presence.IsWatching;
    }

    void Paint()
    {
        (former, picture) = (picture, former);
        world.Draw(picture, window.Width, window.Height);
        if (!picture.LooksLike(former)) changedAt = Clock.Frames;
    }

    /// <summary>True if a new picture is worth drawing: something has changed, or the window still waits for textures.</summary>
    bool NeedsDrawing()
    {
        if (!window.IsReady) return true;
        var isLater = shown != (Clock.Frames, world.FrameBlend);
        return isLater && shown.Frame <= changedAt;
    }

    public void Dispose()
    {
        contentWatch.Dispose();
        world.Dispose();
        (Speakers.Current as IDisposable)?.Dispose();
        Speakers.Current = new SilentSpeakers();
    }
}
