using System.Numerics;
using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>
/// The root of an interface: 1920 x 1080 units in a 16:9 window, more in height or width in others, never stretched. It
/// fills the window wherever it is in the world. Its object is scaled by 0.01, so that physics bodies inside the interface
/// have ordinary sizes and speeds.
/// </summary>
public sealed class Canvas : Component, IPaintScope
{
    const double UnitsWide = 1920, UnitsHigh = 1080;   // least width and height in canvas units
    const float WorldScale = 0.01f;   // world units in one canvas unit

    public SortingLayer layer = SortingLayer.UI;

    /// <summary>Canvases with a higher order are painted in front.</summary>
    public int order;

    /// <summary>Width and height of every canvas, in canvas units.</summary>
    public static Vector2 Size
    {
        get
        {
            var unitsPerPixel = Math.Max(UnitsWide / Screen.Width, UnitsHigh / Screen.Height);
            return new Vector2((float)(Screen.Width * unitsPerPixel), (float)(Screen.Height * unitsPerPixel));
        }
    }

    /// <summary>Window pixels in one canvas unit.</summary>
    public static float PixelsPerUnit => (float)Math.Min(Screen.Width / UnitsWide, Screen.Height / UnitsHigh);

    /// <summary>Transforms world positions on this canvas to window pixels.</summary>
    public Matrix3x2 ToWindow
    {
        get
        {
            var pixels = PixelsPerUnit;
            Matrix3x2.Invert(Object.WorldMatrix, out var back);
            return back * new Matrix3x2(pixels, 0, 0, -pixels, Screen.Width * 0.5f, Screen.Height * 0.5f);
        }
    }

    /// <summary>The world position of a window pixel on this canvas.</summary>
    public Vector2 FromWindow(Vector2 pixel) =>
        Matrix3x2.Invert(ToWindow, out var back) ? Vector2.Transform(pixel, back) : Object.Position;

    public void Enter(ref PaintState state)
    {
        state.ToWindow = ToWindow;
        state.Layer = layer;
        state.Order = order;
    }

    internal override void OnAdded() => Object.Scale = new Vector2(WorldScale);
}
