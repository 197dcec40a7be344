using Engine;
using Engine.Objects;

namespace Game.Core.Services;

/// <summary>
/// What nobody has caught ends the program. It is noted with version and scene before, and at the next start the player
/// learns where the notes lie.
/// </summary>
public static class CrashReports
{
    const string MarkName = "crashed";

    static string mark = "";

    public static string Version { get; } = typeof(CrashReports).Assembly.GetName().Version!.ToString(3);

    /// <summary>The file of the notes, if the last run has ended by an error and the player does not know yet.</summary>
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
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ArgumentException) { }   // the note stands
    }

    /// <summary>The player has read it.</summary>
    public static void Told()
    {
        Untold = null;
        try { File.Delete(mark); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Log.Error(fault, "forgetting a crash"); }
    }
}
