using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace ContentBuilder.Art;

/// <summary>Reads the pictures of an SVG or PNG file, and finds mistakes in it.</summary>
sealed partial class DrawingFile
{
    /// <summary>Pieces are drawn on a sheet that extends this many units from their joint in all directions.</summary>
    public const int Reach = 1000;

    /// <summary>The largest width and height of a drawing in units. A larger one is a mistake that could fill the memory.</summary>
    const int LargestSize = 4096;

    static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    readonly string file;
    readonly string name;
    readonly PackingRule rule;
    readonly Packing packing;
    readonly JointedDrawing drawing;
    readonly Dictionary<string, XElement> elementsById = [];

    DrawingFile(string file, string name, PackingRule rule, Packing packing)
    {
        (this.file, this.name, this.rule, this.packing) = (file, name, rule, packing);
        drawing = JointedDrawing.Read(file);
    }

    /// <summary>Reads all pictures of a file, and reports mistakes. A file that cannot be read gives no drawings.</summary>
    public static List<Drawing> Read(string file, string name, PackingRule rule, Packing packing)
    {
        try
        {
            return file.EndsWith(".png", StringComparison.Ordinal)
                ? [ReadBitmap(file, name, rule)]
                : new DrawingFile(file, name, rule, packing).ReadPictures();
        }
        catch (XmlException error) { packing.Problem(file, error.LineNumber, error.Message); }
        catch (Exception error) when (error is InvalidDataException or FormatException) { packing.Problem(file, 1, error.Message); }
        return [];
    }

    static Drawing ReadBitmap(string file, string name, PackingRule rule)
    {
        var size = SkiaSharp.SKBitmap.DecodeBounds(file);
        if (size.Width == 0) throw new InvalidDataException("this is not a picture");
        return new Drawing(file, name, rule, rule.Cut, new Vector2(size.Width, size.Height), Vector2.Zero, 1, File.ReadAllBytes(file));
    }

    List<Drawing> ReadPictures()
    {
        AddBackground();
        FindMistakes();
        var drawings = new List<Drawing>();
        if (rule.Cut is not Cut.Pieces) drawings.Add(Picture());
        if (rule.Cut is Cut.Pieces or Cut.Both)
        {
            var scale = drawing.Pieces.Count > 0 && drawing.Pieces[0].Marks.TryGetValue("scale", out var grown)
                ? rule.Scale * float.Parse(grown, CultureInfo.InvariantCulture)
                : rule.Scale;
            foreach (var piece in drawing.Pieces.Where(piece => piece.PaintOrder >= 0))
                drawings.Add(new Drawing(
                    file, $"{name}#{piece.Name}", rule, Cut.Pieces, new Vector2(2 * Reach), new Vector2(Reach), scale, Bytes(Sheet(piece))));
        }
        return drawings;
    }

    /// <summary>Adds the drawing that data-over names as the background, since drawing one picture is faster than drawing two.</summary>
    void AddBackground()
    {
        if (drawing.Root.Attribute("data-over")?.Value is not { } below) return;
        var path = Path.Combine(Path.GetDirectoryName(file)!, below + ".svg");
        if (!File.Exists(path)) throw new InvalidDataException($"data-over names \"{below}\", but there is no such drawing in the same folder");
        drawing.Root.AddFirst(JointedDrawing.Read(path).Root.Nodes());
    }

    /// <summary>The whole drawing as one picture.</summary>
    Drawing Picture()
    {
        var box = (drawing.Root.Attribute("viewBox")?.Value ?? throw new InvalidDataException("the drawing has no viewBox"))
            .Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        if (box is not [var x, var y, > 0, > 0]) throw new InvalidDataException("a viewBox needs four numbers: left top width height");

        if (box.Max() > LargestSize) throw new InvalidDataException($"a drawing can be at most {LargestSize} units wide and high");

        drawing.Root.SetAttributeValue("width", box[2]);
        drawing.Root.SetAttributeValue("height", box[3]);
        var cut = rule.Cut == Cut.Both ? Cut.Picture : rule.Cut;
        return new Drawing(file, name, rule, cut, new Vector2(box[2], box[3]), new Vector2(-x, -y), rule.Scale, Bytes(drawing.Root));
    }

    /// <summary>An SVG with a single piece, upright around its joint, and with the definitions that it refers to.</summary>
    XElement Sheet(DrawingPiece piece)
    {
        var shared = new XElement(Svg + "defs");
        var present = piece.Drawing.SelectMany(element => element.DescendantsAndSelf())
            .Select(element => element.Attribute("id")?.Value).OfType<string>().ToHashSet();
        var open = new Stack<XElement>(piece.Drawing);
        while (open.TryPop(out var element))
            foreach (var (id, _) in References(element))
                if (present.Add(id) && elementsById.TryGetValue(id, out var used))
                {
                    shared.Add(used);
                    open.Push(used);
                }

        return new XElement(Svg + "svg",
            new XAttribute("viewBox", $"{-Reach} {-Reach} {2 * Reach} {2 * Reach}"), new XAttribute("width", 2 * Reach), new XAttribute("height", 2 * Reach),
            shared, piece.Drawing);
    }

    /// <summary>Reports ids and pieces that appear twice, missing ids, and invalid paths.</summary>
    void FindMistakes()
    {
        foreach (var element in drawing.Root.DescendantsAndSelf())
        {
            if (element.Attribute("id")?.Value is { } id && !elementsById.TryAdd(id, element))
                packing.Problem(file, Line(element), $"the id \"{id}\" appears twice");
            if (element.Attribute("d")?.Value is { } path && !IsPath(path))
                packing.Problem(file, Line(element), $"this path is invalid, so its shape would be missing: {(path.Length > 60 ? path[..60] + "..." : path)}");
        }
        foreach (var (id, element) in References(drawing.Root))
            if (!elementsById.ContainsKey(id)) packing.Problem(file, Line(element), $"\"#{id}\" is used, but nothing has this id");
        foreach (var twice in drawing.Pieces.GroupBy(piece => piece.Name).Where(same => same.Count() > 1))
            packing.Problem(file, twice.Last().Line, $"two pieces have the name \"{twice.Key}\"");
    }

    static bool IsPath(string text)
    {
        using var path = SkiaSharp.SKPath.ParseSvgPathData(text);
        return path != null;
    }

    /// <summary>The ids to which an element or anything below it refers, each with the element that does.</summary>
    static IEnumerable<(string Id, XElement Element)> References(XElement root) =>
        from element in root.DescendantsAndSelf()
        from attribute in element.Attributes()
        where attribute.Value.Contains('#')
        let match = attribute.Name.LocalName == "href" ? LinkPattern().Match(attribute.Value) : UrlPattern().Match(attribute.Value)
        where match.Success
        select (match.Groups[1].Value, element);

    static int Line(XElement element) => ((IXmlLineInfo)element).LineNumber;

    static byte[] Bytes(XElement element) => Encoding.UTF8.GetBytes(element.ToString(SaveOptions.DisableFormatting));

    [GeneratedRegex("^#(.+)$")]
    private static partial Regex LinkPattern();

    [GeneratedRegex(@"url\(#([^)]+)\)")]
    private static partial Regex UrlPattern();
}
