using System.Buffers;
using System.Collections.Concurrent;
using System.Security.Cryptography;
using Engine;
using Engine.Storage;

namespace Game.Core.Data.Saves;

/// <summary>
/// Reads and writes the save file: 16 random bytes as the initialisation vector, then the JSON, encrypted with AES-128-CBC.
/// The encryption only prevents accidental edits. It protects nothing, so saves must not contain secrets.
/// </summary>
public sealed class SaveUtility
{
    public const string FileName = "virus1";

    const int BlockSize = 16;   // bytes

    readonly SafeFile file;
    readonly byte[] secretKey;
    readonly ConcurrentBag<ArrayBufferWriter<byte>> spareBuffers = [];
    readonly Lock writing = new();
    long lastSnapshot;   // number of the newest snapshot
    long lastWritten;   // number of the newest snapshot that is in the file

    public SaveUtility(string folder, byte[] secretKey)
    {
        if (secretKey.Length != BlockSize) throw new ArgumentException($"the save key needs {BlockSize} bytes, not {secretKey.Length}");
        (Folder, file, this.secretKey) = (folder, new SafeFile(Path.Combine(folder, FileName)), secretKey);
    }

    public string Folder { get; }

    /// <summary>Set once when the game starts.</summary>
    public static SaveUtility Instance { get; set; } = null!;

    // Writing

    /// <summary>Writes the file before it returns. Returns false if that fails; the old file then still exists.</summary>
    public bool Save<T>(T data) => Write(Serialize(data));

    /// <summary>Converts the data to JSON now and writes it in the background, so that no frame waits for the disk.</summary>
    public Task<bool> SaveInBackground<T>(T data)
    {
        var snapshot = Serialize(data);
        return Task.Run(() => Write(snapshot));
    }

    /// <summary>The file holds the newest data passed to <see cref="Save"/> or <see cref="SaveInBackground"/>.</summary>
    public bool IsUpToDate => Volatile.Read(ref lastWritten) == lastSnapshot;

    /// <summary>A state of the save as JSON. Newer ones have higher numbers.</summary>
    readonly record struct Snapshot(long Number, ArrayBufferWriter<byte> Json);

    Snapshot Serialize<T>(T data)
    {
        if (!spareBuffers.TryTake(out var json)) json = new ArrayBufferWriter<byte>(1 << 16);
        SaveJson.Write(json, data);
        return new Snapshot(++lastSnapshot, json);
    }

    /// <summary>Returns false if the file cannot be written. Skips a snapshot if a newer one has already been written.</summary>
    bool Write(Snapshot snapshot)
    {
        lock (writing)
            try
            {
                if (snapshot.Number <= lastWritten) return true;   // a newer state has already been written
                file.Write(Encrypt(snapshot.Json.WrittenSpan));
                lastWritten = snapshot.Number;
                return true;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error(error, "writing the save");
                return false;
            }
            finally
            {
                snapshot.Json.ResetWrittenCount();
                spareBuffers.Add(snapshot.Json);
            }
    }

    // Reading

    /// <summary>The save that <see cref="Find"/> has read. Record and version are null if it has found none.</summary>
    /// <param name="Version">The path of the file that was read.</param>
    /// <param name="IsDamaged">Whether a newer version was damaged.</param>
    public readonly record struct Found<T>(T? Record, string? Version, bool IsDamaged);

    /// <summary>
    /// Reads the newest complete version, or the newest incomplete one if there is no other. Damaged versions are renamed, and
    /// reported even if nothing else is found: a new player has none. Throws if a version cannot be opened, for example
    /// because another program is using it: it may still be intact.
    /// </summary>
    /// <param name="wasIntact">Whether a version that could be read is complete. It may repair an incomplete one.</param>
    /// <param name="unusable">Versions to skip: they can be read, but the game cannot use them.</param>
    public Found<T> Find<T>(Predicate<T> wasIntact, IReadOnlyCollection<string> unusable) where T : class
    {
        var damaged = false;
        var incomplete = new List<(string Version, T Record)>();
        foreach (var version in file.Versions.Except(unusable).ToArray())
        {
            if (Read<T>(version) is not { } record)
            {
                damaged = true;
                file.SetAside(version);
                continue;
            }
            if (!wasIntact(record))
            {
                incomplete.Add((version, record));
                continue;
            }
            foreach (var (worse, _) in incomplete) file.SetAside(worse);
            return new Found<T>(record, version, damaged || incomplete.Count > 0);
        }
        var (best, rest) = incomplete.FirstOrDefault();
        return new Found<T>(rest, best, damaged);
    }

    /// <summary>Renames a version, so that it is never overwritten.</summary>
    public void SetAside(string version) => file.SetAside(version);

    /// <summary>Reads one version. Returns null if the file is missing, or damaged: then the reason is logged.</summary>
    public T? Read<T>(string path) where T : class
    {
        if (!File.Exists(path)) return null;
        var content = SafeFile.Read(path);
        try { return SaveJson.Read<T>(Decrypt(content)); }
        catch (Exception error)
        {
            Log.Error(error, $"reading \"{path}\"");
            return null;
        }
    }

    // The cipher

    byte[] Encrypt(ReadOnlySpan<byte> json)
    {
        using var aes = Aes.Create();
        aes.Key = secretKey;
        var content = new byte[BlockSize + aes.GetCiphertextLengthCbc(json.Length)];
        RandomNumberGenerator.Fill(content.AsSpan(0, BlockSize));
        aes.EncryptCbc(json, content.AsSpan(0, BlockSize), content.AsSpan(BlockSize));
        return content;
    }

    byte[] Decrypt(ReadOnlySpan<byte> content)
    {
        if (content.Length < 2 * BlockSize) throw new InvalidDataException("the file is too short");
        using var aes = Aes.Create();
        aes.Key = secretKey;
        return aes.DecryptCbc(content[BlockSize..], content[..BlockSize]);
    }
}
