using System.Collections.Concurrent;
using System.Globalization;
using Engine;
using Engine.Sound;

namespace Game.Shell.Sound;

/// <summary>
/// The sounds for each key, such as "CraftPanel.craftSFX", with their volume. They are listed in
/// content/sounds/catalogue.csv.
/// </summary>
public static class SoundCatalogue
{
    static readonly Dictionary<string, string[]> clipsByKey = [];
    static readonly Dictionary<string, float> volumes = [];   // by key

    /// <summary>Multiplies the volume of all files whose names start like this. The first match counts.</summary>
    static readonly List<(string Prefix, float Gain)> gainsByPrefix = [];
    static readonly ConcurrentDictionary<string, float> gains = new();   // found so far, by file

    static string folder = "";

    /// <summary>Replaces the catalogue by this file, and the gains by balance.csv beside it.</summary>
    public static void Open(string file)
    {
        folder = Path.GetDirectoryName(file)!;
        clipsByKey.Clear();
        volumes.Clear();
        OpenBalance(Path.Combine(folder, "balance.csv"));
        if (!File.Exists(file))
        {
            Log.Error($"the sound catalogue is missing: {file}");
            return;
        }
        var lines = File.ReadLines(file).Skip(1).Select(static line => line.Split(','));   // cells contain neither commas nor quotes
        foreach (var rows in lines.GroupBy(static row => row[1]))
        {
            clipsByKey[rows.Key] = [.. rows.OrderBy(static row => int.Parse(row[2])).Select(static row => row[0])];
            volumes[rows.Key] = float.Parse(rows.First()[3], CultureInfo.InvariantCulture);
        }
    }

    /// <summary>Replaces the gains by this file, and lets all sound sources use them.</summary>
    static void OpenBalance(string file)
    {
        gainsByPrefix.Clear();
        gains.Clear();
        if (File.Exists(file))
            foreach (var line in File.ReadLines(file).Skip(1))
                if (line.Split(',', 3) is [var prefix, var gain, ..]) gainsByPrefix.Add((prefix, float.Parse(gain, CultureInfo.InvariantCulture)));
        SoundSource.Balance = static clip => gains.GetOrAdd(clip, Gain);
    }

    /// <summary>The factor for a file's volume; 1 if no prefix matches.</summary>
    static float Gain(string clip)
    {
        foreach (var (prefix, gain) in gainsByPrefix)
            if (clip.StartsWith(prefix, StringComparison.Ordinal)) return gain;
        return 1;
    }

    /// <summary>True for a key, the first part of a key, or the name of a file.</summary>
    public static bool Has(string name) =>
        clipsByKey.Keys.Any(key => key.StartsWith(name, StringComparison.Ordinal) && (key.Length == name.Length || key[name.Length] is '.' or ' '))
        || File.Exists(Path.Combine(folder, name));

    /// <summary>The files of a key: all its variations, in their order. Empty if the key is unknown.</summary>
    public static string[] Clips(string key) => clipsByKey.GetValueOrDefault(key, []);

    /// <summary>The file of a key's first variation; null if the key is unknown.</summary>
    public static string? Clip(string key) => Clips(key).FirstOrDefault();

    /// <summary>The volume of a key; 1 if the key is unknown.</summary>
    public static float Volume(string key) => volumes.GetValueOrDefault(key, 1);
}
