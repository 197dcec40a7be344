using System.Globalization;
using System.IO.Enumeration;
using System.Numerics;

namespace ContentBuilder.Art;

/// <summary>A row of edges.csv: the borders of a drawing that keep their size when it is stretched, and how far it extends beyond its element.</summary>
/// <param name="Drawings">The drawings' names, with * and ? as wildcards.</param>
/// <param name="Slice">Width of the borders: left, top, right, bottom, in drawing units.</param>
/// <param name="Room">How far shadows and ornaments extend: left, top, right, bottom, in drawing units.</param>
sealed record EdgeRule(string Drawings, Vector4 Slice, Vector4 Room)
{
    public bool Fits(string drawing) => FileSystemName.MatchesSimpleExpression(Drawings, drawing, ignoreCase: false);

    public static List<EdgeRule> Read(string file, List<Drawing> drawings, Packing packing) => CsvRows.Read(file, 3, packing, row =>
    {
        var rule = new EdgeRule(row[0], Sides(row[1]), Sides(row[2]));
        return drawings.Exists(drawing => rule.Fits(drawing.Name)) ? rule : throw new FormatException($"no drawing matches \"{row[0]}\"");
    });

    /// <summary>Reads "left top right bottom", one number for all sides, or an empty text for 0.</summary>
    static Vector4 Sides(string text)
    {
        var sides = Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), side => float.Parse(side, CultureInfo.InvariantCulture));
        return sides switch
        {
            [] => Vector4.Zero,
            [var all] => new Vector4(all),
            [var left, var top, var right, var bottom] => new Vector4(left, top, right, bottom),
            _ => throw new FormatException($"\"{text}\" must be one number or four: left top right bottom"),
        };
    }
}
