using Engine.Drawing;

namespace Engine.Interface;

/// <summary>Colours that the game sets: names for use in templates, and the colours of the engine's own parts.</summary>
public static class InterfaceColors
{
    static readonly Dictionary<string, Color> names = new() { ["white"] = Color.White, ["black"] = Color.Black, ["clear"] = Color.Clear };

    /// <summary>Default colours of texts and their outlines.</summary>
    public static Color Text = Color.Black, Outline = Color.Black;

    /// <summary>The ring round the selected element: its inner and its outer strip.</summary>
    public static Color Ring = Color.White, RingEdge = Color.Black;

    /// <summary>Lets templates use a name for the colour.</summary>
    public static void Define(string name, Color color) => names[name] = color;

    /// <summary>A name, or a colour as <see cref="Color.Parse"/> reads it.</summary>
    public static Color Read(string text) => names.TryGetValue(text.Trim(), out var named) ? named : Color.Parse(text);
}
