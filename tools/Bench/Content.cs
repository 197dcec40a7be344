using System.Diagnostics;
using Engine.Storage;

namespace Bench;

/// <summary>Packing when nothing has changed, as every build does it.</summary>
sealed class Content : Measurement
{
    public override string Name => "content";

    public override IEnumerable<Figure> Run()
    {
        // Both programs lie in a folder of the same shape: tools/NAME/bin/Release/net10.0.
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
