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

    public Window(int width, int height, bool waitsForScreen)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HighDpiWindow
            | (waitsForScreen ? ConfigFlags.VSyncHint : 0));
        Raylib.InitWindow(width, height, Title);
        if (!Raylib.IsWindowReady()) throw new NoGraphicsException("there is no display, or its driver offers no OpenGL 3.3");
        Raylib.SetExitKey(KeyboardKey.Null);   // Escape belongs to the game
        Raylib.SetWindowMinSize(LeastWidth, LeastHeight);
        drawer = new QuadDrawer();
    }

    /// <summary>In pixels of the screen, which on a high-density screen are finer than the desktop's units.</summary>
    public int Width => Math.Max(1, Raylib.GetRenderWidth());
    public int Height => Math.Max(1, Raylib.GetRenderHeight());

    public bool WantsToClose => Raylib.WindowShouldClose();

    public void Show(DrawList picture)
    {
        drawer.Draw(picture);
        Raylib.SwapScreenBuffer();
    }

    /// <summary>Writes a picture as a PNG file instead of showing it.</summary>
    public void Save(DrawList picture, string file)
    {
        drawer.Draw(picture);
        var image = Raylib.LoadImageFromScreen();
        if (!Raylib.ExportImage(image, file)) Log.Error($"the picture could not be written to {file}");
        Raylib.UnloadImage(image);
    }

    public void Dispose() => Raylib.CloseWindow();
}
