/*
 * Starts the built Bench program as a child process with its short option and checks what it
 * prints, so a benchmark that crashes or loses its output shows up in the test run.
 */
using System.Diagnostics;

namespace Window.Tests;

public sealed class BenchTests
{
    static readonly string here = AppContext.BaseDirectory;

    // Bench lies in a folder named like that of these tests: bin, configuration, framework.
    static readonly string bench =
        Path.Combine(here, "../../../../../tools/Bench/bin", Path.GetRelativePath(Path.Combine(here, "../.."), here), "Bench.dll");

    [Fact]
    public async Task Every_measurement_prints_a_figure()
    {
        var ending = TestContext.Current.CancellationToken;
        using var program = Process.Start(new ProcessStartInfo("dotnet", [bench, "--short"]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Both pipes are drained at once; a child that filled an unread error pipe would block and
        // never close its output.
        var errors = program.StandardError.ReadToEndAsync(ending);
        var figures = await program.StandardOutput.ReadToEndAsync(ending);
        await program.WaitForExitAsync(ending);

        Assert.Equal("", await errors);
        Assert.Equal(0, program.ExitCode);
        // A line such as "bag.open_ms 12.5 ms" passes; a negative figure or a decimal comma does
        // not.
        Assert.All(figures.Split('\n', StringSplitOptions.RemoveEmptyEntries), static line =>
            Assert.Matches(@"^[a-z]+\.[a-z_]+ [\d.]+ (ms|bytes|MB|1/s)$", line));
        foreach (var name in (string[])["config", "save", "bag", "battle", "fight", "boss", "run", "sandbox", "start", "hub", "smooth", "play", "level", "content"])
            Assert.Contains($"{name}.", figures);
    }
}
