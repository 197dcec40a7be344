using Engine.Drawing;

namespace Engine.Interface;

/// <summary>Colours that the game sets: names for use in templates, and the colours of the engine's own parts.</summary>
public static class InterfaceColors
{
    static readonly Dictionary<string, Color> colorsByName = new() { ["white"] = Color.White, ["black"] = Color.Black, ["clear"] = Color.Clear };

    public static Color Text = Color.Black;   // of texts that set no colour themselves
    public static Color Outline = Color.Black;   // of the outlines of such texts
    public static Color Ring = Color.White;   // the inner strip of the ring round the selected element
    public static Color RingEdge = Color.Black;   // its outer strip

    /// <summary>Lets templates use a name for the colour.</summary>
    public static void Define(string name, Color color) => colorsByName[name] = color;

    /// <summary>Returns the colour with this name, or else reads the text with <see cref="Color.Parse"/>.</summary>
    public static Color Read(string text) => colorsByName.TryGetValue(text.Trim(), out var named) ? named : Color.Parse(text);
}
