namespace Game.Core.Data.Saves;

/// <summary>What the player should know about the save file.</summary>
public enum SaveTrouble
{
    None,

    /// <summary>The newest file was damaged: the game goes on from the one before. The damaged file was kept.</summary>
    OlderCopyLoaded,

    /// <summary>No file could be read: this is a new profile. The damaged files were kept.</summary>
    ProgressLost,

    /// <summary>The disk refuses: the game runs on, but what happens now is not kept.</summary>
    CannotWrite,
}

/// <summary>Tells the screens when the game saves and when something is wrong with it.</summary>
public static class SaveStatus
{
    public static SaveTrouble Trouble { get; private set; }

    public static event Action<SaveTrouble>? TroubleChanged;

    /// <summary>Raised with each request to save: time for the small spinning icon.</summary>
    public static event Action? Saving;

    internal static void RaiseSaving() => Saving?.Invoke();

    internal static void Loaded(SaveTrouble trouble) => Set(trouble);

    /// <summary>Passes the result on.</summary>
    internal static bool Wrote(bool isWritten)
    {
        if (!isWritten) Set(SaveTrouble.CannotWrite);
        else if (Trouble == SaveTrouble.CannotWrite) Set(SaveTrouble.None);
        return isWritten;
    }

    static void Set(SaveTrouble trouble)
    {
        if (Trouble == trouble) return;
        Trouble = trouble;
        TroubleChanged?.Invoke(trouble);
    }
}
