using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>
/// Keeps an element on the floor of a full-screen backdrop. The backdrop grows in high windows, and its floor moves down.
/// </summary>
public sealed class OnFloor : Component, IFrame
{
    const float UsualCanvasHeight = 1080;

    /// <summary>The floor's height in a 16:9 window, in canvas units from the middle.</summary>
    public float floor = -405;

    protected override void OnEnabled() => Frame();

    public void Frame() => ((Rect)Object.Placement!).At = new Vector2(0, floor * (Math.Max(1, Canvas.Size.Y / UsualCanvasHeight) - 1));
}
