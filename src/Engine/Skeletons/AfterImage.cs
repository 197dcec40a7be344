using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;

namespace Engine.Skeletons;

/// <summary>A copy of a figure's pose that stays behind and fades: the trail of a fast fighter. It removes itself.</summary>
public sealed class AfterImage : Renderer, IFrame
{
    static readonly List<AfterImage> spare = [];

    readonly List<(Sprite Sprite, Matrix3x2 Place)> sheets = [];
    float left, whole;

    /// <summary>Leaves a copy of the figure's current pose in the world.</summary>
    /// <param name="order">The drawing order, in the figure's layer.</param>
    public static void Leave(SkeletonRenderer figure, int order, Color color, float seconds)
    {
        var image = spare.Count > 0 ? spare[^1] : new GameObject("after-image").Add(new AfterImage());
        spare.Remove(image);
        image.sheets.Clear();
        figure.Skeleton.Collect(image.sheets, figure.ToObject * figure.Object.WorldMatrix);
        (image.color, image.layer, image.order) = (color, figure.layer, order);
        (image.left, image.whole) = (seconds, seconds);
        image.Object.Show();
    }

    public void Frame()
    {
        left -= Clock.FrameSeconds;
        if (left > 0) return;
        Object.Hide();
        spare.Add(this);
    }

    protected internal override void OnDestroyed() => spare.Remove(this);

    protected internal override void Paint(DrawList list, in PaintState state)
    {
        var tint = color.WithAlpha(color.A * left / whole) * state.Tint;
        foreach (var (sprite, place) in sheets) list.AddSprite(sprite, place * state.ToWindow, tint, new Look(Flash: 0.6f));
    }
}
