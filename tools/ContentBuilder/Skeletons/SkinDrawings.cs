using System.Collections.Concurrent;
using System.IO.Enumeration;
using ContentBuilder.Art;
using Engine.Skeletons;

namespace ContentBuilder.Skeletons;

/// <summary>Finds drawings below content/art, and which of a figure's sheets they contain.</summary>
sealed class SkinDrawings(string art)
{
    readonly ConcurrentDictionary<string, JointedDrawing?> drawings = new();

    /// <summary>Null if there is no such drawing.</summary>
    public JointedDrawing? Find(string name) => drawings.GetOrAdd(name, name =>
    {
        var file = Path.Combine(art, name + ".svg");
        return File.Exists(file) ? JointedDrawing.Read(file) : null;
    });

    /// <summary>The names of all drawings that match a pattern with a *, such as "skins/outfits/*/zeduz".</summary>
    public IEnumerable<string> Matching(string pattern)
    {
        var folder = Path.Combine(art, pattern[..pattern.IndexOf('*')]);
        if (!Directory.Exists(folder)) return [];
        return Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(art, file)[..^4].Replace('\\', '/'))
            .Where(name => FileSystemName.MatchesSimpleExpression(pattern, name, ignoreCase: false))
            .Order(StringComparer.Ordinal);
    }

    /// <summary>A set with the sprites that a drawing has for these sheets. Sheets that it lacks stay empty.</summary>
    public SpriteSet MakeSkin(string name, string drawing, IEnumerable<string> sheets)
    {
        var pieces = Find(drawing)!;
        return new SpriteSet(name, [.. sheets.Select(sheet => pieces.Find(sheet) is { PaintOrder: >= 0 } ? $"{drawing}#{sheet}" : null)]);
    }
}
