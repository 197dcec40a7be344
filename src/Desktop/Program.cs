using Desktop.Drawing;
using Engine.Text;

namespace Desktop;

static class Program
{
    public const int Fine = 0, CannotPlay = 1, WrongArguments = 2;

    static int Main(string[] arguments)
    {
        Options options;
        try { options = Options.Parse(arguments); }
        catch (ArgumentException error)
        {
            Console.Error.WriteLine(error.Message);
            return WrongArguments;
        }
        if (options.WantsHelp)
        {
            Console.WriteLine(Options.Help);
            return Fine;
        }

        _ = Fonts.Prepare("en");   // while the window opens
        try
        {
            using var window = new Window(options.Width, options.Height, waitsForScreen: !options.NoLimit);
            if (options.FullScreen) window.ToggleFullScreen();
            using var loop = new GameLoop(window, options);
            loop.Run();
            return Fine;
        }
        catch (NoGraphicsException error)
        {
            SayThatNoWindowOpens(error.Message);
            return CannotPlay;
        }
    }

    public static void SayThatNoWindowOpens(string reason) =>
        Console.Error.WriteLine($"Zeduz & Rovo cannot open its window: {reason}.");
}
