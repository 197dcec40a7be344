using System.Diagnostics;
using Desktop.Devices;
using Desktop.Sound;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Engine.Templates;
using Engine.Time;
using Game.Core.Services;
using Game.Shell.Services;
using Game.Shell.Start;
using Game.Village.Home;

namespace Desktop;

/// <summary>Devices in, as many frames of the game as are due, one picture out.</summary>
sealed class GameLoop : IDisposable
{
    const string FirstScene = "FirstScene";
    const double SecondsBetweenSaves = 1;   // of settings that have changed; and between two looks whether the game was started again

    readonly Window window;
    readonly Options options;
    readonly FolderKeeper saves;
    readonly World world = new();
    readonly DrawList picture = new();
    readonly Hands hands;
    readonly Presence presence;
    readonly Pace pace;
    readonly ContentWatch contentWatch;
    readonly Tally tally = new();
    readonly Walk? walk;

    public GameLoop(Window window, Options options, FolderKeeper saves)
    {
        (this.window, this.options, this.saves) = (window, options, saves);
        var content = ContentFolder.Path;
        contentWatch = new ContentWatch(content);
        GameContent.OpenSaves(options.Saves);
        AttributionHandler.Source = options.Source;
        NotificationService.Notices = new SystemNotices(window, NotificationService.Notices);
        Speakers.Current = options.Silent ? new SilentSpeakers() : SdlSpeakers.Open(Path.Combine(content, "sounds"));
        presence = new Presence(world);
        hands = new Hands(window, padLost: presence.LookAway);
        pace = new Pace(window.RefreshRate);
        walk = options.Walk is { } steps ? new Walk(steps, tally) : null;
        (HomeController.Teaches, HomeController.Greets) = (!options.NoLessons, walk == null);
        Open(options.Scene ?? FirstScene);
    }

    static void Open(string scene)
    {
        if (Assets.Has(scene)) Scenes.Load(scene).Activate().Forget();
        else Log.Error($"there is no scene \"{scene}\"");
    }

    public void Run()
    {
        var watch = Stopwatch.StartNew();
        var nextSave = 0.0;
        while (true)
        {
            window.FetchEvents();
            if (window.WantsToClose || world.WantsToQuit) break;
            if (presence.Update(window.IsFocused, window.IsMinimised))
            {
                hands.LetGo();
                pace.Restart();
            }
            hands.Report(listens: walk is null or { HasArrived: true });
            contentWatch.Update();

            world.Advance(walk is { IsFilming: true } ? Clock.RealFrameSeconds : pace.Measure());
            Speakers.Current.Update();
            if (watch.Elapsed.TotalSeconds > nextSave)
            {
                Preferences.Save();
                if (saves.HasKnocked()) window.ComeForward();
                nextSave = watch.Elapsed.TotalSeconds + SecondsBetweenSaves;
            }
            if (!window.IsMinimised)
            {
                world.Draw(picture, window.Width, window.Height);
                if (watch.Elapsed.TotalSeconds >= options.After || walk is { IsDone: true }) break;
                if (walk?.Go() is { } file) window.Save(picture, file);
                window.Show(picture);
                tally.Add(picture);
            }
            if (!options.NoLimit) pace.Wait();
        }

        if (options.Picture != null) window.Save(picture, options.Picture);
        if (options.NoLimit) Console.WriteLine(tally);
        world.Close();
        Preferences.Save();
    }

    public void Dispose()
    {
        contentWatch.Dispose();
        world.Dispose();
        (Speakers.Current as IDisposable)?.Dispose();
        Speakers.Current = new SilentSpeakers();
    }
}
