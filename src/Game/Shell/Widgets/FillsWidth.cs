using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Enlarges scenery to the width of its parent. Never makes it smaller.</summary>
public sealed class FillsWidth : Component, IFrame
{
    const float SinkUnits = 270;   // canvas units down per 100 % enlargement, so that feet stay on the floor
    const float HangingSinkUnits = 82;   // canvas units for hanging objects, so that their ropes stay below the names

    const float MostHangingScale = 1.15f;   // there is no more room under the ropes

    /// <summary>Something that hangs in the scenery and must stay below the names above it.</summary>
    public Rect? hanging;

    protected override void OnEnabled() => Frame();

    public void Frame()
    {
        var (before, scale) = (Object.Scale.X, Math.Max(1, Object.Parent!.Placement is Rect room ? room.Width / ((Rect)Object.Placement!).Width : 1));
        if (before == scale) return;
        Object.Scale = new Vector2(scale);
        ((Rect)Object.Placement!).At -= new Vector2(0, SinkUnits * (scale - before));
        if (hanging is null) return;
        hanging.At -= new Vector2(0, HangingSinkUnits * (scale - before));
        hanging.Object.Scale = new Vector2(Math.Min(1, MostHangingScale / scale));
    }
}
