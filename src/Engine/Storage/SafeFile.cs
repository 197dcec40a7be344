namespace Engine.Storage;

/// <summary>
/// A file that is replaced as a whole or not at all. Whatever interrupts a write, the newest or the last but one
/// version can be read; a version that turns out to be damaged is set aside, never overwritten.
/// </summary>
public sealed class SafeFile(string path)
{
    const int Tries = 10, BetweenTries = 100;   // milliseconds

    readonly string fresh = path + ".new", previous = path + ".old";
    string? stuck;

    public string Path { get; } = path;

    /// <summary>
    /// What there is to read, the best first. The unfinished version counts too: a write may have ended between
    /// taking the old one away and putting the new one in its place.
    /// </summary>
    public IEnumerable<string> Versions => new[] { Path, fresh, previous }.Where(File.Exists);

    /// <summary>A version's content. A virus scanner or a backup may hold it for a moment.</summary>
    public static byte[] Read(string version)
    {
        for (var tries = Tries; ; tries--)
            try { return File.ReadAllBytes(version); }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException && tries > 1)
            {
                Thread.Sleep(BetweenTries);
            }
    }

    /// <summary>Throws if the disk refuses; what was there before is still there then.</summary>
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
    /// Renames a damaged version to a name that nobody writes to, and answers it. If the disk refuses, the answer is
    /// null and nothing is written until it can be done, so that the player can still rescue the file.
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
