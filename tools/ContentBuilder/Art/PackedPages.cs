using Engine.Drawing;

namespace ContentBuilder.Art;

/// <summary>Where a rectangle of a drawing lies on a page. Width 0: the drawing shows nothing.</summary>
readonly record struct Placed(int Page, int PageX, int PageY, int X, int Y, int Width, int Height);

/// <summary>The pages that one group of drawings was packed on.</summary>
sealed class PackedGroup(string content)
{
    /// <summary>Tells whether anything in the group has changed.</summary>
    public string Content { get; } = content;
    public List<SpriteIndex.Page> Pages { get; } = [];
    public Dictionary<string, List<Placed>> Drawings { get; } = [];
}

/// <summary>Remembers all groups from one run to the next, so that only what changed is rendered again.</summary>
static class PackedPages
{
    public const string FileName = ".pages";

    /// <summary>Raise the first number when this file or a page is written differently: then everything is rendered anew.</summary>
    public static readonly string Version = $"pages 3 {SpriteIndex.Version}";

    public static Dictionary<string, PackedGroup> Read(string file)
    {
        var groups = new Dictionary<string, PackedGroup>();
        if (!File.Exists(file) || File.ReadLines(file).FirstOrDefault() != Version) return groups;

        PackedGroup group = null!;
        foreach (var line in File.ReadLines(file).Skip(1))
        {
            var row = line.Split(' ');
            switch (row[0])
            {
                case "group":
                    groups[row[1]] = group = new PackedGroup(row[2]);
                    break;
                case "page":
                    group.Pages.Add(new SpriteIndex.Page(row[1], int.Parse(row[2]), int.Parse(row[3]), bool.Parse(row[4]), bool.Parse(row[5])));
                    break;
                default:
                    if (!group.Drawings.TryGetValue(row[0], out var places)) group.Drawings[row[0]] = places = [];
                    var n = Array.ConvertAll(row[1..], int.Parse);
                    places.Add(new Placed(n[0], n[1], n[2], n[3], n[4], n[5], n[6]));
                    break;
            }
        }
        return groups;
    }

    public static void Write(string file, IEnumerable<KeyValuePair<string, PackedGroup>> groups)
    {
        using var writer = new StreamWriter(file);
        writer.WriteLine(Version);
        foreach (var (name, group) in groups)
        {
            writer.WriteLine($"group {name} {group.Content}");
            foreach (var page in group.Pages) writer.WriteLine($"page {page.File} {page.Width} {page.Height} {page.Repeats} {page.Opaque}");
            foreach (var (key, places) in group.Drawings)
                foreach (var at in places) writer.WriteLine($"{key} {at.Page} {at.PageX} {at.PageY} {at.X} {at.Y} {at.Width} {at.Height}");
        }
    }
}
