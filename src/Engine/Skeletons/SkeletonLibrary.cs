using System.Numerics;

namespace Engine.Skeletons;

/// <summary>All packed figures by name. Each is read when it is first needed and then shared.</summary>
public static class SkeletonLibrary
{
    public const string Extension = ".figure";

    static readonly Dictionary<string, SkeletonData> figures = [];
    static string folder = "";

    /// <summary>Increases when figures were packed again; those on display are then reloaded.</summary>
    public static int Version { get; private set; }

    /// <summary>Opens the packed content's folder of figures.</summary>
    public static void Open(string skeletonFolder)
    {
        folder = skeletonFolder;
        Reload();
    }

    public static void Reload()
    {
        figures.Clear();
        Version++;
    }

    public static IEnumerable<string> Names =>
        !Directory.Exists(folder) ? []
        : Directory.EnumerateFiles(folder, "*" + Extension).Select(file => Path.GetFileNameWithoutExtension(file)!).Order(StringComparer.Ordinal);

    public static bool Has(string name) => figures.ContainsKey(name) || File.Exists(Path.Combine(folder, name + Extension));

    /// <summary>Returns a figure. An unknown or broken one is logged once and shows a single checked square.</summary>
    public static SkeletonData Get(string name)
    {
        if (figures.TryGetValue(name, out var known)) return known;
        return figures[name] = Read(name);
    }

    static SkeletonData Read(string name)
    {
        try
        {
            return SkeletonFile.Read(new MemoryStream(File.ReadAllBytes(Path.Combine(folder, name + Extension))));
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"no figure \"{name}\": {error.Message}");
            return Missing(name);
        }
    }

    static SkeletonData Missing(string name) => new()
    {
        Name = name,
        Bones = [new Bone("root", -1, Vector2.Zero, 0)],
        Sheets = [new Sheet("root", 0)],
        Markers = [],
        Slots = [],
        Skins = new() { [Skeleton.PlainSkin] = new SpriteSet(Skeleton.PlainSkin, [$"figure {name}"]) },
        TurnedBones = [],
        MovedBones = [],
        Clips = [],
    };
}
