namespace Engine.Drawing;

/// <summary>The program's window. Sizes are in pixels.</summary>
public interface IWindow
{
    bool IsFullScreen { get; set; }

    /// <summary>Setting a size leaves full screen.</summary>
    (int Width, int Height) Size { get; set; }

    /// <summary>The largest size that fits between the desktop's own bars.</summary>
    (int Width, int Height) Room { get; }

    /// <summary>True while the graphics card has all textures of the latest picture, covered ones too. See <see cref="TextureWait"/>.</summary>
    bool IsReady { get; }

    /// <summary>Makes <see cref="IsReady"/> false until the next picture, which also holds what is about to appear.</summary>
    void GetReady();
}

/// <summary>Used where there is no window, as in tests.</summary>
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
