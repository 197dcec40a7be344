/*
 * Translates a Tiled map into the XML that TemplateBuilder reads, so maps need no building code of
 * their own. Read makes the root, AddLayer follows the nested layers, Object converts positions
 * and shapes, and Finish decides where class and properties go. Pixels with y pointing down become
 * world units with y pointing up. Made elements have no line numbers of their own, so At attaches
 * the source line, which LineOf finds again for reports.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Engine.Templates;

/// <summary>
/// Reads a map of the Tiled editor as a template. Groups and object layers become objects in file order. A map object's
/// class names a template to copy, or else a component; its properties become attributes. Rectangles set "size" and are
/// placed at their centre, polygons and lines set "outline".
/// </summary>
static class TiledMap
{
    /// <summary>Map pixels per world unit.</summary>
    const float UnitPixels = 56;

    /// <summary>
    /// A class around the number, because LINQ to XML can only look up annotations by reference
    /// type.
    /// </summary>
    sealed record SourceLine(int Number);

    public static Template Read(string address, string file)
    {
        var map = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
        var root = At(map, new XElement("Object", new XAttribute("name", address)));
        var properties = Properties(map);
        var origin = Vector2.Zero;
        // Removed so that it does not also become an attribute of the map's component. It is in
        // map pixels, like the positions it is subtracted from.
        if (properties.Remove("origin", out var text)) origin = (Vector2)ValueReader.Read(typeof(Vector2), text)!;
        // The map's class is always written as a component of the root. Without a class the
        // remaining map properties are not used.
        if ((string?)map.Attribute("class") is { Length: > 0 } component)
            root.Add(At(map, new XElement(component, properties.Select(pair => new XAttribute(pair.Key, pair.Value)))));

        foreach (var layer in map.Elements()) AddLayer(root, layer, origin);
        return new Template(address, file, root);
    }

    /// <summary>The line of the map file that an element was made from; 0 for elements of ordinary templates.</summary>
    public static int LineOf(XObject part)
    {
        // An attribute starts at its element. Components made by Finish carry no line themselves,
        // so the search climbs to the object around them.
        for (var at = part as XElement ?? part.Parent; at != null; at = at.Parent)
            if (at.Annotation<SourceLine>() is { } line) return line.Number;
        return 0;
    }

    /// <summary>
    /// Skips whatever is not a group or object layer, including tile layers and the "properties"
    /// element met among a group's children.
    /// </summary>
    static void AddLayer(XElement parent, XElement layer, Vector2 origin)
    {
        if (layer.Name.LocalName is not ("group" or "objectgroup")) return;

        var made = At(layer, new XElement("Object", new XAttribute("name", (string?)layer.Attribute("name") ?? "Layer")));
        if ((string?)layer.Attribute("visible") == "0") made.Add(new XAttribute("shown", "false"));
        Finish(made, (string?)layer.Attribute("class"), Properties(layer));
        foreach (var child in layer.Elements())
            if (child.Name.LocalName == "object") made.Add(Object(child, origin));
            else AddLayer(made, child, origin);
        parent.Add(made);
    }

    static XElement Object(XElement source, Vector2 origin)
    {
        var place = new Vector2(Number(source, "x"), Number(source, "y"));
        var size = new Vector2(Number(source, "width"), Number(source, "height"));
        var properties = Properties(source);
        // Points have no size and get no attribute. A measured size replaces a property of the
        // same name.
        if (size != Vector2.Zero) properties["size"] = Text(size / UnitPixels);
        if ((source.Element("polygon") ?? source.Element("polyline")) is { } shape)
            properties["outline"] = string.Join("; ", ((string)shape.Attribute("points")!).Split(' ').Select(point => Text(Corner(shape, point))));

        // With origin 0,0, a rectangle at 112,56 measuring 56 by 112 has its middle at 140,112
        // pixels. That gives at="2.5,-2" and size="1,2".
        var middle = (place + size / 2 - origin) / UnitPixels;
        var name = (string?)source.Attribute("name") is { Length: > 0 } given ? given : (string?)source.Attribute("class") ?? "Object";
        var made = At(source, new XElement("Object", new XAttribute("name", name), new XAttribute("at", Text(new Vector2(middle.X, -middle.Y)))));
        if ((string?)source.Attribute("visible") == "0") made.Add(new XAttribute("shown", "false"));
        // Flipping the y axis also reverses the direction of turning, hence the minus.
        if (Number(source, "rotation") is var turn and not 0) made.Add(new XAttribute("rotation", (-turn).ToString(CultureInfo.InvariantCulture)));
        Finish(made, (string?)source.Attribute("class") ?? (string?)source.Attribute("type"), properties);
        return made;
    }

    /// <summary>Adds the class and the properties, either as a template with attributes or as a component.</summary>
    static void Finish(XElement made, string? kind, Dictionary<string, string> properties)
    {
        // These belong to the object itself, so they are taken out before the rest may go to a
        // component.
        foreach (var own in (ReadOnlySpan<string>)["layer", "tag", "scale", "mirrored"])
            if (properties.Remove(own, out var value)) made.Add(new XAttribute(own, value));

        var attributes = properties.Select(pair => new XAttribute(pair.Key, pair.Value));
        // A template wins over a component class of the same name. A name that is neither is also
        // written as a template, so that the builder reports it with its line.
        if (string.IsNullOrEmpty(kind)) made.Add(attributes);
        else if (Assets.Has(kind) || TypeNames.Find(kind) == null) made.Add(new XAttribute("template", kind), attributes);
        else made.Add(new XElement(kind, attributes));
    }

    /// <summary>
    /// Takes the text inside the element if there is no "value" attribute. Returns a new dictionary
    /// that callers may change; two properties of the same name throw.
    /// </summary>
    static Dictionary<string, string> Properties(XElement element) =>
        element.Element("properties")?.Elements("property").ToDictionary(
            property => (string)property.Attribute("name")!,
            property => (string?)property.Attribute("value") ?? property.Value) ?? [];

    /// <summary>
    /// The source must come from a document loaded with line info, or the number is 0.
    /// </summary>
    static XElement At(XElement source, XElement made)
    {
        made.AddAnnotation(new SourceLine(((IXmlLineInfo)source).LineNumber));
        return made;
    }

    /// <summary>
    /// A missing attribute counts as 0, but text that is no number stops the reading with its line.
    /// </summary>
    static float Number(XElement element, string name) =>
        (string?)element.Attribute(name) is not { } text ? 0
        : float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number
        : throw new XmlException($"{name}=\"{text}\" is no number.", null, ((IXmlLineInfo)element).LineNumber, 0);

    /// <summary>
    /// Turns "56,112" into 1,-2. Anything but two numbers throws.
    /// </summary>
    static Vector2 Corner(XElement shape, string text) =>
        text.Split(',') is [var right, var down]
        && float.TryParse(right, CultureInfo.InvariantCulture, out var x) && float.TryParse(down, CultureInfo.InvariantCulture, out var y)
            ? new Vector2(x, -y) / UnitPixels
            : throw new XmlException($"\"{text}\" is no corner of an outline.", null, ((IXmlLineInfo)shape).LineNumber, 0);

    /// <summary>
    /// Rounds to three decimals, so 100 pixels become 1.786. The invariant culture keeps a decimal
    /// comma from being mistaken for the separator.
    /// </summary>
    static string Text(Vector2 point) => string.Create(CultureInfo.InvariantCulture, $"{point.X:0.###},{point.Y:0.###}");
}
