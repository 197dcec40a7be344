using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Grows scenery evenly until it is as wide as what holds it; where that is narrow it keeps its size.</summary>
public sealed class FillsWidth : Component, IFrame
{
    const float Sink = 82;   // units by which something hangs lower in scenery of twice the size

    /// <summary>Leaves room for what hangs above it and does not grow.</summary>
    public Rect? hanging;

    protected override void OnEnabled() => Frame();

    public void Frame()
    {
        var (before, scale) = (Object.Scale.X, Math.Max(1, Object.Parent!.Placement is Rect room ? room.Width / ((Rect)Object.Placement!).Width : 1));
        if (before == scale) return;
        Object.Scale = new Vector2(scale);
        hanging?.At -= new Vector2(0, Sink * (scale - before));
    }
}
