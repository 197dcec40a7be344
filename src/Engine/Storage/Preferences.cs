using System.Text.Json;

namespace Engine.Storage;

/// <summary>
/// Settings that are kept between runs, as numbers or texts by key: sound, language, hints already shown. Progress
/// belongs in the save. Without a folder, as in tests, they last as long as the program.
/// </summary>
public static class Preferences
{
    const string FileName = "preferences.json";

    static readonly Dictionary<string, object> values = [];
    static SafeFile? file;
    static volatile bool isChanged;
    static Task writing = Task.CompletedTask;   // the last save in the background

    /// <summary>False after the last change could not be written, so that the game can tell the player.</summary>
    public static bool CanSave { get; private set; } = true;

    /// <summary>Loads the settings that earlier runs have stored in a folder; null keeps new ones in memory only.</summary>
    public static void Open(string? folder)
    {
        Save();
        values.Clear();
        (file, isChanged, CanSave) = (folder == null ? null : new SafeFile(Path.Combine(folder, FileName)), false, true);
        foreach (var version in file?.Versions ?? [])
            if (Read(version)) return;
    }

    public static bool Has(string key) => values.ContainsKey(key);
    public static int GetInt(string key, int byDefault = 0) => values.GetValueOrDefault(key) is int number ? number : byDefault;
    public static string GetText(string key, string byDefault = "") => values.GetValueOrDefault(key) is string text ? text : byDefault;

    public static void Set(string key, int value) => Put(key, value);
    public static void Set(string key, string value) => Put(key, value);

    public static void Delete(string key)
    {
        if (values.Remove(key)) isChanged = true;   // never writes false: a save in the background may have failed meanwhile
    }

    static void Put(string key, object value)
    {
        if (value.Equals(values.GetValueOrDefault(key))) return;
        values[key] = value;
        isChanged = true;
    }

    /// <summary>
    /// Writes the settings in the background if any have changed, so that no frame waits for the disk. The program calls it
    /// regularly.
    /// </summary>
    public static void SaveInBackground()
    {
        if (!isChanged || file == null || !writing.IsCompleted) return;
        isChanged = false;
        var (target, snapshot) = (file, new Dictionary<string, object>(values));
        writing = Task.Run(() => Write(target, snapshot));
    }

    /// <summary>Writes the settings before it returns if any have changed. The program calls it when the player leaves.</summary>
    public static void Save()
    {
        writing.Wait();
        if (!isChanged || file == null) return;
        isChanged = false;
        Write(file, values);
    }

    static void Write(SafeFile target, Dictionary<string, object> settings)
    {
        try
        {
            target.Write(JsonSerializer.SerializeToUtf8Bytes(settings));
            CanSave = true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (CanSave) Log.Error(error, "saving the preferences");   // every save tries again, but only the first failure is logged
            (isChanged, CanSave) = (true, false);
        }
    }

    static bool Read(string version)
    {
        try
        {
            using var document = JsonDocument.Parse(SafeFile.Read(version));
            foreach (var entry in document.RootElement.EnumerateObject())
                if (entry.Value.ValueKind == JsonValueKind.String) values[entry.Name] = entry.Value.GetString()!;
                else if (entry.Value.ValueKind == JsonValueKind.Number && entry.Value.TryGetInt32(out var number)) values[entry.Name] = number;
            return true;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            Log.Error(error, $"\"{version}\" is damaged");
            file!.SetAside(version);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Error(error, $"reading \"{version}\""); }
        return false;
    }
}
