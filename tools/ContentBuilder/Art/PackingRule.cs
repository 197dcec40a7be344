using System.Globalization;
using System.IO.Enumeration;

namespace ContentBuilder.Art;

/// <summary>How a drawing is cut into pictures for packing.</summary>
enum Cut
{
    /// <summary>A picture without its empty borders.</summary>
    Picture,

    /// <summary>A picture with its empty borders, for drawings that are stretched between their edges.</summary>
    Whole,

    /// <summary>A picture for each piece.</summary>
    Pieces,

    /// <summary>A picture for each piece, and one of the whole drawing at rest.</summary>
    Both,

    /// <summary>Repeats next to itself: keeps its borders, and the pixels beyond an edge come from the opposite edge.</summary>
    Strip,

    /// <summary>A wide backdrop that repeats horizontally. It is mostly empty, so it is packed in columns without their empty parts.</summary>
    Layer,

    /// <summary>An opaque backdrop, on a page that is drawn without blending.</summary>
    Sky,

    /// <summary>Repeats in all directions. It needs a page of its own.</summary>
    Tile,
}

/// <summary>A row of packing.csv: the page for some drawings, their pixels per drawing unit, and how they are cut.</summary>
/// <param name="Drawings">The drawings' names, with * and ? as wildcards.</param>
sealed record PackingRule(string Drawings, string Page, float Scale, Cut Cut)
{
    public bool Fits(string drawing) => FileSystemName.MatchesSimpleExpression(Drawings, drawing, ignoreCase: false);

    /// <summary>The page for a drawing. {folder} and {name} are replaced by the drawing's.</summary>
    public string PageOf(string drawing) =>
        Page.Replace("{folder}", drawing[..Math.Max(drawing.LastIndexOf('/'), 0)].Replace('/', '-')).Replace("{name}", drawing.Split('#')[0].Replace('/', '-'));

    public static List<PackingRule> Read(string file, Packing packing) => CsvRows.Read(file, 4, packing, row =>
    {
        if (!float.TryParse(row[2], CultureInfo.InvariantCulture, out var scale) || !(scale > 0))
            throw new FormatException($"the scale must be above 0, not \"{row[2]}\"");
        if (!Enum.TryParse<Cut>(row[3], ignoreCase: true, out var cut))
            throw new FormatException($"there is no kind \"{row[3]}\": there are {string.Join(", ", Enum.GetNames<Cut>()).ToLowerInvariant()}");
        return new PackingRule(row[0], row[1], scale, cut);
    });
}
