/*
 * Holds off the dark screen from construction until Dispose, in a way chosen by system: an
 * execution state on Windows, a child process on macOS, elsewhere a timer that runs a small
 * program again and again. At most one of the two fields is set; on Windows both stay null. A
 * program that cannot be started costs only a warning.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine;

namespace Desktop;

/// <summary>Keeps the screen from going dark while the player only watches: every system has its own way.</summary>
sealed partial class Awake : IDisposable
{
    const uint Continuous = 0x80000000, DisplayRequired = 2;

    static readonly TimeSpan betweenReminders = TimeSpan.FromSeconds(50);   // no desktop darkens within a minute

    readonly Timer? reminder;
    readonly Process? helper;

    public Awake()
    {
        // Windows ties this state to the calling thread, so construct and dispose on the same one.
        if (OperatingSystem.IsWindows()) SetThreadExecutionState(Continuous | DisplayRequired);
        else if (OperatingSystem.IsMacOS()) helper = Start("caffeinate", "-d", "-w", Environment.ProcessId.ToString());
        else if (HasProgram("xdg-screensaver")) reminder = new Timer(static _ => Remind(), null, betweenReminders, betweenReminders);
    }

    static void Remind()
    {
        // The wait ends well before the next reminder, 50 seconds on, so a hanging program does
        // not pile up waiting threads.
        using var process = Start("xdg-screensaver", "reset");
        process?.WaitForExit(TimeSpan.FromSeconds(10));
    }

    static Process? Start(string program, params string[] arguments)
    {
        try
        {
            return Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true });
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Log.Warning($"the screen may go dark: {error.Message}");
            return null;
        }
    }

    static bool HasProgram(string name) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(':').Any(folder => File.Exists(Path.Combine(folder, name)));

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint state);

    public void Dispose()
    {
        if (OperatingSystem.IsWindows()) SetThreadExecutionState(Continuous);
        reminder?.Dispose();
        // This frees only the handle; caffeinate itself watches the process id given with -w.
        helper?.Dispose();   // it ends with this program
    }
}
