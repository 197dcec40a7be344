using System.Diagnostics;
using Engine.Storage;

namespace Bench;

/// <summary>How long the content build takes if nothing has changed, as in most builds.</summary>
sealed class Content : Measurement
{
    public override string Name => "content";

    public override IEnumerable<Result> Run()
    {
        // Both programs are in tools/NAME/bin/Release/net10.0.
        var builder = Path.Combine(AppContext.BaseDirectory.Replace("Bench", "ContentBuilder"), "ContentBuilder.dll");
        var content = ContentFolder.Path;
        var source = Path.GetFullPath(Path.Combine(content, "../../content"));

        var watch = Stopwatch.StartNew();
        using var packing = Process.Start(new ProcessStartInfo("dotnet", [builder, source, content]) { RedirectStandardOutput = true })!;
        packing.StandardOutput.ReadToEnd();
        packing.WaitForExit();
        return [new("content.repack_ms", watch.Elapsed.TotalMilliseconds, "ms")];
    }
}
