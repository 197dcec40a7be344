using Engine.Text;

namespace Engine.Interface;

/// <summary>The purpose of a text. Decides its size and weight, so that all screens look alike.</summary>
public enum TextKind : byte
{
    Body, Strong, Small, Number, Button, MainButton, PanelTitle, ScreenTitle, KeyNumber, ResultTitle, Banner, Scene,
}

static class TextKinds
{
    static readonly (float Size, FontWeight Weight)[] Sizes =
    [
        (30, FontWeight.SemiBold), (30, FontWeight.Black), (27, FontWeight.SemiBold), (27, FontWeight.Black),
        (33, FontWeight.Black), (39, FontWeight.Black), (36, FontWeight.Black), (42, FontWeight.Black),
        (60, FontWeight.Black), (66, FontWeight.Black), (84, FontWeight.Black), (27, FontWeight.Black),
    ];

    public static float Size(this TextKind kind) => Sizes[(int)kind].Size;
    public static FontWeight Weight(this TextKind kind) => Sizes[(int)kind].Weight;

    /// <summary>Width of the outline. Only texts directly on a scene have one.</summary>
    public static float Outline(this TextKind kind) => kind is TextKind.Scene or TextKind.Number ? 3.75f : 0;
}
