using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Enemies;

namespace Game.Fight.Hunters;

/// <summary>
/// Draws a light edge around a hunter's figure while enemies fill the space behind it, so that the player always finds the
/// hunter. Belongs on the figure's object.
/// </summary>
public sealed class CrowdEdge : Renderer, IFrame
{
    const float Thickness = 0.04f;   // in units
    const float LeastFill = 0.5f;   // share of the hunter's body with enemies behind it at which the edge appears
    const float FadeInSeconds = 0.35f;
    const float FadeOutSeconds = 0.8f;   // longer, so that the edge does not flicker while enemies move

    static readonly Look flat = new(Flash: 1);   // shows only the edge's colour

    /// <summary>Where the shape behind the figure is drawn. The figure covers all but its edge.</summary>
    static readonly Vector2[] offsets = [new(Thickness, 0), new(0, Thickness), new(-Thickness, 0), new(0, -Thickness)];

    SkeletonRenderer figure = null!;
    PlayerController hunter = null!;
    float strength;   // opacity of the edge

    protected override void OnCreated() => (figure, hunter) = (Get<SkeletonRenderer>()!, Owner<PlayerController>()!);

    protected override void OnEnabled() => strength = 0;

    public void Frame()
    {
        var isInCrowd = !hunter.isDead && Crowd.Fill(hunter.getDmgBox.Bounds) >= LeastFill;
        strength = Math.Clamp(strength + Clock.RealFrameSeconds / (isInCrowd ? FadeInSeconds : -FadeOutSeconds), 0, 1);
        (layer, order) = (figure.layer, figure.order - 1);
    }

    protected override void Paint(DrawList list, in PaintState state)
    {
        if (strength == 0) return;
        var place = figure.ToObject * Object.WorldMatrix;
        var tint = color.WithAlpha(strength * figure.color.A) * state.Tint;
        foreach (var offset in offsets)
            figure.Skeleton.Paint(list, place * Matrix3x2.CreateTranslation(offset) * state.ToWindow, tint, flat);
    }
}
