using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Gives its object, and everything below it, another order than that of the canvas: a flying card in front of everything.</summary>
public sealed class OwnOrder : Component, IPaintScope
{
    public SortingLayer layer = SortingLayer.UI;
    public int order;   // within the layer; higher is further in front

    public void Enter(ref PaintState state)
    {
        state.Layer = layer;
        state.Order = order;
    }
}
