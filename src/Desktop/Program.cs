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
    public const int Success = 0, CannotPlay = 1, WrongArguments = 2;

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
            Console.Write(Options.Help);
            return Success;
        }

        if (SystemLibraries.NameMissing() is { } missing)
        {
            ShowError(missing);
            return CannotPlay;
        }

        if (OperatingSystem.IsLinux()) GiveMemoryBack();
        _ = Fonts.Prepare("en");   // while the window opens
        ContentFolder.Path = Path.GetFullPath(options.Content ?? ContentFolder.Path);
        if (!Directory.Exists(Path.Combine(ContentFolder.Path, "templates")))
        {
            ShowError($"The game's files are missing in {ContentFolder.Path}. "
                + "If you opened it inside a packed file, unpack everything first and open it from there.");
            return CannotPlay;
        }

        using var saves = FolderKeeper.Take(options.Saves);
        if (saves == null)
        {
            if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(AnyProcess);   // there a window cannot come to the front by itself
            Console.Error.WriteLine("Zeduz & Rovo is already running. Its window comes to the front.");
            return Success;
        }

        var content = Task.Run(static () => GameContent.Open(ContentFolder.Path));   // while the window opens, too
        AnalyticsController.Service = new LocalLog(options.Saves);
        ReportCrashes(options.Saves);
        return Play(options, saves, content);
    }

    /// <summary>Writes a report about an exception that ends the program, and tells the player.</summary>
    static void ReportCrashes(string folder)
    {
        CrashReports.Open(folder);
        AppDomain.CurrentDomain.UnhandledException += static (_, end) =>
        {
            if (end.ExceptionObject is not Exception error) return;
            CrashReports.Report(error);
            ShowError($"The game has to end: {error.Message}");
        };
    }

    /// <summary>Opens the window and runs the game until it ends. Returns the program's exit code.</summary>
    /// <param name="content">Ends when the game's content is open.</param>
    static int Play(Options options, FolderKeeper saves, Task content)
    {
        try
        {
            Preferences.Open(options.Saves);
            using var window = new Window(options.Size, options.FullScreen, waitsForScreen: !options.NoLimit);
            content.GetAwaiter().GetResult();
            using var loop = new GameLoop(window, options, saves);
            loop.Run();
            return Success;
        }
        catch (NoGraphicsException error)
        {
            ShowError($"The game cannot open its window: {error.Message}.");
            return CannotPlay;
        }
        catch (InvalidOptionException error)
        {
            Console.Error.WriteLine(error.Message);
            return WrongArguments;
        }
    }

    /// <summary>Shows a message box only to players, who see no terminal. With command-line options a box could block a script.</summary>
    static unsafe void ShowError(string message)
    {
        Console.Error.WriteLine(message);
        if (isPlayer) SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Window.Title, InLines(message), null);
    }

    /// <summary>Breaks a message into lines, because some systems make the box as wide as its longest line, even beyond the screen.</summary>
    static string InLines(string text) => Regex.Replace(text, "(?!.{0,70}$)(.{1,70}) ", "$1\n", RegexOptions.Multiline);

    /// <summary>
    /// Makes Linux take back large blocks of memory as soon as they are freed. By default that limit rises to 32 MB,
    /// and memory freed by a software driver stays with the program. Small blocks stay, or the driver would request
    /// them again for each picture.
    /// </summary>
    static void GiveMemoryBack()
    {
        const int KeptAtMost = -1, MappedFrom = -3;
        SetMemoryOption(MappedFrom, 256 << 10);
        SetMemoryOption(KeptAtMost, 32 << 20);
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int SetMemoryOption(int option, int value);

    const int AnyProcess = -1;

    [LibraryImport("user32.dll")]
    private static partial int AllowSetForegroundWindow(int process);
}
