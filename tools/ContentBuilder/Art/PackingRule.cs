using System.Globalization;
using System.IO.Enumeration;

namespace ContentBuilder.Art;

enum Cut
{
    /// <summary>One picture without its empty borders.</summary>
    Picture,

    /// <summary>One picture with its borders, for things that are stretched by their edges.</summary>
    Whole,

    /// <summary>Every paper piece on its own.</summary>
    Pieces,

    /// <summary>Every piece, and the whole picture at rest.</summary>
    Both,

    /// <summary>Joins itself on both ends, so its borders stay and its edges are filled from the other end.</summary>
    Strip,

    /// <summary>A wide backdrop that joins left to right and is mostly empty: packed in trimmed columns.</summary>
    Layer,

    /// <summary>A backdrop that covers everything: a texture of its own, drawn without blending.</summary>
    Sky,

    /// <summary>Joins on all sides: a texture of its own that repeats.</summary>
    Tile,
}

/// <summary>A row of packing.csv: on which page drawings go together, at how many pixels per drawing unit, and how they are cut.</summary>
sealed record PackingRule(string Drawings, string Page, float Scale, Cut Cut)
{
    public bool Fits(string drawing) => FileSystemName.MatchesSimpleExpression(Drawings, drawing, ignoreCase: false);

    /// <summary>{folder} and {name} stand for the drawing's own.</summary>
    public string PageOf(string drawing) =>
        Page.Replace("{folder}", drawing[..Math.Max(drawing.LastIndexOf('/'), 0)].Replace('/', '-')).Replace("{name}", drawing.Split('#')[0].Replace('/', '-'));

    public static List<PackingRule> Read(string file, Packing packing) => CsvRows.Read(file, 4, packing, row =>
    {
        if (!float.TryParse(row[2], CultureInfo.InvariantCulture, out var scale) || !(scale > 0))
            throw new FormatException($"the scale lies above 0, not at \"{row[2]}\"");
        if (!Enum.TryParse<Cut>(row[3], ignoreCase: true, out var cut))
            throw new FormatException($"\"{row[3]}\" is no kind: there are {string.Join(", ", Enum.GetNames<Cut>()).ToLowerInvariant()}");
        return new PackingRule(row[0], row[1], scale, cut);
    });
}
