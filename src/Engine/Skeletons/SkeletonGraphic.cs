using System.Numerics;

namespace Engine.Skeletons;

/// <summary>
/// A figure in the interface, with its feet at the object's place, drawn in the canvas's order. At size 1 a hunter is
/// 320 canvas units high. It keeps moving while the game is paused.
/// </summary>
public sealed class SkeletonGraphic : SkeletonRenderer
{
    public SkeletonGraphic() => unscaledTime = true;

    protected internal override bool SortsWithCanvas => true;

    public override Matrix3x2 ToObject => Matrix3x2.CreateScale(Skeleton.UnitsPerWorldUnit) * base.ToObject;
}
