namespace Engine.Drawing;

/// <summary>Tints everything drawn after it, in the world and the interface, up to the next Tone. A white one ends the tint.</summary>
public sealed class Tone : Renderer
{
    protected internal override void Paint(DrawList list, in PaintState state) => list.Tone = color;
}
