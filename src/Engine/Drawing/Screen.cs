/*
 * Shares one window and its current pixel size as static state.
 */
namespace Engine.Drawing;

/// <summary>The window and its size in pixels.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    public static IWindow Window { get; set; } = new NoWindow();
    public static float Aspect => Width / (float)Height;

    /// <summary>
    /// Sizes below 1 become 1, so Aspect never divides by zero.
    /// </summary>
    internal static void Resize(int width, int height) => (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
}
