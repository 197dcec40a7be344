using System.Numerics;
using Engine.Drawing;

namespace Engine.Interface;

/// <summary>
/// What can be seen of the interface. It fills its object's rectangle, has colour and alpha, and can be switched off
/// apart from its object. Later siblings are painted on top.
/// </summary>
public abstract class Graphic : Renderer
{
    public Rect Rect => (Rect)Object.Placement!;

    protected internal override bool SortsWithCanvas => true;

    /// <summary>Leads from the rectangle's upper left corner, y down, to window pixels.</summary>
    private protected Matrix3x2 FromCorner(in PaintState state) =>
        new Matrix3x2(1, 0, 0, -1, Rect.Min.X, Rect.Max.Y) * Object.WorldMatrix * state.ToWindow;

    /// <summary>What it shows wants another size.</summary>
    private protected void ContentChanged() => (Object?.Placement as Rect)?.ContentChanged();

    internal override void OnAdded()
    {
        if (Object.Placement is null) Object.Add<Rect>().Dock = Dock.Fill;
    }
}
