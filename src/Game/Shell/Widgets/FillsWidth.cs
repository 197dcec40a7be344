using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Grows scenery evenly until it is as wide as the window; in narrow ones it keeps its size.</summary>
public sealed class FillsWidth : Component, IFrame
{
    protected override void OnEnabled() => Frame();

    public void Frame()
    {
        var scale = Math.Max(1, Canvas.Size.X / ((Rect)Object.Placement!).Width);
        if (Object.Scale.X != scale) Object.Scale = new Vector2(scale);
    }
}
