namespace Engine.Drawing;

/// <summary>The program's window as the player shapes it. Sizes are in pixels.</summary>
public interface IWindow
{
    bool IsFullScreen { get; set; }

    /// <summary>Another size leaves full screen.</summary>
    (int Width, int Height) Size { get; set; }

    /// <summary>The largest size at which nothing of it lies behind the desktop's own bars.</summary>
    (int Width, int Height) Room { get; }

    /// <summary>Nothing is missing on the graphics card for the present picture, whatever hides it. Ask <see cref="GetReady"/> first.</summary>
    bool IsReady { get; }

    /// <summary>Another scene stands behind a curtain, which waits until it can be shown without a halt.</summary>
    void GetReady();
}

/// <summary>Nobody sees a window, as in tests.</summary>
sealed class NoWindow : IWindow
{
    (int, int) size = (1280, 720);
    bool isFullScreen;

    public bool IsFullScreen { get => isFullScreen; set => isFullScreen = value; }
    public (int Width, int Height) Size { get => isFullScreen ? Room : size; set => (size, isFullScreen) = (value, false); }
    public (int Width, int Height) Room => (1920, 1080);
    public bool IsReady => true;
    public void GetReady() { }
}
