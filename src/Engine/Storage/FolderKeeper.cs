namespace Engine.Storage;

/// <summary>
/// Keeps a folder for one running copy of the program, so that two never overwrite each other's files. Another copy that
/// wants the folder knocks and leaves; the first one hears it and can come to the front.
/// </summary>
public sealed class FolderKeeper : IDisposable
{
    const string Lock = "in-use", Knock = "knock";

    /// <summary>What the systems answer when somebody else holds a file: Windows, Linux, macOS.</summary>
    static readonly int[] heldByOther = [unchecked((int)0x80070020), 11, 35];

    readonly FileStream? held;
    readonly string knock;

    FolderKeeper(FileStream? held, string knock) => (this.held, this.knock) = (held, knock);

    /// <summary>Null if another copy has the folder. Where nothing can be written there is nothing to keep, either.</summary>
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

    /// <summary>Another copy was started since the last question.</summary>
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

    /// <summary>The system lets go of the folder by itself when the program dies.</summary>
    public void Dispose() => held?.Dispose();
}
