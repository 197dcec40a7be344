using System.Numerics;
using System.Runtime.InteropServices;
using Desktop.Drawing;
using Engine;
using Engine.Drawing;
using Engine.Storage;
using Raylib_cs;

namespace Desktop;

/// <summary>The window on the player's screen: it shows pictures, changes its shape and says how it stands.</summary>
sealed class Window : IDisposable, IWindow
{
    const string Title = "Zeduz & Rovo", FullScreenKey = "FullScreen", WidthKey = "WindowWidth", HeightKey = "WindowHeight";
    const int LeastWidth = 640, LeastHeight = 360, UsualWidth = 1280, UsualHeight = 720;

    readonly QuadDrawer drawer;
    readonly List<PosixSignalRegistration> signals = [];
    volatile bool isAskedToEnd;

    /// <param name="size">As the player has left it if not given.</param>
    /// <param name="waitsForScreen">Showing a picture waits until the screen takes it, where the driver can do that.</param>
    public Window((int Width, int Height)? size, bool fullScreen, bool waitsForScreen)
    {
        fullScreen |= size is null && Preferences.GetInt(FullScreenKey) == 1;
        var (width, height) = size ?? (Math.Max(LeastWidth, Preferences.GetInt(WidthKey, UsualWidth)), Math.Max(LeastHeight, Preferences.GetInt(HeightKey, UsualHeight)));

        // A terminal or the system that ends the program gives it time to save, like the window's own button.
        foreach (var signal in new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP })
            signals.Add(PosixSignalRegistration.Create(signal, context => context.Cancel = isAskedToEnd = true));

        RaylibLog.Listen();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HighDpiWindow
            | (waitsForScreen ? ConfigFlags.VSyncHint : 0));
        RaylibLog.WhileOpening(() => Raylib.InitWindow(width, height, Title));

        Raylib.SetExitKey(KeyboardKey.Null);   // Escape belongs to the game
        Raylib.SetWindowMinSize(LeastWidth, LeastHeight);
        if (width > Desktop.Width || height > Desktop.Height) Resize(UsualWidth, UsualHeight);   // kept on a larger screen
        if (fullScreen) Raylib.ToggleBorderlessWindowed();
        ShowIcon();
        drawer = new QuadDrawer();
        Screen.Window = this;
    }

    /// <summary>In pixels of the screen, which on a high-density screen are finer than the desktop's units.</summary>
    public int Width => Math.Max(1, Raylib.GetRenderWidth());
    public int Height => Math.Max(1, Raylib.GetRenderHeight());

    public int RefreshRate => Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());

    public bool WantsToClose => isAskedToEnd || Raylib.WindowShouldClose();
    public bool IsFocused => Raylib.IsWindowFocused();
    public bool IsMinimised => Raylib.IsWindowMinimized();

    /// <summary>The mouse in pixels of the screen.</summary>
    public Vector2 Mouse
    {
        get
        {
            Raylib.SetMouseScale(1, 1);   // the library's own scale is wrong once the window has changed its size
            return Raylib.GetMousePosition() * Grain;
        }
    }

    public void FetchEvents() => Raylib.PollInputEvents();

    // The player's choices, kept for the next time

    /// <summary>The whole screen at its own resolution, without switching its mode: other programs keep their places.</summary>
    public bool IsFullScreen
    {
        get => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            if (value != IsFullScreen) Raylib.ToggleBorderlessWindowed();
            Preferences.Set(FullScreenKey, value ? 1 : 0);
        }
    }

    public (int Width, int Height) Size
    {
        get => (Width, Height);
        set
        {
            IsFullScreen = false;
            Resize(value.Width, value.Height);
            Preferences.Set(WidthKey, value.Width);
            Preferences.Set(HeightKey, value.Height);
        }
    }

    public (int Width, int Height) Desktop
    {
        get
        {
            var monitor = Raylib.GetCurrentMonitor();
            return ((int)(Raylib.GetMonitorWidth(monitor) * Grain), (int)(Raylib.GetMonitorHeight(monitor) * Grain));
        }
    }

    /// <summary>Into the middle of its screen.</summary>
    static void Resize(int width, int height)
    {
        var (wide, high) = ((int)(width / Grain), (int)(height / Grain));
        Raylib.SetWindowSize(wide, high);
        var monitor = Raylib.GetCurrentMonitor();
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X + (Raylib.GetMonitorWidth(monitor) - wide) / 2, (int)corner.Y + (Raylib.GetMonitorHeight(monitor) - high) / 2);
    }

    /// <summary>Pixels in a unit of the desktop; only macOS counts in coarser units.</summary>
    static float Grain => OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().X : 1;

    public void ComeForward()
    {
        if (IsMinimised) Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    public void Show(DrawList picture)
    {
        drawer.Draw(picture);
        Raylib.SwapScreenBuffer();
    }

    /// <summary>Writes a picture as a PNG file instead of showing it.</summary>
    public unsafe void Save(DrawList picture, string file)
    {
        drawer.Draw(picture);
        var image = new Image
        {
            Data = Rlgl.ReadScreenPixels(picture.Width, picture.Height),
            Width = picture.Width,
            Height = picture.Height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
        if (!Raylib.ExportImage(image, file)) Log.Error($"the picture could not be written to {file}");
        Raylib.UnloadImage(image);
    }

    static void ShowIcon()
    {
        if (OperatingSystem.IsMacOS()) return;   // there the program's bundle has it
        var icon = Resource.Image("icon.png");
        Raylib.SetWindowIcon(icon);
        Raylib.UnloadImage(icon);
    }

    public void Dispose()
    {
        foreach (var signal in signals) signal.Dispose();
        Raylib.CloseWindow();
    }
}
