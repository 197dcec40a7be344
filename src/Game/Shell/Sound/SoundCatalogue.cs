using System.Collections.Concurrent;
using Engine;
using Engine.Sound;

namespace Game.Shell.Sound;

/// <summary>
/// Which sound serves what: content/sounds/catalogue.csv names for every file the owner and the field or list that
/// plays it. Owners ask here once and fill themselves.
/// </summary>
public static class SoundCatalogue
{
    static readonly Dictionary<string, List<string>> lists = [];
    static readonly ConcurrentDictionary<string, float> volumes = new();

    /// <summary>Beginnings of file names with the gain of all sounds that they fit; the first one counts.</summary>
    static readonly List<(string Beginning, float Gain)> balance = [];
    static readonly ConcurrentDictionary<string, float> gains = new();

    public static void Open(string file)
    {
        lists.Clear();
        volumes.Clear();
        OpenBalance(Path.Combine(Path.GetDirectoryName(file)!, "balance.csv"));
        if (!File.Exists(file))
        {
            Log.Error($"there is no catalogue of sounds at {file}");
            return;
        }
        foreach (var line in File.ReadLines(file).Skip(1))
        {
            // No cell holds a comma or a quote.
            if (line.Split(',') is not [var clip, var serves, var index, var volume, ..]) continue;
            if (!lists.TryGetValue(serves, out var list)) lists[serves] = list = [];
            var place = int.Parse(index);
            while (list.Count <= place) list.Add("");
            list[place] = clip;
            volumes[clip] = float.Parse(volume, System.Globalization.CultureInfo.InvariantCulture);
        }
    }

    static void OpenBalance(string file)
    {
        balance.Clear();
        gains.Clear();
        if (File.Exists(file))
            foreach (var line in File.ReadLines(file).Skip(1))
                if (line.Split(',', 3) is [var beginning, var gain, ..]) balance.Add((beginning, float.Parse(gain, System.Globalization.CultureInfo.InvariantCulture)));
        SoundSource.Balance = static clip => gains.GetOrAdd(clip, Gain);
    }

    static float Gain(string clip)
    {
        foreach (var (beginning, gain) in balance)
            if (clip.StartsWith(beginning, StringComparison.Ordinal)) return gain;
        return 1;
    }

    /// <summary>The clips of a list, in order; empty if the catalogue has none.</summary>
    public static string[] Clips(string serves) => lists.TryGetValue(serves, out var list) ? [.. list.Where(static clip => clip != "")] : [];

    public static string? Clip(string serves) => Clips(serves).FirstOrDefault();

    /// <summary>How loud a clip was authored to be.</summary>
    public static float Volume(string clip) => volumes.GetValueOrDefault(clip, 1);

    /// <summary>
    /// Fills every field of an object whose name ends in SFX or SFXs with the clips that the catalogue lists for the owner.
    /// Of several clips, a field for one takes any.
    /// </summary>
    public static T Fill<T>(T target, string owner) where T : notnull
    {
        foreach (var field in target.GetType().GetFields())
            if (field.FieldType == typeof(string[]) && Clips($"{owner}.{field.Name}") is { Length: > 0 } clips) field.SetValue(target, clips);
            else if (field.FieldType == typeof(string) && field.Name.EndsWith("SFX") && Clips($"{owner}.{field.Name}") is { Length: > 0 } one) field.SetValue(target, Dice.Pick(one));
        return target;
    }
}
