using System.Numerics;

namespace Engine.Objects;

/// <summary>
/// Position in the world: x right, y up, angles in degrees counter-clockwise, all relative to the parent unless a name
/// says world.
/// </summary>
public sealed partial class GameObject
{
    const float Degrees = MathF.PI / 180;

    Vector2 localPosition;
    Vector2 scale = Vector2.One;
    float rotation;
    bool mirrored;
    Matrix3x2 world = Matrix3x2.Identity;
    bool isWorldKnown;

    public Vector2 LocalPosition
    {
        get
        {
            Placement?.Place();
            return localPosition;
        }
        set
        {
            if (Placement is not null) Placement.MoveTo(value);
            else Put(value);
        }
    }

    /// <summary>The component that computes the position; null if the position is simply set.</summary>
    public Placement? Placement { get; private set; }

    internal void Put(Vector2 position)
    {
        if (localPosition == position) return;
        localPosition = position;
        PlaceChanged();
    }

    /// <summary>May be 0 or negative.</summary>
    public Vector2 Scale
    {
        get => scale;
        set { if (scale != value) { scale = value; PlaceChanged(); } }
    }

    public float Rotation
    {
        get => rotation;
        set { if (rotation != value) { rotation = value; PlaceChanged(); } }
    }

    /// <summary>Flips the object and everything below it left to right.</summary>
    public bool Mirrored
    {
        get => mirrored;
        set { if (mirrored != value) { mirrored = value; PlaceChanged(); } }
    }

    /// <summary>1 faces right, -1 faces left.</summary>
    public int Facing
    {
        get => mirrored ? -1 : 1;
        set => Mirrored = value < 0;
    }

    public Vector2 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    /// <summary>The angle of <see cref="Up"/> in degrees; 0 is upright.</summary>
    public float WorldRotation
    {
        get => MathF.Atan2(-Up.X, Up.Y) / Degrees;
        set
        {
            var (sin, cos) = MathF.SinCos(value * Degrees);
            var up = new Vector2(-sin, cos);
            if (Parent is not null && Matrix3x2.Invert(Parent.WorldMatrix, out var back)) up = Vector2.TransformNormal(up, back);
            Rotation = MathF.Atan2(mirrored ? up.X : -up.X, up.Y) / Degrees;
        }
    }

    /// <summary>The object's upward direction in the world, as a unit vector.</summary>
    public Vector2 Up => Direction(new Vector2(0, 1));

    /// <summary>Transforms points from the object's own space to the world.</summary>
    public Matrix3x2 WorldMatrix
    {
        get
        {
            if (isWorldKnown) return world;
            Placement?.Place();
            world = Parent is null ? LocalMatrix : LocalMatrix * Parent.WorldMatrix;
            isWorldKnown = true;
            return world;
        }
    }

    /// <summary>Raised when the layer or the world position has changed. For the position, only once until it is read again.</summary>
    internal event Action? Changed;

    /// <summary>
    /// Shifts where the object and everything below it are drawn, without moving them. Smooths the motion of bodies,
    /// which move only 50 times a second.
    /// </summary>
    public Vector2 DrawOffset { get; set; }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, WorldMatrix);

    public Vector2 ToLocal(Vector2 point) =>
        Matrix3x2.Invert(WorldMatrix, out var back) ? Vector2.Transform(point, back) : Vector2.Zero;

    Matrix3x2 LocalMatrix
    {
        get
        {
            var side = mirrored ? -1 : 1;
            if (rotation == 0) return new Matrix3x2(scale.X * side, 0, 0, scale.Y, localPosition.X, localPosition.Y);

            var (sin, cos) = MathF.SinCos(rotation * Degrees);
            return new Matrix3x2(cos * scale.X * side, sin * scale.X, -sin * scale.Y * side, cos * scale.Y, localPosition.X, localPosition.Y);
        }
    }

    Vector2 Direction(Vector2 own)
    {
        var inWorld = Vector2.TransformNormal(own, WorldMatrix);
        return inWorld.LengthSquared() > 0 ? Vector2.Normalize(inWorld) : own;
    }

    /// <summary>Sets position, rotation, scale and mirroring to match a world matrix; skew is lost.</summary>
    void SetWorldMatrix(in Matrix3x2 wanted)
    {
        var local = wanted;
        if (Parent is not null)
        {
            if (!Matrix3x2.Invert(Parent.WorldMatrix, out var back)) return;
            local = wanted * back;
        }

        var (signX, signY) = (scale.X < 0 ? -1 : 1, scale.Y < 0 ? -1 : 1);
        var right = new Vector2(local.M11, local.M12);
        var up = new Vector2(local.M21, local.M22);
        if (local.GetDeterminant() != 0) mirrored = local.GetDeterminant() * signX * signY < 0;
        if (mirrored) right.X = -right.X;
        if (right != Vector2.Zero) rotation = MathF.Atan2(right.Y * signX, right.X * signX) / Degrees;
        scale = new Vector2(right.Length() * signX, up.Length() * signY);
        PlaceChanged();
        LocalPosition = local.Translation;
    }

    /// <summary>See <see cref="Placement.OuterChanged"/>. An object without a placement passes the call on to its children.</summary>
    internal void OuterChanged()
    {
        if (Placement is not null) Placement.OuterChanged();
        else foreach (var child in children) child.OuterChanged();
    }

    internal void PlaceChanged()
    {
        // If this matrix is outdated already, so are those of all children.
        if (!isWorldKnown) return;
        isWorldKnown = false;
        Changed?.Invoke();
        foreach (var child in children) child.PlaceChanged();
    }
}
