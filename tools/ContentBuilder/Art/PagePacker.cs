using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Engine.Drawing;

namespace ContentBuilder.Art;

/// <summary>Renders the drawings of a group and packs them on pages.</summary>
sealed class PagePacker(string folder, string group, OldPages before, ProgressLine progress, Packing packing)
{
    const int LargestPage = 2048;   // pixels

    /// <summary>Raise it after a change of the layout: all pages are then packed again, without rendering.</summary>
    const int LayoutVersion = 1;

    /// <summary>One of the rectangles of pixels of a drawing.</summary>
    readonly record struct Part(Drawing Drawing, Raster Raster);

    /// <summary>A hash that changes whenever the group must be packed again.</summary>
    public static string ContentOf(IEnumerable<Drawing> drawings)
    {
        var content = string.Join(' ', drawings.Select(drawing => drawing.Key).Prepend($"{PackedPages.Version} {LayoutVersion}"));
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(content)), 0, 8);
    }

    /// <summary>Renders the drawings and writes their pages. Reports mistakes.</summary>
    public PackedGroup Pack(List<Drawing> drawings)
    {
        var packed = new PackedGroup(ContentOf(drawings));
        var different = drawings.DistinctBy(drawing => drawing.Key).ToList();
        var rasters = new ConcurrentDictionary<string, List<Raster>>();
        Parallel.ForEach(Partitioner.Create(different, EnumerablePartitionerOptions.NoBuffering), drawing => rasters[drawing.Key] = Rendered(drawing));
        foreach (var drawing in different) packed.Drawings[drawing.Key] = rasters[drawing.Key].Count == 0 ? [default] : [];

        if (different is [{ Cut: Cut.Tile } tile]) PackTile(tile, rasters[tile.Key], packed);
        else if (different.Find(drawing => drawing.Cut == Cut.Tile) is { } crowded)
            packing.Problem(crowded.File, 1, $"a tile needs a page of its own, not \"{group}\"");
        else PackTogether(different, rasters, packed);
        return packed;
    }

    /// <summary>A repeating texture can only hold a single drawing, without a gutter.</summary>
    void PackTile(Drawing tile, List<Raster> rasters, PackedGroup packed)
    {
        if (rasters is not [var raster]) return;
        packed.Drawings[tile.Key] = [new Placed(0, 0, 0, 0, 0, raster.Width, raster.Height)];
        var pixels = new byte[raster.Width * raster.Height * 4];
        for (var y = 0; y < raster.Height; y++)
            raster.Pixels.AsSpan(((y + Raster.Gutter) * raster.FullWidth + Raster.Gutter) * 4, raster.Width * 4).CopyTo(pixels.AsSpan(y * raster.Width * 4));
        AddPage(packed, raster.Width, raster.Height, pixels, repeats: true, opaque: false);
    }

    /// <summary>Packs all drawings on as few pages as possible. Reports one that is too high.</summary>
    void PackTogether(List<Drawing> drawings, ConcurrentDictionary<string, List<Raster>> rasters, PackedGroup packed)
    {
        var files = drawings.GroupBy(drawing => drawing.File)
            .Select(file => file.SelectMany(drawing => rasters[drawing.Key].Select(raster => new Part(drawing, raster))).ToList())
            .Where(parts => parts.Count > 0).OrderByDescending(parts => parts.Sum(part => (long)part.Raster.FullWidth * part.Raster.FullHeight)).ToList();
        var parts = files.SelectMany(parts => parts).ToList();
        if (parts.Find(part => part.Raster.FullHeight > LargestPage) is { Drawing: not null } high)
        {
            packing.Problem(high.Drawing.File, 1, $"{high.Raster.FullHeight} pixels are too high for a page; pack it at a smaller scale");
            return;
        }
        if (parts.Count == 0) return;

        var (layout, places) = SmallestLayout(files, parts.Max(part => part.Raster.FullWidth));
        foreach (var ((drawing, raster), at) in parts.Zip(places))
            packed.Drawings[drawing.Key].Add(new Placed(at.Page, at.X + Raster.Gutter, at.Y + Raster.Gutter, raster.X, raster.Y, raster.Width, raster.Height));

        var opaque = drawings.TrueForAll(drawing => drawing.Cut == Cut.Sky);
        foreach (var page in parts.Zip(places).GroupBy(part => part.Second.Page).OrderBy(page => page.Key))
        {
            var (width, height) = (layout.Width, layout.HeightOf(page.Key));
            var pixels = new byte[width * height * 4];
            foreach (var ((_, raster), at) in page)
                for (var y = 0; y < raster.FullHeight; y++)
                    raster.Pixels.AsSpan(y * raster.FullWidth * 4, raster.FullWidth * 4).CopyTo(pixels.AsSpan(((at.Y + y) * width + at.X) * 4));
            AddPage(packed, width, height, pixels, repeats: false, opaque);
        }
    }

    /// <summary>Tries several page widths and returns the layout with the fewest pages, then the smallest area, to save graphics memory.</summary>
    static (PageLayout Layout, List<PageLayout.Place> Places) SmallestLayout(List<List<Part>> files, int widest)
    {
        var least = PageLayout.RoundUp(widest);
        return Enumerable.Range(1, 16).Select(step => Math.Max(least, step * LargestPage / 16)).Distinct().Select(width =>
        {
            var layout = new PageLayout(width, LargestPage);
            return (layout, files.SelectMany(file => layout.AddTogether(file.ConvertAll(part => (part.Raster.FullWidth, part.Raster.FullHeight)))).ToList());
        }).MinBy(tried => (tried.layout.Pages, tried.layout.Area));
    }

    /// <summary>
    /// Writes a page to a file and adds it to the group. The file name contains a hash of the content, so a running game never
    /// loads changed pixels under a known name.
    /// </summary>
    void AddPage(PackedGroup packed, int width, int height, byte[] pixels, bool repeats, bool opaque)
    {
        var file = $"{group}-{packed.Pages.Count + 1}.{packed.Content}.page";
        PageFile.Write(Path.Combine(folder, file), pixels);
        packed.Pages.Add(new SpriteIndex.Page(file, width, height, repeats, opaque));
    }

    /// <summary>Takes an unchanged drawing from the last run's pages and renders others. Reports those that cannot be rendered.</summary>
    List<Raster> Rendered(Drawing drawing)
    {
        try { return before.Find(drawing) ?? Raster.Render(drawing); }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            packing.Problem(drawing.File, 1, error.Message);
            return [];
        }
        finally { progress.Add(drawing.Effort); }
    }
}
