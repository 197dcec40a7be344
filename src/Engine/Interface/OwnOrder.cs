using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Takes an element of the interface, with all below it, out of its canvas's order: a card in flight above everything.</summary>
public sealed class OwnOrder : Component, IPaintScope
{
    public SortingLayer layer = SortingLayer.UI;
    public int order;

    public void Enter(ref PaintState state)
    {
        state.Layer = layer;
        state.Order = order;
    }
}
