using System.Collections.Concurrent;
using System.IO.Enumeration;
using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder;

/// <summary>
/// Finds out which files in content/ have changed since they were packed. A file is only read if its size or time differs
/// from the last run's, so checking an unchanged folder is fast.
/// </summary>
sealed class SourceFiles
{
    /// <param name="Hash">From the last run; null if the file has changed since.</param>
    readonly record struct FileState(long Size, long Time, string? Hash);

    readonly string source;
    readonly string recordFile;   // the file with the results of the last run
    readonly SortedDictionary<string, FileState> files = new(StringComparer.Ordinal);   // all of content/, by path
    readonly ConcurrentDictionary<string, string> hashes = new();   // of the files that were read in this run
    readonly Dictionary<string, string> packed = [];   // by step: a hash of everything that it has packed
    bool changed;   // whether "packed" has changed in this run

    public SourceFiles(string source, string record)
    {
        this.source = source;
        this.recordFile = record;
        var before = ReadRecord();
        var listing = new FileSystemEnumerable<(string Path, FileState Found)>(source,
            (ref FileSystemEntry entry) => (
                Path.GetRelativePath(source, entry.ToFullPath()).Replace('\\', '/'),
                new FileState(entry.Length, entry.LastWriteTimeUtc.Ticks, null)),
            new EnumerationOptions { RecurseSubdirectories = true })
        {
            ShouldIncludePredicate = (ref FileSystemEntry entry) => !entry.IsDirectory,
        };
        foreach (var (path, found) in listing)
            files[path] = before.TryGetValue(path, out var known) && known with { Hash = null } == found ? known : found;
    }

    /// <summary>All files below a folder. Like all paths here, they are relative to content/.</summary>
    public IEnumerable<string> In(string folder) => files.Keys.Where(file => file.StartsWith(folder + "/", StringComparison.Ordinal));

    public string HashOf(string file)
    {
        file = file.Replace('\\', '/');
        return files.TryGetValue(file, out var known) && known.Hash != null
            ? known.Hash
            : hashes.GetOrAdd(file, path => Shorten(SHA256.HashData(File.ReadAllBytes(Path.Combine(source, path)))));
    }

    /// <summary>Whether the step's last run had exactly these files and this version of the builder.</summary>
    /// <param name="builder">Everything else that the result depends on.</param>
    /// <param name="state">A hash of all this, for <see cref="SetPacked"/>.</param>
    public bool IsPacked(string step, IEnumerable<string> folders, string builder, out string state)
    {
        var all = folders.SelectMany(In).Distinct().ToList();
        Parallel.ForEach(all, file => HashOf(file));
        var text = new StringBuilder(builder);
        foreach (var file in all) text.Append('\n').Append(file).Append(' ').Append(HashOf(file));
        state = Shorten(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
        return packed.GetValueOrDefault(step) == state;
    }

    /// <summary>Stores what a step has packed. Null if it must run again next time.</summary>
    public void SetPacked(string step, string? state)
    {
        changed = true;
        if (state == null) packed.Remove(step);
        else packed[step] = state;
    }

    /// <summary>Stores the results for the next run, if anything has changed.</summary>
    public void Save()
    {
        if (!changed && hashes.IsEmpty) return;

        var text = new StringBuilder();
        foreach (var (step, state) in packed) text.Append($"step|{step}|{state}\n");
        foreach (var (path, known) in files)
            if ((known.Hash ?? hashes.GetValueOrDefault(path)) is { } hash) text.Append($"{known.Size}|{known.Time}|{hash}|{path}\n");
        File.WriteAllText(recordFile + ".new", text.ToString());
        File.Move(recordFile + ".new", recordFile, overwrite: true);
    }

    /// <summary>Reads the results of the last run: returns the files, and adds the steps to "packed".</summary>
    Dictionary<string, FileState> ReadRecord()
    {
        var before = new Dictionary<string, FileState>();
        if (!File.Exists(recordFile)) return before;
        foreach (var line in File.ReadLines(recordFile))
        {
            var parts = line.Split('|', 4);
            if (parts is ["step", var step, var state]) packed[step] = state;
            else if (parts.Length == 4 && long.TryParse(parts[0], out var size) && long.TryParse(parts[1], out var time))
                before[parts[3]] = new FileState(size, time, parts[2]);
        }
        return before;
    }

    static string Shorten(byte[] hash) => Convert.ToHexStringLower(hash, 0, 10);
}
