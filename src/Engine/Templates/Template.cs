using System.Xml;
using System.Xml.Linq;

namespace Engine.Templates;

/// <summary>A place in a content file, so that a mistake can be answered with file and line.</summary>
public readonly record struct Place(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}

/// <summary>
/// An object with everything below it, written as XML: the recipe from which copies are made.
/// &lt;Object name="Lid" at="0,1"&gt; holds components as elements named like their class, with members as attributes,
/// and further objects. An element named like another template makes a copy of that one.
/// </summary>
public sealed class Template
{
    internal Template(string address, string file, XElement root) => (Address, File, Root) = (address, file, root);

    public string Address { get; }
    public string File { get; }
    internal XElement Root { get; }

    internal Place PlaceOf(XObject part) =>
        new(File, ((IXmlLineInfo)part).LineNumber is var line and > 0 ? line : TiledMap.LineOf(part));

    /// <summary>Throws an <see cref="XmlException"/> with the line when the file is no XML.</summary>
    internal static Template Read(string address, string file) =>
        file.EndsWith(".tmx") ? TiledMap.Read(address, file) : new(address, file, XDocument.Load(file, LoadOptions.SetLineInfo).Root!);

    public override string ToString() => Address;
}
