using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Grows scenery evenly until it is as wide as what holds it; where that is narrow it keeps its size.</summary>
public sealed class FillsWidth : Component, IFrame
{
    // Units for scenery of twice the size: by the first feet stay where they are, by the second ropes begin below the names above
    const float Sink = 270, HangingSink = 82;

    const float MostHanging = 1.15f;   // there is no more room below the ropes

    /// <summary>Leaves room for what hangs above it and does not grow, and for what stands below.</summary>
    public Rect? hanging;

    protected override void OnEnabled() => Frame();

    public void Frame()
    {
        var (before, scale) = (Object.Scale.X, Math.Max(1, Object.Parent!.Placement is Rect room ? room.Width / ((Rect)Object.Placement!).Width : 1));
        if (before == scale) return;
        Object.Scale = new Vector2(scale);
        ((Rect)Object.Placement!).At -= new Vector2(0, Sink * (scale - before));
        if (hanging is null) return;
        hanging.At -= new Vector2(0, HangingSink * (scale - before));
        hanging.Object.Scale = new Vector2(Math.Min(1, MostHanging / scale));
    }
}
