/*
 * Packs the drawings of the art folder on pages and repacks only what has changed. Run reads the
 * drawings, groups them by page, and compares each group with the record of the last run;
 * unchanged groups are taken over, the others are packed in parallel. From the finished groups
 * BuildIndex makes the sprite index, to which effects and props are added. The index is written
 * first, then the record, and old pages are deleted last. New problems while reading or packing
 * end the run before any of that.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Engine.Drawing;
using SkiaSharp;

namespace ContentBuilder.Art;

/// <summary>Packs all drawings of content/art on pages, and writes the index for <see cref="SpriteLibrary"/>.</summary>
sealed class ArtStep : IContentStep
{
    public string Folder => "art";
    public IEnumerable<string> Code => ["ContentBuilder"];

    public void Run(Packing packing)
    {
        var source = Path.Combine(packing.Source, Folder);
        var output = Path.Combine(packing.Output, Folder);
        Directory.CreateDirectory(output);
        // Problems may already hold entries, so only a rise above this count stops the step.
        var problems = packing.Problems.Count;

        var drawings = ReadDrawings(packing, source);
        if (packing.Problems.Count > problems) return;

        var memory = Path.Combine(output, PackedPages.FileName);
        var before = PackedPages.Read(memory);
        var oldPages = new OldPages(output, before.Values);
        var groups = new ConcurrentDictionary<string, PackedGroup>();
        var changed = new List<(string Page, List<Drawing> Drawings)>();
        foreach (var group in drawings.GroupBy(drawing => drawing.Page))
        {
            var members = group.ToList();
            // Equal content is not enough: the pages of the last run must also still be there, or
            // the group is packed again.
            if (before.GetValueOrDefault(group.Key) is { } known && known.Content == PagePacker.ContentOf(members) && oldPages.IsComplete(known))
                groups[group.Key] = known;
            else changed.Add((group.Key, members));
        }

        SKGraphics.Init();   // without this, it does not use the processor's newer instructions and is half as fast
        using (var progress = new ProgressLine("Drawing pictures", changed.Sum(group => group.Drawings.Sum(drawing => drawing.Effort))))
        {
            // The largest first, so that all cores are busy until the end. Only one group per core, because each needs much memory.
            var order = changed.OrderByDescending(group => group.Drawings.Max(drawing => drawing.Effort));
            var limit = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
            // Without buffering, the groups are handed out one by one, so the order by size holds.
            // Several threads store results at once, hence the concurrent dictionary.
            Parallel.ForEach(Partitioner.Create(order, EnumerablePartitionerOptions.NoBuffering), limit,
                group => groups[group.Page] = new PagePacker(output, group.Page, oldPages, progress, packing).Pack(group.Drawings));
        }
        // Leaving here keeps the previous index and record, so the next run compares with the last
        // successful one.
        if (packing.Problems.Count > problems) return;

        // The threads finish in any order; sorting gives the same page numbers for the same
        // groups.
        var sorted = groups.OrderBy(group => group.Key, StringComparer.Ordinal).ToList();
        var index = BuildIndex(drawings, sorted, EdgeRule.Read(Path.Combine(source, "edges.csv"), drawings, packing));
        EffectClips.AddTo(index, Path.Combine(source, "skins/effects.csv"), packing);
        PropTree.AddTo(index, drawings, packing);
        // Written under another name and then moved, so that a half-written index never stands
        // under the final name.
        index.Write(Path.Combine(output, SpriteIndex.FileName + ".new"));
        File.Move(Path.Combine(output, SpriteIndex.FileName + ".new"), Path.Combine(output, SpriteIndex.FileName), overwrite: true);
        // Only after the index: if the run breaks off before this, the old record makes the
        // changed groups be packed again.
        PackedPages.Write(memory, sorted);
        RemoveOldPages(output, before.Values.Concat(groups.Values));
    }

    List<Drawing> ReadDrawings(Packing packing, string source)
    {
        var problems = packing.Problems.Count;
        var rules = PackingRule.Read(Path.Combine(source, "packing.csv"), packing);
        if (packing.Problems.Count > problems) return [];   // or each drawing would be reported, too

        var files = packing.Files(Folder).Where(file => Path.GetExtension(file) is ".svg" or ".png").ToList();
        // One slot per file, so the threads need no lock and the drawings keep the order of the
        // files.
        var drawings = new List<Drawing>[files.Count];
        Parallel.For(0, files.Count, i =>
        {
            // The path below the source folder without extension, with "/" on every system:
            // skins\effects\fire\01.svg becomes "skins/effects/fire/01".
            var name = Path.ChangeExtension(Path.GetRelativePath(source, files[i]), null).Replace('\\', '/');
            drawings[i] = [];
            if (rules.Find(rule => rule.Fits(name)) is { } rule) drawings[i] = DrawingFile.Read(files[i], name, rule, packing);
            else packing.Problem(files[i], 1, "no row of packing.csv matches this drawing");
        });
        return [.. drawings.SelectMany(some => some)];
    }

    static SpriteIndex BuildIndex(List<Drawing> drawings, List<KeyValuePair<string, PackedGroup>> groups, List<EdgeRule> edges)
    {
        var index = new SpriteIndex();
        var firstPage = new Dictionary<string, int>();
        // A single drawing with one of these cuts is enough to keep its whole group of pages from
        // shrinking.
        var scenery = drawings.Where(drawing => drawing.Cut is Cut.Layer or Cut.Sky or Cut.Strip or Cut.Tile).Select(drawing => drawing.Page).ToHashSet();
        foreach (var (name, group) in groups)
        {
            // Places count pages within their group, the index counts through all: after a group
            // of 2 pages the next starts at 2, so its page 1 becomes 3.
            firstPage[name] = index.Pages.Count;
            index.Pages.AddRange(group.Pages.Select(page => page with { Shrinks = !scenery.Contains(name) }));
        }

        var groupOf = groups.ToDictionary(group => group.Key, group => group.Value);
        foreach (var drawing in drawings)
        {
            // Drawings with the same key share their places. Places without width are dropped, and
            // pixels become drawing units: 300 pixels at scale 2 are 150 units.
            var parts = groupOf[drawing.Page].Drawings[drawing.Key].Where(place => place.Width > 0).Select(place => new SpriteIndex.Part(
                firstPage[drawing.Page] + place.Page, place.PageX, place.PageY, place.Width, place.Height,
                new Vector2(place.X, place.Y) / drawing.Scale, new Vector2(place.Width, place.Height) / drawing.Scale)).ToArray();
            var edge = edges.Find(rule => rule.Fits(drawing.Name));
            var (size, pivot) = (drawing.Size, drawing.Pivot);
            // The pivot moves along with the corner: with the joint at 1000,1000 and a visible
            // part from 940,900, it becomes 60,100. Without exactly one part, both are zero.
            if (drawing.Cut == Cut.Pieces)
            {
                // The size of a piece is that of its visible part.
                (size, pivot) = parts is [var seen] ? (seen.Size, pivot - seen.Offset) : (Vector2.Zero, Vector2.Zero);
                parts = Array.ConvertAll(parts, part => part with { Offset = Vector2.Zero });
            }
            index.Sprites.Add(new SpriteIndex.Entry(drawing.Name, size, pivot, edge?.Slice ?? default, edge?.Room ?? default, parts));
        }
        return index;
    }

    /// <summary>Deletes unused pages, but keeps those of the last run, since a running game may still load them.</summary>
    static void RemoveOldPages(string output, IEnumerable<PackedGroup> inUse)
    {
        // Compared by file name alone, as the pages lie directly in the output folder.
        var keep = inUse.SelectMany(group => group.Pages).Select(page => page.File).ToHashSet();
        foreach (var file in Directory.EnumerateFiles(output, "*.page"))
            if (!keep.Contains(Path.GetFileName(file))) File.Delete(file);
    }
}
