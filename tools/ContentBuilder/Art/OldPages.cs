using System.Collections.Concurrent;
using Engine.Drawing;

namespace ContentBuilder.Art;

/// <summary>Takes unchanged drawings from the pages of the last run, so that only changed ones have to be rendered.</summary>
sealed class OldPages
{
    readonly string folder;
    readonly Dictionary<string, (PackedGroup Group, List<Placed> Places)> drawings = [];   // by the drawing's key
    readonly ConcurrentDictionary<string, Lazy<Pixels>> pages = new();   // by file name, read when first needed

    public OldPages(string folder, IEnumerable<PackedGroup> groups)
    {
        this.folder = folder;
        foreach (var group in groups.Where(IsComplete))
            foreach (var (key, places) in group.Drawings) drawings.TryAdd(key, (group, places));
    }

    /// <summary>Whether the files of all its pages still exist.</summary>
    public bool IsComplete(PackedGroup group) => group.Pages.TrueForAll(page => File.Exists(Path.Combine(folder, page.File)));

    /// <summary>The drawing's pixels from the last run; null if it has to be rendered.</summary>
    public List<Raster>? Find(Drawing drawing) =>
        drawing.Cut != Cut.Tile && drawings.TryGetValue(drawing.Key, out var known)
            ? [.. known.Places.Where(place => place.Width > 0).Select(place => CutOut(known.Group.Pages[place.Page], place))]
            : null;

    Raster CutOut(SpriteIndex.Page page, Placed at)
    {
        var pixels = pages.GetOrAdd(page.File, _ => new Lazy<Pixels>(() => PageFile.Read(Path.Combine(folder, page.File), page.Width, page.Height))).Value.Span;
        var raster = new Raster(at.X, at.Y, at.Width, at.Height, new byte[(at.Width + 2 * Raster.Gutter) * (at.Height + 2 * Raster.Gutter) * 4]);
        for (var y = 0; y < raster.FullHeight; y++)
            pixels.Slice(((at.PageY - Raster.Gutter + y) * page.Width + at.PageX - Raster.Gutter) * 4, raster.FullWidth * 4)
                .CopyTo(raster.Pixels.AsSpan(y * raster.FullWidth * 4));
        return raster;
    }
}
