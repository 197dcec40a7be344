using System.Numerics;
using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Its object, and everything below it, can be seen and pressed only within its rectangle.</summary>
public sealed class ClipWindow : Component, IPaintScope
{
    public void Enter(ref PaintState state)
    {
        if (Object.Placement is not Rect rect) return;

        var toWindow = Object.WorldMatrix * state.ToWindow;
        var (a, b) = (Vector2.Transform(rect.Min, toWindow), Vector2.Transform(rect.Max, toWindow));
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
        if (state.Clip.Width > 0)
        {
            min = Vector2.Max(min, new Vector2(state.Clip.X, state.Clip.Y));
            max = Vector2.Min(max, new Vector2(state.Clip.X + state.Clip.Width, state.Clip.Y + state.Clip.Height));
        }
        var (x, y) = ((int)MathF.Round(min.X), (int)MathF.Round(min.Y));

        // A width of 0 would mean no clipping at all.
        state.Clip = (x, y, Math.Max(1, (int)MathF.Round(max.X) - x), Math.Max(0, (int)MathF.Round(max.Y) - y));
    }
}
