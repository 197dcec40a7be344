using System.Collections.Concurrent;
using Engine.Objects;
using Engine.Time;

namespace Engine.Templates;

/// <summary>
/// Everything that is loaded by address: templates, scenes, data assets and maps. An address is the file's name;
/// folders and endings around it are ignored, so that texts composed at run time may carry them.
/// </summary>
public static class Assets
{
    static readonly Dictionary<string, string> files = [];
    static readonly ConcurrentDictionary<string, Template> templates = new();

    /// <summary>Learns all addresses below some folders, forgetting those of any other.</summary>
    public static void Open(params string[] folders)
    {
        files.Clear();
        templates.Clear();
        var found = folders.Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories));
        foreach (var file in found.Order(StringComparer.Ordinal))
            if (file.EndsWith(".xml") || file.EndsWith(".tmx"))
                if (!files.TryAdd(Key(file), file)) Log.Error($"{file}: {files[Key(file)]} has the same name; one of them is never loaded");
    }

    /// <summary>Reads changed files anew; copies made before stay as they are.</summary>
    public static void Reload() => templates.Clear();

    public static bool Has(string address) => files.ContainsKey(Key(address));

    /// <summary>All addresses in a folder of that name.</summary>
    public static IEnumerable<string> Labelled(string folder) =>
        files.Where(entry => Path.GetDirectoryName(entry.Value)!.Split('/', '\\').Contains(folder)).Select(entry => entry.Key);

    /// <summary>The template itself, at once. Throws for an unknown address and for a file that is no XML.</summary>
    public static Template Template(string address)
    {
        var key = Key(address);
        if (templates.TryGetValue(key, out var known)) return known;
        if (!files.TryGetValue(key, out var file)) throw new ArgumentException($"there is no template \"{address}\"");
        return templates[key] = Templates.Template.Read(key, file);
    }

    /// <summary>The same in the next frame at the earliest. An unknown address throws at once.</summary>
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

    /// <summary>A configuration asset, read anew for each call.</summary>
    public static T Data<T>(string address) where T : DataAsset =>
        new TemplateBuilder().BuildData(Template(address)) as T
        ?? throw new InvalidDataException($"template \"{address}\" is no {typeof(T).Name}");

    /// <summary>
    /// A component of a template's root as it is written there, without its object: for whoever wants to know something
    /// about copies before there are any. Null if there is none of that class.
    /// </summary>
    public static T? Sketch<T>(string address) where T : Component => new TemplateBuilder().Sketch<T>(Template(address));

    /// <summary>Makes a copy at once; its created and enabled hooks run inside the call. It is named like the template plus "(Clone)".</summary>
    public static GameObject Copy(Template template, GameObject? parent = null)
    {
        var copy = new TemplateBuilder().Build(template, parent, out var shown);
        copy.Name = template.Address + Copier.Suffix;
        copy.Shown = shown;
        return copy;
    }

    public static GameObject Copy(string address, GameObject? parent = null) => Copy(Template(address), parent);

    /// <summary>A copy that waits to be shown, whatever its template says.</summary>
    public static GameObject CopyHidden(Template template, GameObject? parent = null)
    {
        var copy = new TemplateBuilder().Build(template, parent, out _);
        copy.Name = template.Address + Copier.Suffix;
        return copy;
    }

    /// <summary>Builds a template without showing it and reports every mistake in it: for the check when content is packed.</summary>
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
