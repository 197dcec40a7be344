namespace Engine.Storage;

/// <summary>
/// Locks a folder for one running copy of the program, so that two never overwrite each other's files. A second copy
/// leaves a "knock" file there and gives up; the first one notices it and can come to the front.
/// </summary>
public sealed class FolderKeeper : IDisposable
{
    const string Lock = "in-use", Knock = "knock";

    /// <summary>Error codes for a file that another process has locked: Windows, Linux, macOS.</summary>
    static readonly int[] heldByOther = [unchecked((int)0x80070020), 11, 35];

    readonly FileStream? held;
    readonly string knock;

    FolderKeeper(FileStream? held, string knock) => (this.held, this.knock) = (held, knock);

    /// <summary>Locks the folder. Returns null if another copy has locked it. A folder that cannot be written needs no lock.</summary>
    public static FolderKeeper? Take(string folder)
    {
        var knock = Path.Combine(folder, Knock);
        try
        {
            Directory.CreateDirectory(folder);
            return new FolderKeeper(new FileStream(Path.Combine(folder, Lock), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None), knock);
        }
        catch (IOException error) when (heldByOther.Contains(error.HResult))
        {
            Try(() => File.WriteAllText(knock, ""));
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, $"keeping \"{folder}\" for this copy");
            return new FolderKeeper(null, knock);
        }
    }

    /// <summary>Returns true if another copy was started since the last call.</summary>
    public bool HasKnocked()
    {
        if (!File.Exists(knock)) return false;
        Try(() => File.Delete(knock));
        return true;
    }

    static void Try(Action change)
    {
        try { change(); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Error(error, "telling of another copy"); }
    }

    /// <summary>Unlocks the folder. If the program crashes, the system does it.</summary>
    public void Dispose() => held?.Dispose();
}
