using System.Numerics;
using System.Runtime.InteropServices;
using Desktop.Drawing;
using Engine;
using Engine.Drawing;
using Raylib_cs;

namespace Desktop;

/// <summary>The window on the player's screen: it shows pictures, changes its shape and says how it stands.</summary>
sealed class Window : IDisposable
{
    const string Title = "Zeduz & Rovo";
    const int LeastWidth = 640, LeastHeight = 360;

    readonly QuadDrawer drawer;
    readonly List<PosixSignalRegistration> signals = [];
    volatile bool isAskedToEnd;

    /// <param name="waitsForScreen">Showing a picture waits until the screen takes it, where the driver can do that.</param>
    public Window(int width, int height, bool waitsForScreen)
    {
        // A terminal or the system that ends the program gives it time to save, like the window's own button.
        foreach (var signal in new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP })
            signals.Add(PosixSignalRegistration.Create(signal, context => context.Cancel = isAskedToEnd = true));

        RaylibLog.Listen();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HighDpiWindow
            | (waitsForScreen ? ConfigFlags.VSyncHint : 0));
        RaylibLog.WhileOpening(() => Raylib.InitWindow(width, height, Title));

        Raylib.SetExitKey(KeyboardKey.Null);   // Escape belongs to the game
        Raylib.SetWindowMinSize(LeastWidth, LeastHeight);
        ShowIcon();
        drawer = new QuadDrawer();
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
            // Only macOS counts the mouse in coarser units than pixels. The library's own scale is wrong once the window has changed its size.
            Raylib.SetMouseScale(1, 1);
            return OperatingSystem.IsMacOS() ? Raylib.GetMousePosition() * Raylib.GetWindowScaleDPI() : Raylib.GetMousePosition();
        }
    }

    public void FetchEvents() => Raylib.PollInputEvents();

    /// <summary>The whole screen at its own resolution, without switching its mode: other programs keep their places.</summary>
    public void ToggleFullScreen() => Raylib.ToggleBorderlessWindowed();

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
