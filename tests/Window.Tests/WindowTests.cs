/*
 * Each test starts the game as a separate process and judges it from outside, by its exit code,
 * its error output or the files it leaves in a temporary folder. Start passes the shared
 * arguments; StartAndWait also waits until the scene takes input, which a test needs before it
 * clicks. Input and signals come from tools such as xdotool, run on the same virtual screen. End
 * waits for the exit code, and the tests read the picture and the stored preferences only after
 * it.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Window.Tests;

/// <summary>Runs the real program on a virtual screen. Its scene is one red button that ends the game.</summary>
public sealed class WindowTests : IDisposable
{
    static readonly string program = Path.Combine(AppContext.BaseDirectory, "ZeduzRovo.dll");

    /// <summary>
    /// The test framework makes a new instance for each test case, so none sees the preferences or
    /// pictures of another.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("window").FullName;

    string Picture => Path.Combine(folder, "picture.png");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Extra arguments come last, so a test can name an option such as --scene a second time, after
    /// the shared one.
    /// </summary>
    Process Start(VirtualScreen screen, params string[] more) => screen.Start("dotnet",
        [program, "--save-folder", folder, "--scene", "WayOut", "--picture", Picture, .. more]);

    /// <summary>Returns once the scene is shown and takes input.</summary>
    Process StartAndWait(VirtualScreen screen)
    {
        var game = Start(screen, "--walk", "0.5; time; 60");
        // ReadLine returns null when the game exits early, so the loop does not wait for a process
        // that is gone.
        while (game.StandardOutput.ReadLine() is { } line && !line.StartsWith("after ")) { }
        Thread.Sleep(300);   // input counts from the next frame
        return game;
    }

    static int End(Process process)
    {
        if (process.WaitForExit(TimeSpan.FromSeconds(30))) return process.ExitCode;
        process.Kill();
        throw new TimeoutException("the program did not end: " + process.StandardError.ReadToEnd());
    }

    [Fact]
    public void Window_opens_at_the_requested_size_and_shows_the_scene()
    {
        using var screen = new VirtualScreen();
        using var game = Start(screen, "--size", "1000x500", "--after", "0.5");

        Assert.Equal(0, End(game));
        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((1000, 500), (picture.Width, picture.Height));
        Assert.Equal(new SKColor(200, 20, 20), picture.GetPixel(500, 250));
    }

    /// <summary>
    /// The full-screen case yields 1280 by 720, the default size of VirtualScreen, and not the
    /// stored window size.
    /// </summary>
    [Theory]
    [InlineData("""{ "WindowWidth": 900, "WindowHeight": 600 }""", 900, 600)]
    [InlineData("""{ "WindowWidth": 900, "WindowHeight": 600, "FullScreen": 1 }""", 1280, 720)]
    public void Window_opens_as_the_player_left_it(string preferences, int width, int height)
    {
        File.WriteAllText(Path.Combine(folder, "preferences.json"), preferences);
        using var screen = new VirtualScreen();
        using var game = Start(screen, "--after", "0.2");

        Assert.Equal(0, End(game));
        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((width, height), (picture.Width, picture.Height));
    }

    /// <summary>
    /// The window is 1280 by 720 times the scale. At 3 that would be 3840 by 2160, more than the
    /// screen of 2560 by 1440, so nine tenths of the screen are expected: 2304 by 1296.
    /// </summary>
    [Theory]
    [InlineData(1, 1280, 720)]
    [InlineData(1.5f, 1920, 1080)]
    [InlineData(3, 2304, 1296)]   // the largest that fits this screen
    public void First_window_follows_the_desktops_scaling_factor(float scale, int width, int height)
    {
        using var screen = new VirtualScreen(2560, 1440) { Scale = scale };
        using var game = Start(screen, "--after", "0.2");

        Assert.Equal(0, End(game));
        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((width, height), (picture.Width, picture.Height));
    }

    [Fact]
    public void Window_on_a_small_screen_leaves_the_desktops_bars_free()
    {
        using var screen = new VirtualScreen(1366, 768);
        // The test itself declares that only the upper 600 of the 768 rows are free. Nine tenths
        // of 600 is 540, and 960 is the width that goes with it at 16 to 9.
        screen.Run("xprop", "-root", "-format", "_NET_WORKAREA", "32c", "-set", "_NET_WORKAREA", "0,0,1366,600");
        using var game = Start(screen, "--after", "0.2");

        Assert.Equal(0, End(game));
        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((960, 540), (picture.Width, picture.Height));
    }

    [Fact]
    public void Click_of_one_millisecond_counts()
    {
        using var screen = new VirtualScreen();
        using var game = StartAndWait(screen);
        // One xdotool call does both press and release, since starting a second process would take
        // longer than the millisecond.
        screen.Run("xdotool", "mousemove", "600", "300", "mousedown", "1", "sleep", "0.001", "mouseup", "1");

        Assert.Equal(0, End(game));
    }

    [Fact]
    public void Full_screen_can_be_left_without_a_window_manager()
    {
        File.WriteAllText(Path.Combine(folder, "preferences.json"), """{ "WindowWidth": 900, "WindowHeight": 600, "FullScreen": 1 }""");
        using var screen = new VirtualScreen();
        using var game = StartAndWait(screen);
        // Leaving full screen has half a second to take effect; the click then has to hit the
        // button in the window of 900 by 600.
        screen.Run("xdotool", "key", "F11", "sleep", "0.5", "mousemove", "600", "300", "click", "1");

        Assert.Equal(0, End(game));
        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((900, 600), (picture.Width, picture.Height));
    }

    [Fact]
    public void Resized_window_still_takes_keys_and_its_size_is_stored()
    {
        using var screen = new VirtualScreen();
        using var game = Start(screen);

        screen.Run("xdotool", "search", "--sync", "--onlyvisible", "--name", "^Zeduz & Rovo$",
            "windowfocus", "windowsize", "900", "400", "sleep", "0.5");
        // Waiting for the exit is also the pause between strokes: 100 strokes with 0.3 seconds
        // each give the game at least 30 seconds.
        for (var strokes = 0; strokes < 100 && !game.WaitForExit(TimeSpan.FromSeconds(0.3)); strokes++)
            screen.Run("xdotool", "key", "Return");   // the first press selects the button, the second presses it; presses before the scene is shown are lost

        Assert.Equal(0, End(game));
        using var picture = SKBitmap.Decode(Picture);
        Assert.Equal((900, 400), (picture.Width, picture.Height));
        Assert.Contains("\"WindowWidth\":900,\"WindowHeight\":400", File.ReadAllText(Path.Combine(folder, "preferences.json")));   // for the next time
    }

    [Fact]
    public void Game_ended_by_the_system_exits_normally()
    {
        using var screen = new VirtualScreen();
        using var game = Start(screen);
        // Waits for the visible window, so that the signal meets a game that is up and not one
        // still starting.
        screen.Run("xdotool", "search", "--sync", "--onlyvisible", "--name", "^Zeduz & Rovo$");
        screen.Run("sh", "-c", $"kill -TERM {game.Id}");

        Assert.Equal(0, End(game));
    }

    [Fact]
    public void Second_copy_of_the_game_exits_and_leaves_the_save_to_the_first()
    {
        using var screen = new VirtualScreen();
        using var first = Start(screen);
        screen.Run("xdotool", "search", "--sync", "--onlyvisible", "--name", "^Zeduz & Rovo$");
        using var second = Process.Start(new ProcessStartInfo("dotnet", [program, "--save-folder", folder]) { RedirectStandardError = true })!;
        var errors = second.StandardError.ReadToEnd();

        Assert.Equal(0, End(second));
        Assert.Contains("already running", errors);
        Assert.False(first.HasExited);
        // The first copy is ended too, as it would otherwise outlive the test and keep using the
        // folder that Dispose deletes.
        screen.Run("sh", "-c", $"kill -TERM {first.Id}");
        Assert.Equal(0, End(first));
    }

    [Theory]
    [InlineData("--walk", "film blow twelve 5")]
    [InlineData("--scene", "Nowhere")]
    public void Wrong_argument_is_reported_and_does_not_count_as_a_crash(string option, string value)
    {
        using var screen = new VirtualScreen();
        using var game = Start(screen, option, value);

        // A wrong argument gives exit code 2, while a missing screen gives 1.
        Assert.Equal(2, End(game));
        Assert.Contains(value, game.StandardError.ReadToEnd());
        Assert.False(File.Exists(Path.Combine(folder, "crashed")), "the next start would tell the player of a crash");
    }

    [Fact]
    public void Program_reports_a_missing_screen()
    {
        var start = new ProcessStartInfo("dotnet", [program, "--save-folder", folder]) { RedirectStandardError = true };
        // Both are removed so that the child does not inherit the screen of a developer's own
        // desktop.
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        using var game = Process.Start(start)!;
        var errors = game.StandardError.ReadToEnd();

        Assert.Equal(1, End(game));
        Assert.Contains("cannot open its window", errors);
    }
}
