using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Leaves the sides of very wide windows free, so that the content stays together.</summary>
public sealed class SafeAreaHandler : Component, IFrame
{
    const float Widest = 2.4f;   // width relative to the height: 21:9 screens, which are a little wider than their name says

    protected override void OnEnabled() => Frame();

    public void Frame()
    {
        var free = MathF.Max(0, Canvas.Size.X - Canvas.Size.Y * Widest) / 2;
        var rect = (Rect)Object.Placement!;
        if (rect.OffsetMin.X != free) (rect.OffsetMin, rect.OffsetMax) = (new Vector2(free, 0), new Vector2(-free, 0));
    }
}
