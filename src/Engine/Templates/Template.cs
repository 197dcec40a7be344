using System.Xml;
using System.Xml.Linq;

namespace Engine.Templates;

/// <summary>A line in a content file, for reporting mistakes.</summary>
public readonly record struct Place(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}

/// <summary>
/// An object with everything below it, written as XML, from which copies are made. &lt;Object name="Lid" at="0,1"&gt;
/// contains components, as elements named after their class with members as attributes, and child objects. An element
/// named after another template inserts a copy of it.
/// </summary>
public sealed class Template
{
    internal Template(string address, string file, XElement root) => (Address, File, Root) = (address, file, root);

    public string Address { get; }
    public string File { get; }
    internal XElement Root { get; }

    internal Place PlaceOf(XObject part) =>
        new(File, ((IXmlLineInfo)part).LineNumber is var line and > 0 ? line : TiledMap.LineOf(part));

    /// <summary>Reads a template or map. Throws an <see cref="XmlException"/> with the line if the file is not valid XML.</summary>
    internal static Template Read(string address, string file) =>
        file.EndsWith(".tmx") ? TiledMap.Read(address, file) : new(address, file, XDocument.Load(file, LoadOptions.SetLineInfo).Root!);

    public override string ToString() => Address;
}
