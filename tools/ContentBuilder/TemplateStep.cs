using System.Xml;
using ContentBuilder.Tables;
using Engine;
using Engine.Drawing;
using Engine.Skeletons;
using Engine.Templates;
using Game.Core.Data.Localization;
using Game.Shell.Sound;

namespace ContentBuilder;

/// <summary>Copies the templates. Also builds each template and map once, like the game, to check that everything they name exists.</summary>
sealed class TemplateStep : IContentStep
{
    readonly CopyStep copying = new("templates", ".xml");

    public string Folder => copying.Folder;
    public IEnumerable<string> AlsoReads => ["art", "skeletons", "sounds", "maps"];

    /// <summary>Templates only depend on the keys of the texts, not on their words.</summary>
    public string AlsoDependsOn(Packing packing) => string.Join('\n', TextKeys(packing) ?? []);

    /// <summary>Null if the table cannot be read: the step for tables reports that.</summary>
    static HashSet<string>? TextKeys(Packing packing)
    {
        try { return [.. packing.Files("tables/dataLocalization", ".csv").SelectMany(static file => CsvFile.Read(file).Rows).Select(static row => row[0])]; }
        catch (FormatException) { return null; }
    }

    public void Run(Packing packing)
    {
        var before = packing.Problems.Count;
        copying.Run(packing);
        if (packing.Problems.Count > before) return;

        using var world = new World();
        SpriteLibrary.Open(Path.Combine(packing.Output, "art"));
        SkeletonLibrary.Open(Path.Combine(packing.Output, "skeletons"));
        SoundCatalogue.Open(Path.Combine(packing.Source, "sounds", "catalogue.csv"));
        NamesTextAttribute.Known = TextKeys(packing);
        Assets.Open(Path.Combine(packing.Source, Folder), Path.Combine(packing.Source, "maps"));

        MapChecks.RunThemes(packing);
        NameChecks.Run(packing);
        foreach (var file in packing.Files(Folder, ".xml").Concat(packing.Files("maps", ".tmx")))
            try { Assets.Check(file, (place, reason) => packing.Problem(place.File, place.Line, reason)); }
            catch (Exception error) when (error is not OutOfMemoryException) { packing.Problem(file, (error as XmlException)?.LineNumber ?? 1, error.Message); }
    }
}
