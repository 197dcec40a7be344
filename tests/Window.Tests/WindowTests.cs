using System.Diagnostics;
using SkiaSharp;

namespace Window.Tests;

/// <summary>The real program on a screen of its own, with a stage that is one red sheet: choosing it ends the game.</summary>
public sealed class WindowTests : IDisposable
{
    static readonly string program = Path.Combine(AppContext.BaseDirectory, "ZeduzRovo.dll");

    readonly string folder = Directory.CreateTempSubdirectory("window").FullName;

    string Picture => Path.Combine(folder, "picture.png");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    Process Start(VirtualScreen screen, params string[] more) => screen.Start("dotnet",
        [program, "--save-folder", folder, "--scene", "WayOut", "--picture", Picture, .. more]);

    static int End(Process process)
    {
        if (process.WaitForExit(TimeSpan.FromSeconds(30))) return process.ExitCode;
        process.Kill();
        throw new TimeoutException("the program did not end: " + process.StandardError.ReadToEnd());
    }

    [Fact]
    public void It_opens_at_the_size_asked_for_and_shows_the_stage()
    {
        using var screen = new VirtualScreen();
        using var game = Start(screen, "--size", "1000x500", "--after", "0.5");

        Assert.Equal(0, End(game));
        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((1000, 500), (picture.Width, picture.Height));
        Assert.Equal(new SKColor(200, 20, 20), picture.GetPixel(500, 250));
    }

    [Theory]
    [InlineData("""{ "WindowWidth": 900, "WindowHeight": 600 }""", 900, 600)]
    [InlineData("""{ "WindowWidth": 900, "WindowHeight": 600, "FullScreen": 1 }""", 1280, 720)]
    public void It_opens_as_the_player_has_left_it(string preferences, int width, int height)
    {
        File.WriteAllText(Path.Combine(folder, "preferences.json"), preferences);
        using var screen = new VirtualScreen();
        using var game = Start(screen, "--after", "0.2");

        Assert.Equal(0, End(game));
        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((width, height), (picture.Width, picture.Height));
    }

    [Fact]
    public void It_takes_a_new_shape_hears_keys_and_ends_when_the_game_asks_for_it()
    {
        using var screen = new VirtualScreen();
        using var game = Start(screen);

        screen.Run("xdotool", "search", "--sync", "--onlyvisible", "--name", "^Zeduz & Rovo$",
            "windowfocus", "windowsize", "900", "400", "sleep", "0.5");
        for (var strokes = 0; strokes < 100 && !game.WaitForExit(TimeSpan.FromSeconds(0.3)); strokes++)
            screen.Run("xdotool", "key", "Return");   // the first one selects, the next one chooses; before the stage stands, nobody hears them

        Assert.Equal(0, End(game));
        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((900, 400), (picture.Width, picture.Height));
    }

    [Fact]
    public void The_system_can_end_it_without_harm()
    {
        using var screen = new VirtualScreen();
        using var game = Start(screen);
        screen.Run("xdotool", "search", "--sync", "--onlyvisible", "--name", "^Zeduz & Rovo$");
        screen.Run("sh", "-c", $"kill -TERM {game.Id}");

        Assert.Equal(0, End(game));
    }

    [Fact]
    public void A_second_copy_leaves_the_save_to_the_first()
    {
        using var screen = new VirtualScreen();
        using var first = Start(screen);
        screen.Run("xdotool", "search", "--sync", "--onlyvisible", "--name", "^Zeduz & Rovo$");
        using var second = Process.Start(new ProcessStartInfo("dotnet", [program, "--save-folder", folder]) { RedirectStandardError = true })!;
        var said = second.StandardError.ReadToEnd();

        Assert.Equal(0, End(second));
        Assert.Contains("already running", said);
        Assert.False(first.HasExited);
        screen.Run("sh", "-c", $"kill -TERM {first.Id}");
        Assert.Equal(0, End(first));
    }

    [Fact]
    public void Without_a_screen_it_says_so()
    {
        var start = new ProcessStartInfo("dotnet", [program, "--save-folder", folder]) { RedirectStandardError = true };
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        using var game = Process.Start(start)!;
        var said = game.StandardError.ReadToEnd();

        Assert.Equal(1, End(game));
        Assert.Contains("cannot open its window", said);
    }
}
