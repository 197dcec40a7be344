namespace Engine.Storage;

/// <summary>
/// A file that is replaced completely or not at all. If a write is interrupted, the new or the previous version can
/// still be read. A damaged version is renamed, never overwritten.
/// </summary>
public sealed class SafeFile(string path)
{
    const int Tries = 10, BetweenTries = 100;   // milliseconds

    readonly string fresh = path + ".new", previous = path + ".old";
    string? stuck;

    public string Path { get; } = path;

    /// <summary>Existing versions of the file, the best first. Includes a new one that an interrupted write has not yet renamed.</summary>
    public IEnumerable<string> Versions => new[] { Path, fresh, previous }.Where(File.Exists);

    /// <summary>Reads a version. Retries for a second if a virus scanner or a backup is using the file.</summary>
    public static byte[] Read(string version)
    {
        for (var tries = Tries; ; tries--)
            try { return File.ReadAllBytes(version); }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException && tries > 1)
            {
                Thread.Sleep(BetweenTries);
            }
    }

    /// <summary>Replaces the file. Throws if that fails; the previous content can then still be read.</summary>
    public void Write(ReadOnlySpan<byte> content)
    {
        if (stuck != null && SetAside(stuck) == null) throw new IOException($"\"{stuck}\" is damaged and cannot be set aside");

        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(System.IO.Path.GetFullPath(Path))!);
        using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(Path)) File.Move(Path, previous, overwrite: true);
        File.Move(fresh, Path);
    }

    /// <summary>
    /// Renames a damaged version and returns its new name. If that fails, returns null and blocks all writing until it
    /// succeeds, so that the player can still rescue the file.
    /// </summary>
    public string? SetAside(string version)
    {
        var name = $"{Path}.damaged-{DateTime.Now:yyyyMMdd-HHmmss}";
        for (var more = 2; File.Exists(name); more++) name = $"{Path}.damaged-{DateTime.Now:yyyyMMdd-HHmmss}-{more}";
        try
        {
            File.Move(version, name);
            stuck = null;
            return name;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error(error, $"setting \"{version}\" aside");
            stuck = version;
            return null;
        }
    }
}
