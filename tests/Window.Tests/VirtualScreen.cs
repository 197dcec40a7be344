using System.Diagnostics;
using System.Globalization;

namespace Window.Tests;

/// <summary>
/// An invisible screen, so that windows can open on machines without one and never disturb a developer.
/// Only Linux needs and has it; elsewhere programs use the real screen.
/// </summary>
public sealed class VirtualScreen : IDisposable
{
    readonly Process? server;
    readonly string? display;

    public VirtualScreen(int width = 1280, int height = 720)
    {
        if (!OperatingSystem.IsLinux()) return;
        server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -nolisten tcp -noreset -screen 0 {width}x{height}x24")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        display = ":" + server.StandardOutput.ReadLine();   // the server picks a free number and prints it when ready
    }

    /// <summary>The desktop's scaling factor.</summary>
    public float Scale { get; init; } = 1;

    public Process Start(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        if (display != null) start.Environment["DISPLAY"] = display;
        start.Environment.Remove("WAYLAND_DISPLAY");
        start.Environment["SDL_VIDEO_X11_SCALING_FACTOR"] = Scale.ToString(CultureInfo.InvariantCulture);
        return Process.Start(start)!;
    }

    /// <summary>Runs a program to its end and returns what it wrote.</summary>
    public string Run(string program, params string[] arguments)
    {
        using var process = Start(program, arguments);
        var errors = process.StandardError.ReadToEndAsync();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? output : throw new InvalidOperationException($"{program} ended with {process.ExitCode}: {errors.Result}");
    }

    public void Dispose()
    {
        if (server == null) return;
        server.Kill();
        server.WaitForExit();
        server.Dispose();
    }
}
