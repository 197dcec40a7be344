using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>The ring of the keys passes behind it. For notices and signs, which stand over the edge of what they belong to.</summary>
public sealed class OverRing : Component, IPaintScope
{
    public void Enter(ref PaintState state)
    {
        if (Selection.IsRinged(Object)) state.Layer = SortingLayer.OverRing;
    }
}
