using System.Numerics;
using Engine.Drawing;

namespace Engine.Interface;

/// <summary>
/// A visible part of the interface. It fills its object's rectangle, has a colour, and can be switched off without its
/// object. Later siblings are painted in front.
/// </summary>
public abstract class Graphic : Renderer
{
    public Rect Rect => (Rect)Object.Placement!;

    protected internal override bool SortsWithCanvas => true;

    /// <summary>Transforms positions from the rectangle's upper left corner, y down, to window pixels.</summary>
    private protected Matrix3x2 FromCorner(in PaintState state) =>
        new Matrix3x2(1, 0, 0, -1, Rect.Min.X, Rect.Max.Y) * Object.WorldMatrix * state.ToWindow;

    /// <summary>Lets the layout measure the content again. Call it when the content may need another size.</summary>
    private protected void ContentChanged() => (Object?.Placement as Rect)?.ContentChanged();

    /// <summary>Gives the object a rectangle that fills its parent, unless it has one.</summary>
    internal override void OnAdded()
    {
        if (Object.Placement is null) Object.Add<Rect>().Dock = Dock.Fill;
    }
}
