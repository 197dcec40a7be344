/*
 * Turns the command line into an exit code, by packing content or by writing the players' pages.
 * For packing, each step runs in turn with one shared Packing, which collects the mistakes, and
 * one SourceFiles, which tells whether a step's input has changed. A step with mistakes blocks
 * later steps that also read its folder, while the others still run, so one build reports as much
 * as it can. A lock in the output folder is held for the whole run.
 */
using System.Diagnostics;
using System.Reflection;
using System.Xml;
using ContentBuilder.Art;
using ContentBuilder.Skeletons;
using ContentBuilder.Tables;
using Game.Core;
using Game.Shell.Kit;

namespace ContentBuilder;

/// <summary>Checks the content/ folder and packs it for the game.</summary>
static class Program
{
    /// <summary>
    /// The order matters: a step is held back only by mistakes of steps before it, so it must come
    /// after those whose folders it also reads.
    /// </summary>
    static readonly IContentStep[] Steps =
    [
        new ArtStep(),
        new SkeletonStep(),
        new SoundStep(),
        new CopyStep("maps", ".tmx", ".tsx"),
        new TemplateStep(),
        new CopyStep("settings", ".json"),
        new TablesStep(),
    ];

    static int Main(string[] arguments)
    {
        switch (arguments)
        {
            case [var source, var output]: return Pack(source, output);
            case ["players", var source, var art, var folder]:
                var untranslated = TextChecks.Untranslated(source).ToList();
                if (untranslated.Count == 0) PlayersPages.Write(art, folder);
                return Report(untranslated);
            default:
                Console.Error.WriteLine("usage: ContentBuilder SOURCE OUTPUT, or: ContentBuilder players SOURCE ART FOLDER");
                return 2;
        }
    }

    /// <summary>Packs the content and prints steps and mistakes. Returns the exit code.</summary>
    static int Pack(string source, string output)
    {
        var watch = Stopwatch.StartNew();
        // Full paths are needed because Packing.Problem takes the parent folder of the source: for
        // a bare "content" that would be empty, which Path.GetRelativePath rejects.
        return Report(Pack(Path.GetFullPath(source), Path.GetFullPath(output), Steps,
            step => Console.WriteLine($"packed {step.Folder} ({watch.ElapsedMilliseconds} ms)")));
    }

    /// <summary>Prints the mistakes. Returns the exit code: 1 if there are any.</summary>
    static int Report(IReadOnlyList<string> problems)
    {
        foreach (var problem in problems) Console.Error.WriteLine(problem);
        return problems.Count == 0 ? 0 : 1;
    }

    /// <summary>Runs all steps whose files have changed, and returns the mistakes they found. Parallel builds wait for each other.</summary>
    internal static IReadOnlyList<string> Pack(string source, string output, IReadOnlyList<IContentStep> steps, Action<IContentStep>? done = null)
    {
        Palette.SetUp();
        Layers.SetUp();
        Directory.CreateDirectory(output);
        using var turn = WaitForLock(Path.Combine(output, ".lock"));
        var files = new SourceFiles(source, Path.Combine(output, ".packed"));
        var packing = new Packing(source, output, files);
        var faulty = new HashSet<string>();
        foreach (var step in steps)
        {
            if (step.AlsoReads.Any(faulty.Contains)) continue;   // it would report the same mistakes for its own files

            // A module version id changes when an assembly is built from changed code, so the step
            // then runs again even if its content is the same.
            var code = string.Join(' ', step.Code.Select(name => Assembly.Load(name).ManifestModule.ModuleVersionId));
            if (files.IsPacked(step.Folder, step.AlsoReads.Prepend(step.Folder), code + step.AlsoDependsOn(packing), out var state)) continue;

            var problems = packing.Problems.Count;
            try { step.Run(packing); }
            // caused by a mistake that was already reported
            catch (Exception error) when (packing.Problems.Count > 0 && error is not OutOfMemoryException) { }
            catch (Exception error) when (error.GetBaseException() is XmlException { SourceUri: { Length: > 0 } file } fault)
            {
                packing.Problem(new Uri(file).LocalPath, fault.LineNumber, fault.Message);
            }
            catch (Exception error) when (error is not OutOfMemoryException)
            {
                packing.Problem(Path.Combine(source, step.Folder), 1, $"unexpected error: {error}");
            }
            if (packing.Problems.Count > problems) faulty.Add(step.Folder);
            // A faulty step stores null in place of the state from IsPacked, so this input is not
            // recorded as packed.
            files.SetPacked(step.Folder, faulty.Contains(step.Folder) ? null : state);
            done?.Invoke(step);
        }
        files.Save();
        return packing.Problems;
    }

    /// <summary>
    /// The open handle is the lock, not the file's existence, so a file left by a stopped build
    /// blocks nobody. While another process holds it, opening fails and is tried again every 50 ms,
    /// without limit. If the file does not exist after a failure, waiting cannot help and the
    /// exception goes to the caller.
    /// </summary>
    static FileStream WaitForLock(string path)
    {
        while (true)
        {
            try { return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (File.Exists(path)) { Thread.Sleep(50); }
        }
    }
}
