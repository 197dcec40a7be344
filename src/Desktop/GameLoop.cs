using System.Diagnostics;
using Engine;
using Engine.Drawing;
using Raylib_cs;

namespace Desktop;

/// <summary>Devices in, as many frames of the game as are due, one picture out.</summary>
sealed class GameLoop(Window window, Options options) : IDisposable
{
    readonly World world = new();
    readonly DrawList picture = new();

    public void Run()
    {
        var watch = Stopwatch.StartNew();
        var last = 0.0;
        var pictures = 0;
        while (!window.WantsToClose)
        {
            Raylib.PollInputEvents();
            var now = watch.Elapsed.TotalSeconds;
            world.Advance(now - last);
            last = now;

            world.Draw(picture, window.Width, window.Height);
            if (now >= options.After) break;
            window.Show(picture);
            pictures++;
        }
        if (options.Picture != null) window.Save(picture, options.Picture);
        if (options.NoLimit) Console.WriteLine($"{pictures / watch.Elapsed.TotalSeconds:0.0} pictures per second");
        world.Close();
    }

    public void Dispose() => world.Dispose();
}
