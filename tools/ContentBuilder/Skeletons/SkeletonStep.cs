/*
 * Turns the text files of clips and figures into one binary skeleton file per figure. Run reads
 * the clip sets and figures, packs the figures that have a drawing of their own, then builds
 * combined figures from those results and writes them all. Mistakes are collected in the shared
 * Packing, and a figure that cannot be packed or combined is left out. The check for unused clips
 * and unknown joints comes last, as it needs what packing recorded.
 */
using Engine.Skeletons;

namespace ContentBuilder.Skeletons;

/// <summary>Packs the figures of content/skeletons with the joints of their drawings and all their clips.</summary>
sealed class SkeletonStep : IContentStep
{
    public string Folder => "skeletons";
    public IEnumerable<string> AlsoReads => ["art/hunters", "art/cast", "art/skins"];

    public void Run(Packing packing)
    {
        var from = Path.Combine(packing.Source, Folder);
        var to = Path.Combine(packing.Output, Folder);
        // Starts from an empty folder, so that figures removed from the source leave no old output
        // behind.
        if (Directory.Exists(to)) Directory.Delete(to, recursive: true);
        Directory.CreateDirectory(to);

        var sets = Files(from, "clips").AsParallel().Select(file => (Name: Path.GetFileNameWithoutExtension(file), Set: ClipSet.Read(file, packing)))
            .ToDictionary(entry => entry.Name, entry => entry.Set);
        var skinDrawings = new SkinDrawings(Path.Combine(packing.Source, "art"));
        // The list keeps the files from being read again, and their mistakes reported again, at
        // each later pass over the figures.
        var figures = Files(from, "figures").Select(file => FigureText.Read(file, packing)).ToList();
        var packers = figures.AsParallel().Select(figure => CreatePacker(figure, sets, skinDrawings, packing)).OfType<FigurePacker>().ToList();

        var packed = packers.AsParallel().Select(packer => packer.Pack()).ToDictionary(data => data.Name);
        // Runs one by one in the order of file names and adds each result to the packed figures. A
        // combined figure can therefore be a member of another only if its file name sorts
        // earlier.
        foreach (var text in figures.Where(figure => figure.Members.Count > 0))
            if (Combine(text, packed, packing) is { } combined) packed[text.Name] = combined;
        foreach (var data in packed.Values)
        {
            using var file = File.Create(Path.Combine(to, data.Name + SkeletonLibrary.Extension));
            SkeletonFile.Write(data, file);
        }
        // Must follow Pack, which fills UsedClips; before that, every clip would be reported as
        // unused.
        CheckJoints(sets.Values, packers, packing);
    }

    /// <summary>Null for a combined figure, and for one whose drawing is missing, which is reported.</summary>
    static FigurePacker? CreatePacker(FigureText figure, Dictionary<string, ClipSet> sets, SkinDrawings skinDrawings, Packing packing)
    {
        if (figure.Members.Count > 0) return null;
        if (figure.Drawing is not { } line) packing.Problem(figure.File, 1, "a figure needs a line \"drawing\"");
        else if (skinDrawings.Find(line.Words[1]) is not { Pieces.Count: > 0 } drawing)
            packing.Problem(line.File, line.Number, $"there is no drawing \"{line.Words[1]}\" made of pieces in content/art");
        else return new FigurePacker(figure, drawing, sets, skinDrawings, packing);
        return null;
    }

    /// <summary>Null if there are mistakes, which are reported.</summary>
    static SkeletonData? Combine(FigureText text, Dictionary<string, SkeletonData> packed, Packing packing)
    {
        var combined = new CombinedFigure(text.Name);
        // A higher count at the end means that a member was reported. This holds only while
        // nothing else reports at the same time, so this method must not run in parallel with
        // other steps.
        var before = packing.Problems.Count;
        foreach (var (line, name, clips) in text.Members)
        {
            // A member must name its clips, since they decide when it is shown; an empty list is a
            // mistake here, although it means all clips in a "clips" line.
            if (!packed.TryGetValue(name, out var member)) packing.Problem(line.File, line.Number, $"there is no figure \"{name}\"");
            else if (clips.Length == 0 || clips.Any(clip => !member.Clips.ContainsKey(clip)))
                packing.Problem(line.File, line.Number, $"name clips that \"{name}\" plays");
            else combined.Add(member, clips.Select(clip => member.Clips[clip]));
        }
        return packing.Problems.Count == before ? combined.Pack() : null;
    }

    static IEnumerable<string> Files(string folder, string subfolder) =>
        Directory.Exists(Path.Combine(folder, subfolder))
            ? Directory.EnumerateFiles(Path.Combine(folder, subfolder), "*.txt").Order(StringComparer.Ordinal) : [];

    /// <summary>Finds unused clips and unknown joints. Figures can share clips, so a joint is only unknown if none of them has it.</summary>
    static void CheckJoints(IEnumerable<ClipSet> sets, List<FigurePacker> packers, Packing packing)
    {
        // UsedClips lacks clips that a later one of the same name replaced, so a clip replaced in
        // every figure counts as unused. The lookup gives an empty sequence for such a clip.
        var players = packers.SelectMany(packer => packer.UsedClips.Select(clip => (clip, packer))).ToLookup(pair => pair.clip, pair => pair.packer);
        foreach (var clip in sets.SelectMany(set => set.Clips.Values).Distinct())
        {
            if (!players[clip].Any())
            {
                packing.Problem(clip.Line.File, clip.Line.Number, $"no figure plays clip \"{clip.Name}\"");
                continue;
            }
            foreach (var (joint, track) in clip.Tracks)
                if (!players[clip].Any(packer => packer.Joints.Uses(joint)))
                    packing.Problem(track.Line.File, track.Line.Number, $"no figure that plays \"{clip.Name}\" has a joint \"{joint}\"");
        }
    }
}
