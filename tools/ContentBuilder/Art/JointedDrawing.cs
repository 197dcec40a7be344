using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace ContentBuilder.Art;

/// <summary>
/// A drawing made of pieces that turn around joints. Each group with data-pivot is a piece, placed in its parent by
/// translate(pivot) rotate(angle). Groups with data-point are markers without a drawing.
/// </summary>
sealed class JointedDrawing
{
    static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    readonly List<DrawingPiece> pieces = [];
    readonly List<DrawingPoint> points = [];
    readonly string idPrefix;   // of the pieces' ids; their names lack it
    int sheetCount;   // so far; also the next sheet's paint order

    JointedDrawing(string path, XElement root)
    {
        Path = path;
        Root = root;
        idPrefix = FigurePrefix(path, root);
        if (!root.Descendants().Any(IsPiece)) return;

        var top = root.Elements().Where(IsPainted).ToList();
        if (top is [var only] && IsPiece(only)) ReadPiece(only, null);
        else ReadChildren(AddPiece("root", null, root), top);
    }

    public string Path { get; }

    /// <summary>All pieces, parents before their children. Empty for a drawing without moving parts.</summary>
    public IReadOnlyList<DrawingPiece> Pieces => pieces;

    public IReadOnlyList<DrawingPoint> Points => points;

    internal XElement Root { get; }

    /// <summary>Reads a drawing. Throws an <see cref="System.Xml.XmlException"/> with the line if the file is no valid XML.</summary>
    public static JointedDrawing Read(string path) =>
        new(path, XDocument.Load(path, LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace).Root!);

    public DrawingPiece? Find(string name) => pieces.Find(piece => piece.Name == name);

    void ReadPiece(XElement element, DrawingPiece? parent) =>
        ReadChildren(AddPiece(PieceName(element), parent, element), element.Elements().Where(IsPainted));

    /// <summary>
    /// Each piece has one sheet, painted at once. If child pieces are painted between parts of it, the parts after them
    /// become an additional piece that never turns: "head", then "head.2".
    /// </summary>
    void ReadChildren(DrawingPiece piece, IEnumerable<XElement> children)
    {
        var sheet = piece;
        var interrupted = false;
        foreach (var child in children)
        {
            if (child.Attribute("data-point") != null)
            {
                ReadPoint(child, piece, null);
                continue;
            }
            if (IsPiece(child))
            {
                interrupted = sheet.Drawing.Count > 0;
                ReadPiece(child, piece);
                continue;
            }
            if (interrupted)
            {
                var number = pieces.Count(other => other.Parent == piece && other.Name.StartsWith(piece.Name + ".", StringComparison.Ordinal)) + 2;
                sheet = AddPiece($"{piece.Name}.{number}", piece, null);
                interrupted = false;
            }
            if (sheet.Drawing.Count == 0) sheet.PaintOrder = sheetCount++;
            sheet.Drawing.Add(child);
        }
    }

    void ReadPoint(XElement element, DrawingPiece piece, DrawingPoint? parent)
    {
        var (place, angle) = Placement(element);
        var point = new DrawingPoint(element.Attribute("data-point")!.Value, piece, parent, place, angle);
        points.Add(point);
        foreach (var child in element.Elements().Where(child => child.Attribute("data-point") != null)) ReadPoint(child, piece, point);
    }

    /// <param name="element">The piece's group; null for an additional piece, see <see cref="ReadChildren"/>.</param>
    DrawingPiece AddPiece(string name, DrawingPiece? parent, XElement? element)
    {
        var (pivot, angle) = element == null || element == Root ? default : Placement(element);
        var piece = new DrawingPiece
        {
            Name = name,
            Parent = parent,
            Pivot = pivot,
            Angle = angle,
            Hidden = element?.Attribute("display")?.Value == "none",
            Line = ((System.Xml.IXmlLineInfo)(element ?? parent!.Drawing[0])).LineNumber,
            Marks = element?.Attributes().Where(mark => mark.Name.LocalName.StartsWith("data-", StringComparison.Ordinal))
                .ToDictionary(mark => mark.Name.LocalName[5..], mark => mark.Value) ?? [],
        };
        pieces.Add(piece);
        return piece;
    }

    string PieceName(XElement element)
    {
        var id = element.Attribute("id")?.Value ?? throw new InvalidDataException("a piece has no id");
        return id.StartsWith(idPrefix, StringComparison.Ordinal) ? id[idPrefix.Length..] : id;
    }

    /// <summary>The prefix of all ids, which is the figure's name: "zeduz-" in "zeduz-head". Outfits use that of the figure, too.</summary>
    static string FigurePrefix(string path, XElement root)
    {
        var first = root.Elements().FirstOrDefault(IsPiece)?.Attribute("id")?.Value ?? "";
        if (first.EndsWith("-root", StringComparison.Ordinal)) return first[..^4];
        return System.IO.Path.GetFileNameWithoutExtension(path) + "-";
    }

    static bool IsPiece(XElement element) => element.Attribute("data-pivot") != null;

    static bool IsPainted(XElement element) => element.Name.Namespace == Svg
        && element.Name.LocalName is not ("defs" or "clipPath" or "filter" or "linearGradient" or "radialGradient" or "mask" or "title");

    /// <summary>Reads "translate(x,y) rotate(degrees)", the only placement that a piece may have.</summary>
    static (Vector2 Place, float Angle) Placement(XElement element)
    {
        var text = element.Attribute("transform")?.Value ?? "";
        var numbers = text.Split(["translate", "rotate", "(", ")", ",", " "], StringSplitOptions.RemoveEmptyEntries);
        var values = new float[3];
        for (var i = 0; i < numbers.Length; i++)
            if (i > 2 || !float.TryParse(numbers[i], CultureInfo.InvariantCulture, out values[i]))
                throw new InvalidDataException($"a piece can only be placed by translate(x,y) rotate(degrees), not by \"{text}\"");
        return (new Vector2(values[0], values[1]), values[2]);
    }
}

/// <summary>A piece of a drawing, drawn upright around its joint at 0,0.</summary>
sealed class DrawingPiece
{
    public required string Name { get; init; }
    public required DrawingPiece? Parent { get; init; }

    /// <summary>The joint in the parent's space, y down.</summary>
    public Vector2 Pivot { get; init; }

    /// <summary>The angle at rest in degrees, clockwise.</summary>
    public float Angle { get; init; }

    /// <summary>Hidden until a clip shows it, such as another hand or face.</summary>
    public bool Hidden { get; init; }

    /// <summary>The values of further data- attributes, without "data-": follows, build, scale, spin, slide, grow, bob, scroll, choice.</summary>
    public required IReadOnlyDictionary<string, string> Marks { get; init; }

    public int Line { get; init; }   // in the file, for messages

    /// <summary>The order in which sheets are painted, from back to front; -1 for a joint without a drawing.</summary>
    public int PaintOrder { get; internal set; } = -1;

    /// <summary>The elements that are painted on its sheet.</summary>
    internal List<XElement> Drawing { get; } = [];
}

/// <summary>A named point on a piece. It points upwards, turned by the angle.</summary>
sealed record DrawingPoint(string Name, DrawingPiece Piece, DrawingPoint? Parent, Vector2 Place, float Angle);
