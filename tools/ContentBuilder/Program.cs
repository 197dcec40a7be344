using System.Diagnostics;
using System.Reflection;
using ContentBuilder.Art;
using ContentBuilder.Skeletons;

namespace ContentBuilder;

/// <summary>Checks content/ and packs it for the game: ContentBuilder SOURCE OUTPUT.</summary>
static class Program
{
    static readonly IContentStep[] Steps =
    [
        new ArtStep(),
        new SkeletonStep(),
        new CopyStep("sounds", ".ogg", ".wav", ".csv"),
        new CopyStep("maps", ".tmx", ".tsx"),
        new CopyStep("templates", ".xml"),
    ];

    static int Main(string[] arguments)
    {
        if (arguments.Length != 2)
        {
            Console.Error.WriteLine("usage: ContentBuilder SOURCE OUTPUT");
            return 2;
        }
        return Pack(Path.GetFullPath(arguments[0]), Path.GetFullPath(arguments[1]), Steps);
    }

    /// <summary>Runs all steps whose files have changed. Several builds at once wait for each other.</summary>
    internal static int Pack(string source, string output, IReadOnlyList<IContentStep> steps)
    {
        var watch = Stopwatch.StartNew();
        Directory.CreateDirectory(output);
        using var turn = WaitForTurn(Path.Combine(output, ".lock"));
        var files = new SourceFiles(source, Path.Combine(output, ".packed"));
        var packing = new Packing(source, output, files);
        var builder = string.Join(' ', new[] { "ContentBuilder", "Engine", "Game" }.Select(name => Assembly.Load(name).ManifestModule.ModuleVersionId));

        foreach (var step in steps)
        {
            if (files.IsPacked(step.Folder, step.AlsoReads.Prepend(step.Folder), builder, out var state)) continue;

            var problems = packing.Problems.Count;
            step.Run(packing);
            files.Packed(step.Folder, packing.Problems.Count == problems ? state : null);
            Console.WriteLine($"packed {step.Folder} ({watch.ElapsedMilliseconds} ms)");
        }
        files.Save();

        foreach (var problem in packing.Problems) Console.Error.WriteLine(problem);
        return packing.Problems.Count == 0 ? 0 : 1;
    }

    static FileStream WaitForTurn(string path)
    {
        while (true)
        {
            try { return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (File.Exists(path)) { Thread.Sleep(50); }
        }
    }
}
