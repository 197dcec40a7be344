using System.Collections.Concurrent;
using System.Xml.Linq;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;

namespace Engine.Templates;

/// <summary>
/// Loads templates, scenes, data assets and maps by address: the file's name. Folders and endings in an address are
/// ignored, because addresses composed at run time may contain them.
/// </summary>
public static class Assets
{
    static readonly Dictionary<string, string> files = [];
    static readonly ConcurrentDictionary<string, Template> templates = new();

    /// <summary>Registers all files below the given folders, replacing those registered before.</summary>
    public static void Open(params string[] folders)
    {
        files.Clear();
        templates.Clear();
        var found = folders.Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories));
        foreach (var file in found.Order(StringComparer.Ordinal))
            if (file.EndsWith(".xml") || file.EndsWith(".tmx"))
                if (!files.TryAdd(Key(file), file)) Log.Error($"{file}: {files[Key(file)]} has the same name; one of them is never loaded");
    }

    /// <summary>Makes templates be read from their files again. Existing copies stay as they are.</summary>
    public static void Reload() => templates.Clear();

    public static bool Has(string address) => files.ContainsKey(Key(address));

    /// <summary>All addresses of files below a folder of that name.</summary>
    public static IEnumerable<string> InFolder(string folder) =>
        files.Where(entry => Path.GetDirectoryName(entry.Value)!.Split('/', '\\').Contains(folder)).Select(entry => entry.Key);

    /// <summary>Returns a template, reading its file if necessary. Throws if the address is unknown or the file is not valid XML.</summary>
    public static Template Template(string address)
    {
        var key = Key(address);
        if (templates.TryGetValue(key, out var known)) return known;
        if (!files.TryGetValue(key, out var file)) throw new ArgumentException($"there is no template \"{address}\"");
        return templates[key] = Templates.Template.Read(key, file);
    }

    /// <summary>Returns a template in the next frame. An unknown address throws immediately.</summary>
    public static Task<Template> Load(string address)
    {
        if (!Has(address)) throw new ArgumentException($"there is no template \"{address}\"");
        return Read(address);
    }

    static async Task<Template> Read(string address)
    {
        await Tasks.NextFrame();
        return Template(address);
    }

    /// <summary>Reads a template, and starts reading the drawings that it names on other threads, shortly before a copy is made.</summary>
    public static void ReadAhead(string address)
    {
        foreach (var attribute in Template(address).Root.DescendantsAndSelf().Attributes())
            if (SpriteLibrary.Has(attribute.Value)) SpriteLibrary.Get(attribute.Value).Texture.ReadAhead();
    }

    /// <summary>Builds a new instance of a data asset on each call.</summary>
    public static T Data<T>(string address) where T : DataAsset =>
        new TemplateBuilder().BuildData(Template(address)) as T
        ?? throw new InvalidDataException($"template \"{address}\" is no {typeof(T).Name}");

    /// <summary>
    /// Returns a component of a template's root with the values written there, but without an object: to look up a
    /// value before there is a copy. Null if the root has no such component.
    /// </summary>
    public static T? Sketch<T>(string address) where T : Component => new TemplateBuilder().Sketch<T>(Template(address));

    /// <summary>Makes a copy, named like the template plus "(Clone)". Its created and enabled hooks run inside the call.</summary>
    public static GameObject Copy(Template template, GameObject? parent = null)
    {
        var copy = new TemplateBuilder().Build(template, parent, out var shown);
        copy.Name = template.Address + Copier.Suffix;
        copy.Shown = shown;
        return copy;
    }

    public static GameObject Copy(string address, GameObject? parent = null) => Copy(Template(address), parent);

    /// <summary>Makes a copy that stays hidden until it is shown, whatever its template says.</summary>
    public static GameObject CopyHidden(Template template, GameObject? parent = null)
    {
        var copy = new TemplateBuilder().Build(template, parent, out _);
        copy.Name = template.Address + Copier.Suffix;
        return copy;
    }

    /// <summary>Builds a template without showing it and reports every mistake in it. Used when content is packed.</summary>
    public static void Check(string address, Action<Place, string> problem)
    {
        var template = Template(address);
        var builder = new TemplateBuilder { Problem = problem };
        ValueReader.IsChecking = true;
        try
        {
            var root = template.Root.Name.LocalName;
            if (TypeNames.Find(root) is { } type && type.IsSubclassOf(typeof(DataAsset))) builder.BuildData(template);
            else if (root != "Scene") builder.Build(template, null, out _).End();
            else
                foreach (var part in template.Root.Elements()) builder.BuildPart(template, part, out _).End();
        }
        finally { ValueReader.IsChecking = false; }
    }

    static string Key(string address)
    {
        var name = address.AsSpan()[(address.AsSpan().LastIndexOfAny('/', '\\') + 1)..];
        foreach (var ending in (ReadOnlySpan<string>)[".xml", ".tmx", ".prefab", ".asset"])
            if (name.EndsWith(ending)) name = name[..^ending.Length];
        return name.ToString();
    }
}
