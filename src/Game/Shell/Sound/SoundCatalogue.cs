using System.Collections.Concurrent;
using System.Globalization;
using Engine;
using Engine.Sound;

namespace Game.Shell.Sound;

/// <summary>
/// Which sounds serve which moment, "CraftPanel.craftSFX", and how loud: content/sounds/catalogue.csv names the moments
/// of every file.
/// </summary>
public static class SoundCatalogue
{
    static readonly Dictionary<string, string[]> moments = [];
    static readonly Dictionary<string, float> volumes = [];

    /// <summary>Beginnings of file names with the gain of all sounds that they fit; the first one counts.</summary>
    static readonly List<(string Beginning, float Gain)> balance = [];
    static readonly ConcurrentDictionary<string, float> gains = new();

    static string folder = "";

    public static void Open(string file)
    {
        folder = Path.GetDirectoryName(file)!;
        moments.Clear();
        volumes.Clear();
        OpenBalance(Path.Combine(folder, "balance.csv"));
        if (!File.Exists(file))
        {
            Log.Error($"there is no catalogue of sounds at {file}");
            return;
        }
        var lines = File.ReadLines(file).Skip(1).Select(static line => line.Split(','));   // no cell holds a comma or a quote
        foreach (var rows in lines.GroupBy(static row => row[1]))
        {
            moments[rows.Key] = [.. rows.OrderBy(static row => int.Parse(row[2])).Select(static row => row[0])];
            volumes[rows.Key] = float.Parse(rows.First()[3], CultureInfo.InvariantCulture);
        }
    }

    static void OpenBalance(string file)
    {
        balance.Clear();
        gains.Clear();
        if (File.Exists(file))
            foreach (var line in File.ReadLines(file).Skip(1))
                if (line.Split(',', 3) is [var beginning, var gain, ..]) balance.Add((beginning, float.Parse(gain, CultureInfo.InvariantCulture)));
        SoundSource.Balance = static clip => gains.GetOrAdd(clip, Gain);
    }

    static float Gain(string clip)
    {
        foreach (var (beginning, gain) in balance)
            if (clip.StartsWith(beginning, StringComparison.Ordinal)) return gain;
        return 1;
    }

    /// <summary>It lists that moment, or others of the same owner, or there is such a file.</summary>
    public static bool Has(string name) =>
        moments.Keys.Any(moment => moment.StartsWith(name, StringComparison.Ordinal) && (moment.Length == name.Length || moment[name.Length] is '.' or ' '))
        || File.Exists(Path.Combine(folder, name));

    /// <summary>Its variations, in order; empty if the catalogue has none.</summary>
    public static string[] Clips(string moment) => moments.GetValueOrDefault(moment, []);

    public static string? Clip(string moment) => Clips(moment).FirstOrDefault();

    public static float Volume(string moment) => volumes.GetValueOrDefault(moment, 1);
}
