/*
 * Checks two lists, catalogue.csv and balance.csv, then opens each .ogg file to see that it holds
 * sound, and only then lets CopyStep copy the folder. CopyStep also supplies Folder and Code. A
 * bad row throws a FormatException inside the callback given to CsvRows.Read, while a bad sound
 * goes to packing.Problem.
 */
using System.Globalization;
using NVorbis;

namespace ContentBuilder;

/// <summary>Copies the sounds, and checks them and the lists that name them.</summary>
sealed class SoundStep : IContentStep
{
    readonly CopyStep copy = new("sounds", ".ogg", ".wav", ".csv");

    public string Folder => copy.Folder;
    public IEnumerable<string> Code => copy.Code;

    public void Run(Packing packing)
    {
        var folder = Path.Combine(packing.Source, Folder);
        CsvRows.Read(Path.Combine(folder, "catalogue.csv"), 5, packing, row =>
        {
            if (!File.Exists(Path.Combine(folder, row[0]))) throw new FormatException($"there is no sound \"{row[0]}\"");
            if (!int.TryParse(row[2], out var index) || index < 0) throw new FormatException($"the index must be 0 or more, not \"{row[2]}\"");
            if (!float.TryParse(row[3], CultureInfo.InvariantCulture, out var volume) || volume is < 0 or > 1)
                throw new FormatException($"the volume must be from 0 to 1, not \"{row[3]}\"");
            return row;
        });
        // Relative paths with forward slashes give the same text on each platform, which the
        // ordinal comparison with balance.csv needs.
        var clips = Directory.GetFiles(folder, "*.ogg", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/')).ToArray();
        CsvRows.Read(Path.Combine(folder, "balance.csv"), 3, packing, row =>
        {
            // A row applies by prefix, not by file: "ui/" is accepted as soon as one clip such as
            // "ui/click.ogg" exists.
            if (!clips.Any(clip => clip.StartsWith(row[0], StringComparison.Ordinal))) throw new FormatException($"no sound begins with \"{row[0]}\"");
            if (!float.TryParse(row[1], CultureInfo.InvariantCulture, out var gain) || gain is < 0 or > 4)
                throw new FormatException($"the gain must be from 0 to 4, not \"{row[1]}\"");
            return row;
        });
        Parallel.ForEach(packing.Files(Folder, ".ogg"), file => CheckSound(file, packing));
        copy.Run(packing);
    }

    static void CheckSound(string file, Packing packing)
    {
        try
        {
            // Opening reads the headers, so a file in another format throws here and is reported
            // below.
            using var sound = new VorbisReader(file);
            if (sound.TotalSamples == 0) packing.Problem(file, 1, "this sound is empty");
        }
        catch (Exception error) when (error is IOException or ArgumentException or InvalidDataException)
        {
            packing.Problem(file, 1, $"this is not an Ogg Vorbis sound: {error.Message}");
        }
    }
}
