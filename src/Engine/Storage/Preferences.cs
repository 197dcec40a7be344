using System.Globalization;
using System.Text.Json;

namespace Engine.Storage;

/// <summary>
/// Small settings by key, whole numbers and texts, kept across runs: sound on, the language, what was shown once.
/// Progress belongs into the save. Without a folder, as in tests, they last as long as the program.
/// </summary>
public static class Preferences
{
    const string FileName = "preferences.json";

    static Dictionary<string, string> values = [];
    static SafeFile? file;

    /// <summary>Takes over what earlier runs have stored in a folder.</summary>
    public static void Open(string folder)
    {
        file = new SafeFile(Path.Combine(folder, FileName));
        values = file.Versions.Select(Read).FirstOrDefault(static read => read != null) ?? [];
    }

    public static bool Has(string key) => values.ContainsKey(key);

    /// <summary>The default also stands in for a text that is no number.</summary>
    public static int GetInt(string key, int byDefault = 0) =>
        int.TryParse(values.GetValueOrDefault(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : byDefault;

    public static string GetText(string key, string byDefault = "") => values.GetValueOrDefault(key, byDefault);

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, string value)
    {
        if (values.GetValueOrDefault(key) == value) return;
        values[key] = value;
        Write();
    }

    public static void Delete(string key)
    {
        if (values.Remove(key)) Write();
    }

    static Dictionary<string, string>? Read(string version)
    {
        try { return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(version)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"the settings in {version} cannot be read: {error.Message}");
            return null;
        }
    }

    static void Write()
    {
        try { file?.Write(JsonSerializer.SerializeToUtf8Bytes(values)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Error(error, "writing the settings"); }
    }
}
