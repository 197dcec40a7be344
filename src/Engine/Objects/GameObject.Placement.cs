using System.Numerics;

namespace Engine.Objects;

/// <summary>Placement: x right, y up, angles in degrees counter-clockwise, all relative to the parent unless a name says world.</summary>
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

    /// <summary>Decides about the position if there is one.</summary>
    public Placement? Placement { get; private set; }

    internal void Put(Vector2 position)
    {
        if (localPosition == position) return;
        localPosition = position;
        PlaceChanged();
    }

    /// <summary>0 and negative values are legal.</summary>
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

    /// <summary>A half turn about the vertical axis: the object and all below it look the other way.</summary>
    public bool Mirrored
    {
        get => mirrored;
        set { if (mirrored != value) { mirrored = value; PlaceChanged(); } }
    }

    /// <summary>+1 looks right, -1 left.</summary>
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

    /// <summary>The direction of <see cref="Up"/> as an angle, 0 = upright.</summary>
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

    /// <summary>Its own upward direction in the world, length 1.</summary>
    public Vector2 Up => Direction(new Vector2(0, 1));

    /// <summary>Leads from the object's own space to the world.</summary>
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

    /// <summary>Raised when the layer or the place in the world has changed; for the place, once until it is read again.</summary>
    internal event Action? Changed;

    /// <summary>
    /// Moves the picture, and only the picture, of this object and all below it: bodies that step 50 times a second
    /// are drawn between their last two steps.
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

    /// <summary>Takes over a place in the world as far as position, turn, scale and mirroring can express it.</summary>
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

    /// <summary>See <see cref="Placement.OuterChanged"/>; an object without a placement hands it on.</summary>
    internal void OuterChanged()
    {
        if (Placement is not null) Placement.OuterChanged();
        else foreach (var child in children) child.OuterChanged();
    }

    internal void PlaceChanged()
    {
        // Who has never been read below an unread parent cannot know its place either.
        if (!isWorldKnown) return;
        isWorldKnown = false;
        Changed?.Invoke();
        foreach (var child in children) child.PlaceChanged();
    }
}
