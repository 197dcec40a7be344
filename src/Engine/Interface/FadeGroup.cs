using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Multiplies the alpha of everything seen below its object, without touching the elements' own.</summary>
public sealed class FadeGroup : Component, IPaintScope
{
    public float alpha = 1;

    /// <summary>Taps go through everything below it.</summary>
    public bool untouchable;

    public void Enter(ref PaintState state) => state.Tint = state.Tint.WithAlpha(state.Tint.A * Math.Clamp(alpha, 0, 1));
}
