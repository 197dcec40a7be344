using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Keeps what it holds together in the middle of a very wide window; the sides stay free.</summary>
public sealed class SafeAreaHandler : Component, IFrame
{
    const float Widest = 2.4f;   // screens that are sold as 21:9 are a little wider

    protected override void OnEnabled() => Frame();

    public void Frame()
    {
        var free = MathF.Max(0, Canvas.Size.X - Canvas.Size.Y * Widest) / 2;
        var rect = (Rect)Object.Placement!;
        if (rect.OffsetMin.X != free) (rect.OffsetMin, rect.OffsetMax) = (new Vector2(free, 0), new Vector2(-free, 0));
    }
}
