using System.Globalization;
using System.Text.RegularExpressions;
using Window.Tests;

namespace Bench;

/// <summary>Runs the real program on a virtual screen, without a graphics card and without a limit of frames per second.</summary>
static partial class GameProgram
{
    /// <summary>The output of the only run with --short.</summary>
    static string? shortRun;

    /// <summary>Milliseconds until the first picture, and pictures per second after it.</summary>
    public static (double FirstPicture, double PerSecond) Run(params string[] arguments)
    {
        var match = FrameRates().Match(OutputOf(arguments));
        return (Number(match.Groups[1]), Number(match.Groups[2]));
    }

    /// <summary>Milliseconds from the start of the process to the step "time" of a walk.</summary>
    public static double TimeOf(string walk) => Number(Time().Match(OutputOf("--walk", walk)).Groups[1]);

    /// <summary>Megabytes that the program uses at the step "memory" of a walk.</summary>
    public static double MemoryAt(string walk) => Number(Memory().Match(OutputOf("--walk", walk)).Groups[1]);

    /// <summary>
    /// Milliseconds of the longest frame between the steps "count" and "frames" of a walk, and until panels appeared: the median
    /// and the most.
    /// </summary>
    public static (double Frame, double Panel, double SlowestPanel) SmoothnessOf(string walk)
    {
        var match = Smoothness().Match(OutputOf("--size", "640x360", "--walk", walk));
        return (Number(match.Groups[1]), Number(match.Groups[2]), Number(match.Groups[3]));
    }

    /// <summary>Returns the program's output. With --short, one short run serves all measurements.</summary>
    static string OutputOf(params string[] arguments) =>
        Measurement.IsShort ? shortRun ??= Start("--scene", "Sandbox", "--walk", "count; time; memory; frames") : Start(arguments);

    /// <summary>Runs the program with new, temporary saves. Returns its output.</summary>
    static string Start(params string[] arguments)
    {
        var saves = Directory.CreateTempSubdirectory("bench").FullName;
        try
        {
            using var screen = new VirtualScreen();
            return screen.Run("dotnet", [Path.Combine(AppContext.BaseDirectory, "ZeduzRovo.dll"),
                "--no-limit", "--no-lessons", "--silent", "--save-folder", saves, .. arguments]);
        }
        finally { Directory.Delete(saves, recursive: true); }
    }

    static double Number(Group text) => double.Parse(text.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"first picture after ([\d.]+) ms, then ([\d.]+) pictures")]
    private static partial Regex FrameRates();

    [GeneratedRegex(@"longest frame ([\d.]+) ms, panels after (\d+) ms, at most (\d+) ms")]
    private static partial Regex Smoothness();

    [GeneratedRegex(@"^holds (\d+) MB", RegexOptions.Multiline)]
    private static partial Regex Memory();

    [GeneratedRegex(@"^after ([\d.]+) ms", RegexOptions.Multiline)]
    private static partial Regex Time();
}
