using Engine.Drawing;

namespace ContentBuilder.Art;

/// <summary>
/// The position of a rectangle of a drawing on a page, in pixels. X and Y are its position in the drawing. Its width is 0 if the
/// drawing is empty.
/// </summary>
readonly record struct Placed(int Page, int PageX, int PageY, int X, int Y, int Width, int Height);

/// <summary>A group of drawings, and the pages it was packed on.</summary>
sealed class PackedGroup(string content)
{
    /// <summary>A hash that changes with any drawing of the group.</summary>
    public string Content { get; } = content;
    public List<SpriteIndex.Page> Pages { get; } = [];

    /// <summary>The rectangles of each drawing, by the drawing's key.</summary>
    public Dictionary<string, List<Placed>> Drawings { get; } = [];
}

/// <summary>Stores all groups for the next run, so that only changed drawings are rendered again.</summary>
static class PackedPages
{
    public const string FileName = ".pages";

    /// <summary>Raise the first number after a change of the format of this file or of pages. Everything is then rendered again.</summary>
    public static readonly string Version = $"pages 3 {SpriteIndex.Version}";

    /// <summary>Returns nothing if the file is missing or has an old format.</summary>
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
