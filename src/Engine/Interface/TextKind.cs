using Engine.Text;

namespace Engine.Interface;

/// <summary>The purpose of a text. Decides its size and weight, so that all screens look alike.</summary>
public enum TextKind : byte
{
    Body,

    /// <summary>As large as <see cref="Body"/>, but bold.</summary>
    Strong,
    Small,

    /// <summary>Small numbers on pictures and bars, with an outline.</summary>
    Number,
    Button, MainButton, PanelTitle, ScreenTitle,

    /// <summary>The large number that matters most in its place.</summary>
    KeyNumber,
    ResultTitle,

    /// <summary>The largest text: a few words across the screen.</summary>
    Banner,

    /// <summary>Texts directly on a scene, with an outline.</summary>
    Scene,
}

/// <summary>Size, weight and outline of each kind of text.</summary>
static class TextKinds
{
    /// <summary>In the order of <see cref="TextKind"/>. Sizes are in canvas units.</summary>
    static readonly (float Size, FontWeight Weight)[] Sizes =
    [
        (30, FontWeight.SemiBold), (30, FontWeight.Black), (27, FontWeight.SemiBold), (27, FontWeight.Black),
        (33, FontWeight.Black), (39, FontWeight.Black), (36, FontWeight.Black), (42, FontWeight.Black),
        (60, FontWeight.Black), (66, FontWeight.Black), (84, FontWeight.Black), (27, FontWeight.Black),
    ];

    public static float Size(this TextKind kind) => Sizes[(int)kind].Size;
    public static FontWeight Weight(this TextKind kind) => Sizes[(int)kind].Weight;

    /// <summary>Width of the outline in canvas units; 0 for most kinds.</summary>
    public static float Outline(this TextKind kind) => kind is TextKind.Scene or TextKind.Number ? 3.75f : 0;
}
