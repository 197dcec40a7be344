using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>Back to front. World and interface share this one order. The ring of the keys lies over the interface.</summary>
public enum SortingLayer { Ground, Unit, UI, OverRing }

/// <summary>A component that can be seen. What is painted when is decided by layer, then order, then place in the tree.</summary>
public abstract class Renderer : Component
{
    public Color color = Color.White;
    public SortingLayer layer = SortingLayer.Unit;
    public int order;

    /// <summary>Whether a mask written before hides it inside or outside.</summary>
    public MaskMode mask;

    [NotAuthored] public Look Look { get; set; }

    /// <summary>Adds its quads. The matrix leads from the world to window pixels, the colour holds all tints above it.</summary>
    protected internal abstract void Paint(DrawList list, in PaintState state);

    /// <summary>Interface graphics take layer and order from their canvas instead of their own fields.</summary>
    protected internal virtual bool SortsWithCanvas => false;
}

/// <summary>What holds for everything painted below an object.</summary>
public struct PaintState
{
    /// <summary>From the world, y up, to window pixels, y down.</summary>
    public Matrix3x2 ToWindow;
    public Color Tint;
    public SortingLayer Layer;
    public int Order;
    public (int X, int Y, int Width, int Height) Clip;
}

/// <summary>A component that changes how everything below its object is painted: a canvas, a fading panel, a clipping window.</summary>
public interface IPaintScope
{
    void Enter(ref PaintState state);
}
