using System.Numerics;
using System.Runtime.InteropServices;
using Desktop.Drawing;
using Engine.Drawing;
using Engine.Input;
using Engine.Storage;
using SDL;
using SkiaSharp;
using static SDL.SDL_EventType;
using static SDL.SDL_GLAttr;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The game's window: shows pictures, changes its size and reports its state.</summary>
sealed unsafe class Window : IDisposable, IWindow
{
    public const string Title = "Zeduz & Rovo";
    const string FullScreenKey = "FullScreen", WidthKey = "WindowWidth", HeightKey = "WindowHeight";
    const int LeastWidth = 640, LeastHeight = 360, UsualWidth = 1280, UsualHeight = 720, LineHeight = 32;
    const double UploadTime = 3, AwaitedUploadTime = 8;   // milliseconds per picture for uploading textures ahead
    const int RoundedOff = 4;   // pixels by which a scaled desktop may round the requested size
    const float LargestShareOfScreen = 0.9f;   // the window's frame needs space, too

    readonly SDL_Window* window;
    readonly QuadDrawer drawer;

    /// <summary>Used only if the processor draws, where every pixel costs time; null with a graphics card.</summary>
    readonly HiddenParts? hidden;

    /// <summary>Size from the command line, which is not kept for the next start.</summary>
    readonly (int Width, int Height)? requestedSize;
    readonly List<PosixSignalRegistration> signals = [];
    volatile bool isAskedToEnd;
    Vector2? textAt;

