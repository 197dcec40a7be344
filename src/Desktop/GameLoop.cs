using System.Diagnostics;
using Desktop.Devices;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game;

namespace Desktop;

/// <summary>Devices in, as many frames of the game as are due, one picture out.</summary>
sealed class GameLoop : IDisposable
{
    readonly Window window;
    readonly Options options;
    readonly World world = new();
    readonly DrawList picture = new();
    readonly Hands hands;
    readonly Presence presence;
    readonly Pace pace;

    public GameLoop(Window window, Options options)
    {
        this.window = window;
        this.options = options;
        hands = new Hands(window);
        presence = new Presence(world);
        pace = new Pace(window.RefreshRate);

        GameContent.Open(options.Content ?? ContentFolder.Path);
        GameContent.OpenSaves(options.SaveFolder ?? UserFolder.Default("ZeduzRovo"));
        if (options.Scene != null) Scenes.Load(options.Scene).Activate().Forget();
    }

    public void Run()
    {
        var watch = Stopwatch.StartNew();
        var pictures = 0;
        while (true)
        {
            window.FetchEvents();
            if (window.WantsToClose) break;
            if (presence.Update(window.IsFocused, window.IsMinimised))
            {
                hands.LetGo();
                pace.Restart();
            }
            if (window.IsFocused) hands.Report();

            world.Advance(pace.Measure());
            if (!window.IsMinimised)
            {
                world.Draw(picture, window.Width, window.Height);
                if (watch.Elapsed.TotalSeconds >= options.After) break;
                window.Show(picture);
                pictures++;
            }
            if (!options.NoLimit) pace.Wait();
        }

        if (options.Picture != null) window.Save(picture, options.Picture);
        if (options.NoLimit) Console.WriteLine($"{pictures / watch.Elapsed.TotalSeconds:0.0} pictures per second");
        world.Close();
    }

    public void Dispose() => world.Dispose();
}
