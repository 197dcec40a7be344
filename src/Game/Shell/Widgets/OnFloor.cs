using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Stands on the drawn floor of a full screen: the backdrop grows with high windows, and its floor goes down.</summary>
public sealed class OnFloor : Component, IFrame
{
    const float Usual = 1080;

    /// <summary>The floor's height in the usual window, from the middle.</summary>
    public float floor = -405;

    protected override void OnEnabled() => Frame();

    public void Frame() => ((Rect)Object.Placement!).At = new Vector2(0, floor * (Math.Max(1, Canvas.Size.Y / Usual) - 1));
}
