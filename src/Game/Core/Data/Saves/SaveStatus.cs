namespace Game.Core.Data.Saves;

/// <summary>Problems with the save file that the player is told about.</summary>
public enum SaveTrouble
{
    None,

    /// <summary>The newest file was damaged, so an older copy was loaded. The damaged file was kept.</summary>
    OlderCopyLoaded,

    /// <summary>All files were damaged, so this is a new profile. The damaged files were kept.</summary>
    ProgressLost,

    /// <summary>The file cannot be written, so progress since the last write will be lost.</summary>
    CannotWrite,
}

/// <summary>Tells the screens when the game saves, and about problems with the save file.</summary>
public static class SaveStatus
{
    public static SaveTrouble Trouble { get; private set; }

    public static event Action<SaveTrouble>? TroubleChanged;

    /// <summary>Raised with each request to save. Screens then show the small spinning icon.</summary>
    public static event Action? Saving;

    /// <summary>Raises <see cref="Saving"/>.</summary>
    internal static void RaiseSaving() => Saving?.Invoke();

    /// <summary>Sets <see cref="Trouble"/> after loading.</summary>
    internal static void ReportLoad(SaveTrouble trouble) => SetTrouble(trouble);

    /// <summary>Updates <see cref="Trouble"/> after a write, and returns the result.</summary>
    internal static bool ReportWrite(bool isWritten)
    {
        if (!isWritten) SetTrouble(SaveTrouble.CannotWrite);
        else if (Trouble == SaveTrouble.CannotWrite) SetTrouble(SaveTrouble.None);
        return isWritten;
    }

    static void SetTrouble(SaveTrouble trouble)
    {
        if (Trouble == trouble) return;
        Trouble = trouble;
        TroubleChanged?.Invoke(trouble);
    }
}
