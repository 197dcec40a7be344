using System.Diagnostics;

namespace ContentBuilder;

/// <summary>Checks content/ and packs it for the game: ContentBuilder SOURCE OUTPUT.</summary>
static class Program
{
    static readonly IContentStep[] Steps = [];

    static int Main(string[] arguments)
    {
        if (arguments.Length != 2)
        {
            Console.Error.WriteLine("usage: ContentBuilder SOURCE OUTPUT");
            return 2;
        }

        var watch = Stopwatch.StartNew();
        var packing = new Packing(Path.GetFullPath(arguments[0]), Path.GetFullPath(arguments[1]));
        Directory.CreateDirectory(packing.Output);
        foreach (var step in Steps) step.Run(packing);

        foreach (var problem in packing.Problems) Console.Error.WriteLine(problem);
        Console.WriteLine($"content packed in {watch.ElapsedMilliseconds} ms, {packing.Problems.Count} problems");
        return packing.Problems.Count == 0 ? 0 : 1;
    }
}
