using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Multiplies the alpha of its object and everything below it, without changing the elements themselves.</summary>
public sealed class FadeGroup : Component, IPaintScope
{
    public float alpha = 1;

    /// <summary>Presses pass through its object and everything below it, and keys cannot select them.</summary>
    public bool ignoresPresses;

    public void Enter(ref PaintState state) => state.Tint = state.Tint.WithAlpha(state.Tint.A * Math.Clamp(alpha, 0, 1));
}
