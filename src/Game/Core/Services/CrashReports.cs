using Engine;
using Engine.Objects;

namespace Game.Core.Services;

/// <summary>
/// Logs an exception that ends the program, with version and scene. At the next start the game tells the player where
/// the log file is.
/// </summary>
public static class CrashReports
{
    const string FlagName = "crashed";

    static string flagFile = "";   // path of an empty file that exists after a crash, until the player has been told

    /// <summary>The game's version: 1.2.3.</summary>
    public static string Version { get; } = typeof(CrashReports).Assembly.GetName().Version!.ToString(3);

    /// <summary>The path of the log file if the game has crashed and the player has not been told yet, else null.</summary>
    public static string? UnreadLog { get; private set; }

    /// <summary>Checks whether the game crashed the last time. The folder holds the log file and the mark of a crash.</summary>
    public static void Open(string folder)
    {
        flagFile = Path.Combine(folder, FlagName);
        UnreadLog = File.Exists(flagFile) ? LocalLog.FileIn(folder) : null;
    }

    /// <summary>Logs the exception, and leaves a mark for <see cref="Open"/> at the next start.</summary>
    public static void Report(Exception error)
    {
        Log.Error(error, $"the game has crashed, version {Version}, scene {(World.IsRunning ? Scenes.ActiveName : null) ?? "none"}");
        try { File.WriteAllText(flagFile, ""); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ArgumentException) { }   // the log already has the error
    }

    /// <summary>Forgets the crash, once the player has been told about it.</summary>
    public static void MarkRead()
    {
        UnreadLog = null;
        try { File.Delete(flagFile); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Log.Error(fault, "deleting the mark of a crash"); }
    }
}
