using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Desktop.Drawing;
using Engine.Storage;
using Engine.Text;
using Game.Core.Services;
using Game.Shell.Start;
using SDL;

namespace Desktop;

static partial class Program
{
    public const int Fine = 0, CannotPlay = 1, WrongArguments = 2;

    static bool isPlayer;

    static int Main(string[] arguments)
    {
        isPlayer = arguments.Length == 0;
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

        if (SystemLibraries.NameMissing() is { } missing)
        {
            Tell(missing);
            return CannotPlay;
        }

        if (OperatingSystem.IsLinux()) GiveMemoryBack();
        _ = Fonts.Prepare("en");   // while the window opens
        ContentFolder.Path = Path.GetFullPath(options.Content ?? ContentFolder.Path);
        if (!Directory.Exists(Path.Combine(ContentFolder.Path, "templates")))
        {
            Tell($"The game finds nothing to play in {ContentFolder.Path}. "
                + "If you opened it inside a packed file, unpack everything first and open it from there.");
            return CannotPlay;
        }

        using var saves = FolderKeeper.Take(options.Saves);
        if (saves == null)
        {
            if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(AnyProcess);   // there a window cannot come forward by itself
            Console.Error.WriteLine("Zeduz & Rovo is already running. Its window comes to the front.");
            return Fine;
        }

        var content = Task.Run(static () => GameContent.Open(ContentFolder.Path));   // while the window opens, too
        AnalyticsController.Service = new LocalNotes(options.Saves);
        CrashReports.Open(options.Saves);
        AppDomain.CurrentDomain.UnhandledException += static (_, end) =>
        {
            if (end.ExceptionObject is not Exception error) return;
            CrashReports.Note(error);
            Tell($"The game has to end: {error.Message}");
        };

        try
        {
            Preferences.Open(options.Saves);
            using var window = new Window(options.Size, options.FullScreen, waitsForScreen: !options.NoLimit);
            content.GetAwaiter().GetResult();
            using var loop = new GameLoop(window, options, saves);
            loop.Run();
            return Fine;
        }
        catch (NoGraphicsException error)
        {
            Tell($"The game cannot open its window: {error.Message}.");
            return CannotPlay;
        }
        catch (LostWayException error)
        {
            Console.Error.WriteLine(error.Message);
            return WrongArguments;
        }
    }

    /// <summary>Players see no terminal. Whoever asks for something on the command line has one, and no box shall stop a script.</summary>
    static unsafe void Tell(string message)
    {
        Console.Error.WriteLine(message);
        if (isPlayer) SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Window.Title, InLines(message), null);
    }

    /// <summary>Some systems' boxes are as wide as their longest line, even where the screen ends.</summary>
    static string InLines(string text) => Regex.Replace(text, "(?!.{0,70}$)(.{1,70}) ", "$1\n", RegexOptions.Multiline);

    /// <summary>
    /// On Linux, large pieces of memory that are given back go to the system at once: left to itself the limit climbs to
    /// 32 MB, and what a software driver frees stays with the program. Small ones stay, or the driver would ask for the same
    /// memory anew for each picture.
    /// </summary>
    static void GiveMemoryBack()
    {
        const int keptAtMost = -1, mappedFrom = -3;
        SetMemoryOption(mappedFrom, 256 << 10);
        SetMemoryOption(keptAtMost, 32 << 20);
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int SetMemoryOption(int option, int value);

    const int AnyProcess = -1;

    [LibraryImport("user32.dll")]
    private static partial int AllowSetForegroundWindow(int process);
}
