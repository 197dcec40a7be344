using Engine.Drawing;

namespace Engine.Text;

/// <summary>Icons within texts, by number: &lt;sprite=0&gt;.</summary>
public static class TextIcons
{
    /// <summary>Height in parts of the text's size: a little more than a capital letter, so that they read at a glance.</summary>
    internal const float Height = 1.1f;

    /// <summary>Middle of the capital letters above the baseline.</summary>
    internal const float Middle = 0.357f;

    /// <summary>Set by the game. An unknown number leaves a gap.</summary>
    public static Func<int, Sprite?> Find { get; set; } = _ => null;

    internal static float Width(int number) =>
        Find(number) is { Size: { X: > 0, Y: > 0 } size } ? Height * size.X / size.Y : Height;
}
