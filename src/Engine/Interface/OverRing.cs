using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Keeps its object in front of the selection ring. For notices and signs that overlap the edge of the selected element.</summary>
public sealed class OverRing : Component, IPaintScope
{
    /// <summary>Also in front of the ring round elements of other panels: for the pointer hand.</summary>
    public bool pointsElsewhere;

    public void Enter(ref PaintState state)
    {
        if (Selection.TouchesRing(Object, pointsElsewhere)) state.Layer = SortingLayer.OverRing;
    }
}
