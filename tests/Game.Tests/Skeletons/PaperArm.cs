/*
 * Writes a small set of art, figure and clip files into a temporary folder of its own and runs the
 * real packing step over them. Pack returns the problems, for tests that first damage a file with
 * Write; Open expects none and reads the packed result as a Skeleton. Packing happens anew on each
 * call, so a Write counts from the next Pack or Open on. Dispose deletes the whole folder.
 */
using ContentBuilder;
using ContentBuilder.Skeletons;
using Engine.Skeletons;

namespace Game.Tests.Skeletons;

/// <summary>A minimal figure: an arm with a blade that can be put away. Its files are packed like those of all other figures.</summary>
sealed class PaperArm : IDisposable
{
    /// <summary>
    /// Blade and hand lie inside the group of the upper arm, so they turn with it. That lets tests
    /// read the rotation keyed for "upper" from the hand.
    /// </summary>
    const string Drawing = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-50 -200 100 200">
        <g id="arm-root" data-pivot="0,0" transform="translate(0,0)">
        <g id="arm-upper" data-pivot="0,-100" transform="translate(0,-100)"><path d="M0 0H9V50Z"/>
        <g id="arm-blade" data-pivot="0,0" transform="translate(0,0)"><path d="M0 0H90V5Z"/></g>
        <g id="arm-point" data-point="hand" transform="translate(0,50)"/></g></g></svg>
        """;

    /// <summary>
    /// The stars are patterns: the folder outfits/0402 gives the skin "060402", and every sheet
    /// among the weapons can be attached.
    /// </summary>
    const string Figure = """
        drawing arm
        clips arm
        slot blade blade
        skin 06* outfits/*/arm
        attachments weapons/*
        """;

    const string Weapon = """
        <svg xmlns="http://www.w3.org/2000/svg"><g id="00000100-blade" data-pivot="0,0" transform="translate(7,7)"><path d="M0 0H90V5Z"/></g></svg>
        """;

    /// <summary>
    /// Tests rely on these numbers: "strike" turns evenly by 450 degrees in 0.5 seconds, so its hit
    /// at 0.1 falls on 90, and "away" and "raised" lie 20 degrees apart the short way but 340 the
    /// long way.
    /// </summary>
    const string Clips = """
        clip strike 0.5
          event 0 attack_tracking begin
          event 0.1 attack_tracking hit 3 0.5
          event 0.5 attack_tracking last
          key 0 line upper 0
          key 0.5 line upper 450
        clip swing 0.2 loop
          event 0.1 attack_tracking tick
        clip away 1
          show 0 blade=no
          key 0 upper -170
        clip raised 1
          key 0 upper 170
        """;

    readonly string folder = Directory.CreateTempSubdirectory("arm").FullName;

    public PaperArm()
    {
        Write("art/arm.svg", Drawing);
        Write("art/outfits/0402/arm.svg", Drawing);
        Write("art/weapons/00000100.svg", Weapon);
        Write("skeletons/figures/arm.txt", Figure);
        Write("skeletons/clips/arm.txt", Clips);
    }

    /// <summary>
    /// The path is relative to the content folder. Missing folders are created and an existing file
    /// is replaced, which is how tests bring in their mistakes.
    /// </summary>
    public void Write(string file, string text)
    {
        var path = Path.Combine(folder, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>Packs the files and returns the problems found.</summary>
    public IReadOnlyList<string> Pack()
    {
        var source = Path.Combine(folder, "content");
        // Sources lie in "content" and the result goes beside it, into the folder itself, where
        // Open looks for it.
        var packing = new Packing(source, folder, new SourceFiles(source, Path.Combine(folder, "record")));
        new SkeletonStep().Run(packing);
        return packing.Problems;
    }

    public Skeleton Open()
    {
        // Packs first, as there would be no file to read otherwise, and fails here with the list
        // of problems if a source is wrong.
        Assert.Empty(Pack());
        return new Skeleton(SkeletonFile.Read(File.OpenRead(Path.Combine(folder, "skeletons", "arm" + SkeletonLibrary.Extension))));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
