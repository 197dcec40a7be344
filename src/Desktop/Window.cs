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

/// <summary>The window on the player's screen: it shows pictures, changes its shape and says how it stands.</summary>
sealed unsafe class Window : IDisposable, IWindow
{
    public const string Title = "Zeduz & Rovo";
    const string FullScreenKey = "FullScreen", WidthKey = "WindowWidth", HeightKey = "WindowHeight";
    const int LeastWidth = 640, LeastHeight = 360, UsualWidth = 1280, UsualHeight = 720, LineHeight = 32;
    const int RoundedOff = 4;   // pixels between the size wanted and the one that a scaled desktop gives
    const float MostOfRoom = 0.9f;   // the window's frame needs some, too

    readonly SDL_Window* window;
    readonly QuadDrawer drawer;

    /// <summary>Only where the processor draws: there every pixel is dear, and a card does not mind.</summary>
    readonly HiddenParts? hidden;

    /// <summary>Asked for this time only.</summary>
    readonly (int Width, int Height)? given;
    readonly List<PosixSignalRegistration> signals = [];
    volatile bool isAskedToEnd;
    bool isAwaited;
    Vector2? textAt;

    /// <param name="size">As the player has left it if not given.</param>
    /// <param name="waitsForScreen">Showing a picture waits until the screen takes it, where the driver can do that.</param>
    public Window((int Width, int Height)? size, bool fullScreen, bool waitsForScreen)
    {
        given = size;
        fullScreen |= size is null && Preferences.GetInt(FullScreenKey) == 1;

        // A terminal or the system that ends the program gives it time to save, like the window's own button.
        foreach (var signal in new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP })
            signals.Add(PosixSignalRegistration.Create(signal, context => context.Cancel = isAskedToEnd = true));

        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);   // a finger is no second mouse
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);   // text fields show unfinished words; the list of choices is the system's
        SDL_SetAppMetadata(Title, null, "ZeduzRovo");
        Need(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_GAMEPAD));
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);

        var screen = SDL_GetPrimaryDisplay();
        var (width, height) = size ?? KeptSize(screen);
        var grain = ModeOf(screen).pixel_density;
        window = SDL_CreateWindow(Title, (int)(width / grain), (int)(height / grain),
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        Need(window != null && SDL_GL_CreateContext(window) != null);
        SDL_GL_SetSwapInterval(waitsForScreen ? 1 : 0);
        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        ShowIcon();
        SDL_ShowWindow(window);   // from now on its size belongs to the player
        if (fullScreen) SetFullScreen(true);
        drawer = new QuadDrawer();
        hidden = Gl.IsSoftware ? new HiddenParts() : null;
        Screen.Window = this;
        (Clipboard.Read, Clipboard.Write) = (static () => SDL_GetClipboardText() ?? "", static text => SDL_SetClipboardText(text));
    }

    /// <summary>As the player has left it. At first, and where the screen has become smaller, as large as the desktop shows its own things.</summary>
    static (int Width, int Height) KeptSize(SDL_DisplayID screen)
    {
        var room = RoomOn(screen);
        var (width, height) = (Preferences.GetInt(WidthKey), Preferences.GetInt(HeightKey));
        if (width >= LeastWidth && height >= LeastHeight && width <= room.Width && height <= room.Height) return (width, height);

        var scale = Math.Max(1, ModeOf(screen).pixel_density * SDL_GetDisplayContentScale(screen));
        var fitting = MostOfRoom * Math.Min(room.Width / (float)UsualWidth, room.Height / (float)UsualHeight);
        scale = Math.Min(scale, fitting);
        return ((int)MathF.Round(UsualWidth * scale), (int)MathF.Round(UsualHeight * scale));
    }

    static void Need(bool success)
    {
        if (!success) throw new NoGraphicsException($"there is no display, or its driver offers no OpenGL 3.3 ({SDL_GetError()})");
    }

    /// <summary>In pixels of the screen, which on a high-density screen are finer than the desktop's units.</summary>
    public int Width => Size.Width;
    public int Height => Size.Height;

    public int RefreshRate => (int)MathF.Round(Mode.refresh_rate);

    public bool WantsToClose => isAskedToEnd || SDL_HasEvent(SDL_EVENT_QUIT);
    public bool IsFocused => Is(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);
    public bool IsMinimised => Is(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    bool Is(SDL_WindowFlags state) => (SDL_GetWindowFlags(window) & state) != 0;

    /// <summary>Pixels in a unit of the desktop, in which the system tells where the mouse is.</summary>
    public float Grain => SDL_GetWindowPixelDensity(window);

    /// <summary>Answers whether the system has lost what the window showed: another one lay over it.</summary>
    public bool FetchEvents()
    {
        SDL_PumpEvents();
        return SDL_HasEvent(SDL_EVENT_WINDOW_EXPOSED);
    }

    /// <summary>
    /// Letters are wanted at this place, or none. The system's help with words of Japanese or Chinese opens there; it
    /// takes keys for itself, so it must rest during play.
    /// </summary>
    public void TakeText(Vector2? caret)
    {
        if (caret == textAt) return;
        textAt = caret;
        if (caret is not { } at)
        {
            SDL_StopTextInput(window);
            return;
        }
        var place = new SDL_Rect { x = (int)(at.X / Grain), y = (int)(at.Y / Grain), w = 1, h = LineHeight };
        SDL_SetTextInputArea(window, &place, 0);
        if (!SDL_TextInputActive(window)) SDL_StartTextInput(window);
    }

    // The player's choices, kept for the next time

    /// <summary>The whole screen at its own resolution, without switching its mode: other programs keep their places.</summary>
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

        // Nobody manages windows here: its size alone makes it fill the screen.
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

    /// <summary>At the end: who has drawn the window larger or smaller by hand finds it so again.</summary>
    public void KeepSize()
    {
        if (Size == given || IsFullScreen || IsMinimised || Is(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED)) return;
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
            return (width - (int)((left + right) * Grain), height - (int)((top + bottom) * Grain));
        }
    }

    (int Width, int Height) Desktop => SizeOf(Mode);

    SDL_DisplayMode Mode => ModeOf(SDL_GetDisplayForWindow(window));

    static SDL_DisplayMode ModeOf(SDL_DisplayID screen) =>
        SDL_GetDesktopDisplayMode(screen) is var mode && mode != null ? *mode : new SDL_DisplayMode { w = UsualWidth, h = UsualHeight, pixel_density = 1 };

    static (int Width, int Height) SizeOf(SDL_DisplayMode mode) => ((int)(mode.w * mode.pixel_density), (int)(mode.h * mode.pixel_density));

    /// <summary>What the desktop's own bars leave free.</summary>
    static (int Width, int Height) RoomOn(SDL_DisplayID screen)
    {
        SDL_Rect free;
        var mode = ModeOf(screen);
        if (SDL_GetDisplayUsableBounds(screen, &free)) (mode.w, mode.h) = (free.w, free.h);
        return SizeOf(mode);
    }

    /// <summary>Into the middle of its screen.</summary>
    void Resize(int width, int height)
    {
        var middle = SDL_WINDOWPOS_CENTERED_DISPLAY(SDL_GetDisplayForWindow(window));
        SDL_SetWindowSize(window, (int)(width / Grain), (int)(height / Grain));
        SDL_SetWindowPosition(window, middle, middle);
        SDL_SyncWindow(window);
    }

    /// <summary>No screen saver, and no screen that goes dark.</summary>
    public bool StaysLit { set => _ = value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

    public void ComeForward()
    {
        if (IsMinimised) SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    public bool IsReady => !isAwaited;

    public void GetReady() => isAwaited = true;

    public void Show(DrawList picture)
    {
        drawer.Draw(hidden?.RemoveFrom(picture) ?? picture, isAwaited: isAwaited);
        isAwaited &= !drawer.Expect(picture);
        SDL_GL_SwapWindow(window);
    }

    /// <summary>Writes a picture as a PNG file instead of showing it.</summary>
    public void Save(DrawList picture, string file)
    {
        drawer.Draw(hidden?.RemoveFrom(picture) ?? picture, isComplete: true);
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
