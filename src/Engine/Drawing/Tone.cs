namespace Engine.Drawing;

/// <summary>Tints all that is painted after it, in the world and on the interface, until the next one. A white one ends it.</summary>
public sealed class Tone : Renderer
{
    protected internal override void Paint(DrawList list, in PaintState state) => list.Tone = color;
}
