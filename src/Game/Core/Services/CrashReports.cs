using Engine;
using Engine.Objects;

namespace Game.Core.Services;

/// <summary>
/// Logs an exception that ends the program, with version and scene. At the next start the game tells the player where
/// the log file is.
/// </summary>
public static class CrashReports
{
    const string MarkName = "crashed";

    static string mark = "";

    public static string Version { get; } = typeof(CrashReports).Assembly.GetName().Version!.ToString(3);

    /// <summary>The path of the log file if the game has crashed and the player has not been told yet, else null.</summary>
    public static string? Untold { get; private set; }

    public static void Open(string folder)
    {
        mark = Path.Combine(folder, MarkName);
        Untold = File.Exists(mark) ? LocalNotes.FileIn(folder) : null;
    }

    public static void Note(Exception error)
    {
        Log.Error(error, $"the game has ended by an error, version {Version}, scene {(World.IsRunning ? Scenes.ActiveName : null) ?? "none"}");
        try { File.WriteAllText(mark, ""); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ArgumentException) { }   // the log already has the error
    }

    /// <summary>Call this once the player has been told about the crash.</summary>
    public static void Told()
    {
        Untold = null;
        try { File.Delete(mark); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Log.Error(fault, "forgetting a crash"); }
    }
}
