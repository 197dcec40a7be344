/*
 * Drives interface tests through simulated devices. The constructor sizes the window and makes the
 * canvas, Rect and Button place elements on it, and the gesture methods feed an input to
 * DeviceFeed and then run a frame so that it takes effect. Button events land in the diary of the
 * wrapped TestWorld, where tests read them back in order.
 */
using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;

namespace Engine.Tests.Interface;

/// <summary>A canvas in a window of 1920 x 1080 pixels, with methods to press its buttons.</summary>
sealed class InterfaceWorld : IDisposable
{
    readonly TestWorld world = new();

    public InterfaceWorld()
    {
        // At this size one canvas unit is one pixel, so x = 200 puts an element 200 pixels right
        // of the centre.
        World.Current.Resize(1920, 1080);
        Canvas = new GameObject("Canvas");
        Canvas.Add<Canvas>();
    }

    public GameObject Canvas { get; }
    public List<string> Diary => world.Diary;
    public string Read() => world.Read();
    public void Run(int frames) => world.Run(frames);
    public void Dispose() => world.Dispose();

    public Rect Rect(string name, GameObject? parent = null, float x = 0, float y = 0, float width = 100, float height = 100)
    {
        var rect = new GameObject(name, parent ?? Canvas).Add<Rect>();
        (rect.At, rect.SizeDelta) = (new Vector2(x, y), new Vector2(width, height));
        return rect;
    }

    /// <summary>Creates a button that records its events.</summary>
    public Button Button(string name, GameObject? parent = null, float x = 0, float y = 0)
    {
        var button = Rect(name, parent, x, y).Object.Add<Button>();
        // These recorders subscribe first, so a handler that a test adds later runs after the
        // entry is written.
        button.Pressed += () => Diary.Add($"{name}.press");
        button.Released += () => Diary.Add($"{name}.release");
        button.Clicked += () => Diary.Add($"{name}.click");
        button.Denied += () => Diary.Add($"{name}.denied");
        return button;
    }

    public Vector2 PixelOf(string name)
    {
        // The name must exist below the canvas, and the pixel holds only for the layout at this
        // moment.
        var rect = (Rect)Canvas.FindBelow(name)!.Placement!;
        return rect.ToWindow(rect.Centre);
    }

    public void Press(Vector2 pixel)
    {
        // Press, Move and Lift share finger 0; tests with two fingers call DeviceFeed directly.
        DeviceFeed.TouchDown(0, pixel);
        Run(1);
    }

    public void Move(Vector2 pixel)
    {
        DeviceFeed.TouchMove(0, pixel);
        Run(1);
    }

    public void Lift(Vector2 pixel)
    {
        DeviceFeed.TouchUp(0, pixel);
        Run(1);
    }

    public void Tap(string name)
    {
        var pixel = PixelOf(name);
        Press(pixel);
        Lift(pixel);
    }

    public void PressKey(Key key)
    {
        // Press and release get a frame each, so one call advances the clock by two frames.
        DeviceFeed.Press(key);
        Run(1);
        DeviceFeed.Release(key);
        Run(1);
    }
    public void PressButton(PadButton button)
    {
        DeviceFeed.Press(button);
        Run(1);
        DeviceFeed.Release(button);
        Run(1);
    }
}
