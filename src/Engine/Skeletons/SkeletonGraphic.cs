using System.Numerics;

namespace Engine.Skeletons;

/// <summary>
/// A figure on a screen: drawn in canvas units, its feet at the object's place, between its siblings in the canvas's
/// order. At size 1 a hunter stands 320 units high. It goes on while the game is paused.
/// </summary>
public sealed class SkeletonGraphic : SkeletonRenderer
{
    public SkeletonGraphic() => unscaledTime = true;

    protected internal override bool SortsWithCanvas => true;

    public override Matrix3x2 ToObject => Matrix3x2.CreateScale(Skeleton.UnitsPerWorldUnit) * base.ToObject;
}
