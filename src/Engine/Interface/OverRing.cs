using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>The ring of the keys passes behind it. For notices and signs, which stand over the edge of what they belong to.</summary>
public sealed class OverRing : Component, IPaintScope
{
    /// <summary>It stands on a sheet of its own, and points at things of others.</summary>
    public bool pointsElsewhere;

    public void Enter(ref PaintState state)
    {
        if (Selection.IsRinged(Object, pointsElsewhere)) state.Layer = SortingLayer.OverRing;
    }
}
