using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>From back to front; the world and the interface share this order. The selection ring is drawn below OverRing.</summary>
public enum SortingLayer { Ground, Unit, UI, OverRing }

/// <summary>Base class of visible components. They are drawn by layer, then by order, then by place in the tree.</summary>
public abstract class Renderer : Component
{
    public Color color = Color.White;
    public SortingLayer layer = SortingLayer.Unit;
    public int order;

    /// <summary>Draws into the mask, or is visible only inside or outside what was drawn there before.</summary>
    public MaskMode mask;

    [NotAuthored] public Look Look { get; set; }

    /// <summary>
    /// Adds the quads to draw. <paramref name="state"/> has the matrix from the world to window pixels and the tint of
    /// all ancestors.
    /// </summary>
    protected internal abstract void Paint(DrawList list, in PaintState state);

    /// <summary>Interface graphics take layer and order from their canvas instead of their own fields.</summary>
    protected internal virtual bool SortsWithCanvas => false;
}

/// <summary>How everything below an object is drawn.</summary>
public struct PaintState
{
    /// <summary>Transforms the world (y up) to window pixels (y down).</summary>
    public Matrix3x2 ToWindow;
    public Color Tint;
    public SortingLayer Layer;
    public int Order;
    public (int X, int Y, int Width, int Height) Clip;

    /// <summary>Also paints what is fully transparent, so that its textures are loaded before it fades in.</summary>
    public bool IsAwaited;
}

/// <summary>A component that changes how everything below its object is painted: a canvas, a fading panel, a clipping window.</summary>
public interface IPaintScope
{
    /// <summary>Changes how the object and everything below it is painted.</summary>
    void Enter(ref PaintState state);
}