    /// <param name="size">Null for the size that the player has left.</param>
    /// <param name="waitsForScreen">Makes showing a picture wait for the screen, if the driver supports it.</param>
    public Window((int Width, int Height)? size, bool fullScreen, bool waitsForScreen)
    {
        requestedSize = size;
        fullScreen |= size is null && Preferences.GetInt(FullScreenKey) == 1;

        // When a terminal or the system ends the program, it closes like the window's own button does, with time to
        // save.
        foreach (var signal in new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP })
            signals.Add(PosixSignalRegistration.Create(signal, context => context.Cancel = isAskedToEnd = true));

        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);   // touches must not also arrive as mouse events
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);   // text fields show unfinished words; the list of choices is the system's
        SDL_SetAppMetadata(Title, null, "ZeduzRovo");
        Require(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_GAMEPAD));
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);

        var screen = SDL_GetPrimaryDisplay();
        var (width, height) = size ?? KeptSize(screen);
        var density = ModeOf(screen).pixel_density;
        window = SDL_CreateWindow(Title, (int)(width / density), (int)(height / density),
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        Require(window != null && SDL_GL_CreateContext(window) != null);
        SDL_GL_SetSwapInterval(waitsForScreen ? 1 : 0);
        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        ShowIcon();
        SDL_ShowWindow(window);   // from now on the player decides its size
        if (fullScreen) SetFullScreen(true);
        drawer = new QuadDrawer();
        hidden = Gl.IsSoftware ? new HiddenParts() : null;
        Screen.Window = this;
        (Clipboard.Read, Clipboard.Write) = (static () => SDL_GetClipboardText() ?? "", static text => SDL_SetClipboardText(text));
    }

    /// <summary>
    /// The size that the player has left. At the first start, or if the screen has become smaller, a size that fits the
    /// desktop and its scale.
    /// </summary>
    static (int Width, int Height) KeptSize(SDL_DisplayID screen)
    {
        var room = RoomOn(screen);
        var (width, height) = (Preferences.GetInt(WidthKey), Preferences.GetInt(HeightKey));
        var isLargeEnough = width >= LeastWidth && height >= LeastHeight;
        if (isLargeEnough && width <= room.Width && height <= room.Height) return (width, height);

        var scale = Math.Max(1, ModeOf(screen).pixel_density * SDL_GetDisplayContentScale(screen));
        var fitting = LargestShareOfScreen * Math.Min(room.Width / (float)UsualWidth, room.Height / (float)UsualHeight);
        scale = Math.Min(scale, fitting);
        return ((int)MathF.Round(UsualWidth * scale), (int)MathF.Round(UsualHeight * scale));
    }

    static void Require(bool success)
    {
        if (!success) throw new NoGraphicsException($"there is no display, or its driver offers no OpenGL 3.3 ({SDL_GetError()})");
    }

    /// <summary>In pixels, which are finer than the desktop's units on a high-density screen.</summary>
    public int Width => Size.Width;
    public int Height => Size.Height;

    public int RefreshRate => (int)MathF.Round(Mode.refresh_rate);

    public bool WantsToClose => isAskedToEnd || SDL_HasEvent(SDL_EVENT_QUIT);
    public bool IsFocused => Is(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);
    public bool IsMinimised => Is(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    bool Is(SDL_WindowFlags state) => (SDL_GetWindowFlags(window) & state) != 0;

    /// <summary>Pixels per unit of the desktop, in which the system reports the mouse's position.</summary>
    public float PixelDensity => SDL_GetWindowPixelDensity(window);

    /// <summary>Returns true if the window must be drawn again because another one covered it.</summary>
    public bool FetchEvents()
    {
        SDL_PumpEvents();
        return SDL_HasEvent(SDL_EVENT_WINDOW_EXPOSED);
    }

    /// <summary>
    /// Turns text input on at this caret, or off. The system's input method for Japanese or Chinese opens there; it
    /// takes keys for itself, so it must be off during play.
    /// </summary>
    public void SetTextInput(Vector2? caret)
    {
        if (caret == textAt) return;
        textAt = caret;
        if (caret is not { } at)
        {
            SDL_StopTextInput(window);
            return;
        }
        var place = new SDL_Rect { x = (int)(at.X / PixelDensity), y = (int)(at.Y / PixelDensity), w = 1, h = LineHeight };
        SDL_SetTextInputArea(window, &place, 0);
        if (!SDL_TextInputActive(window)) SDL_StartTextInput(window);
    }

    // The player's choices, kept for the next time

    /// <summary>Fills the screen without changing its resolution, so that other windows keep their places.</summary>
    public bool IsFullScreen
    {
        get => Is(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) || Size == Desktop;
        set
        {
            if (value != IsFullScreen) SetFullScreen(value);
            Preferences.Set(FullScreenKey, value ? 1 : 0);
        }
    }

    void SetFullScreen(bool value)
    {
        SDL_SetWindowFullscreen(window, value);
        SDL_SyncWindow(window);
        if (value == IsFullScreen) return;

        // Without a window manager, only the size makes the window fill the screen.
        var (width, height) = value ? Desktop : KeptSize(SDL_GetDisplayForWindow(window));
        Resize(width, height);
    }

    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (Math.Max(1, width), Math.Max(1, height));
        }
        set
        {
            IsFullScreen = false;
            Resize(value.Width, value.Height);
            Preferences.Set(WidthKey, value.Width);
            Preferences.Set(HeightKey, value.Height);
        }
    }

    /// <summary>Remembers the size for the next start, if the player has resized the window by hand. Call it at the end.</summary>
    public void KeepSize()
    {
        if (Size == requestedSize || IsFullScreen || IsMinimised || Is(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED)) return;
        var (width, height) = KeptSize(SDL_GetDisplayForWindow(window));
        if (Math.Abs(Width - width) + Math.Abs(Height - height) <= RoundedOff) return;
        Preferences.Set(WidthKey, Width);
        Preferences.Set(HeightKey, Height);
    }

    public (int Width, int Height) Room
    {
        get
        {
            var (width, height) = RoomOn(SDL_GetDisplayForWindow(window));
            int top, left, bottom, right;
            SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
            return (width - (int)((left + right) * PixelDensity), height - (int)((top + bottom) * PixelDensity));
        }
    }

    (int Width, int Height) Desktop => SizeOf(Mode);

    SDL_DisplayMode Mode => ModeOf(SDL_GetDisplayForWindow(window));

    static SDL_DisplayMode ModeOf(SDL_DisplayID screen) =>
        SDL_GetDesktopDisplayMode(screen) is var mode && mode != null ? *mode : new SDL_DisplayMode { w = UsualWidth, h = UsualHeight, pixel_density = 1 };

    static (int Width, int Height) SizeOf(SDL_DisplayMode mode) => ((int)(mode.w * mode.pixel_density), (int)(mode.h * mode.pixel_density));

    /// <summary>The part of the screen that the desktop's own bars leave free.</summary>
    static (int Width, int Height) RoomOn(SDL_DisplayID screen)
    {
        SDL_Rect free;
        var mode = ModeOf(screen);
        if (SDL_GetDisplayUsableBounds(screen, &free)) (mode.w, mode.h) = (free.w, free.h);
        return SizeOf(mode);
    }

    /// <summary>Resizes the window and centres it on its screen.</summary>
    void Resize(int width, int height)
    {
        var middle = SDL_WINDOWPOS_CENTERED_DISPLAY(SDL_GetDisplayForWindow(window));
        SDL_SetWindowSize(window, (int)(width / PixelDensity), (int)(height / PixelDensity));
        SDL_SetWindowPosition(window, middle, middle);
        SDL_SyncWindow(window);
    }

    /// <summary>Prevents the screen saver and keeps the screen from going dark.</summary>
    public bool KeepsScreenOn { set => _ = value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

    public void ComeForward()
    {
        if (IsMinimised) SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    public bool IsReady { get; private set; } = true;

    public void GetReady() => IsReady = false;

    public void Show(DrawList picture)
    {
        drawer.Draw(hidden?.RemoveFrom(picture) ?? picture, IsReady ? UploadTime : AwaitedUploadTime);
        IsReady = drawer.Prepare(picture);
        SDL_GL_SwapWindow(window);
    }

    /// <summary>Writes a picture as a PNG file instead of showing it.</summary>
    public void Save(DrawList picture, string file)
    {
        drawer.Draw(hidden?.RemoveFrom(picture) ?? picture, UploadTime, isComplete: true);
        Picture.Write(picture.Width, picture.Height, file);
    }

    void ShowIcon()
    {
        if (OperatingSystem.IsMacOS()) return;   // there the program's bundle has it
        using var icon = Picture.Read("icon.png", SKColorType.Rgba8888);
        var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    public void Dispose()
    {
        foreach (var signal in signals) signal.Dispose();
        SDL_Quit();
    }
}
