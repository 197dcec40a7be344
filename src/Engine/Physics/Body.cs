using System.Numerics;
using Engine.Objects;

namespace Engine.Physics;

/// <summary>How a surface takes touch: 0 friction is slippery, bounce 1 gives a whole blow back.</summary>
public readonly record struct Material(float Friction, float Bounce)
{
    public static Material Slippery => new(0, 0);
}

/// <summary>
/// Lets an object move by the laws of physics: it falls, is pushed, and stops at solid colliders. All values are in
/// world units and seconds and are true at once; the object itself moves with each step.
/// </summary>
public sealed partial class Body : Component
{
    Vector2 velocity;
    Material? material;
    float held;

    /// <summary>Multiplies <see cref="Physics.Gravity"/>.</summary>
    public float GravityScale { get; set; } = 1;

    public float Mass { get; set; } = 1;

    /// <summary>The part of its velocity that is lost per second.</summary>
    public float Damping { get; set; }

    /// <summary>Moves only by its position and velocity: nothing stops or pushes it, and it does not fall.</summary>
    public bool IsKinematic { get; set; }

    /// <summary>Never tips over; <see cref="AngularVelocity"/> stays without effect.</summary>
    public bool FixedRotation { get; set; }

    /// <summary>Falls through one-way platforms as long as it is on.</summary>
    [NotAuthored] public bool DropsThrough { get; set; }

    /// <summary>Whose velocity is set before each step walks by its own power: the ground's friction takes nothing from it.</summary>
    [NotAuthored]
    public Vector2 Velocity
    {
        get => velocity;
        set
        {
            if (!float.IsFinite(value.X + value.Y)) throw new ArgumentException($"{this} cannot move by {value}");
            velocity = value;
            IsWalking = value.X != 0;
        }
    }

    /// <summary>In degrees per second, counter-clockwise.</summary>
    [NotAuthored] public float AngularVelocity { get; set; }

    /// <summary>Goes before the friction and bounce of its colliders; null = theirs.</summary>
    [NotAuthored]
    public Material? Material
    {
        get => material;
        set
        {
            if (material == value) return;
            material = value;
            foreach (var collider in Colliders) collider.Solid.UpdateSurface();
        }
    }

    /// <summary>A blow at its centre; the next line reads the new velocity.</summary>
    public void AddImpulse(Vector2 impulse)
    {
        if (!IsKinematic) velocity += impulse / Math.Max(Mass, 1e-4f);
    }

    /// <summary>Stops it in its way for some seconds. Whatever sets or pushes it meanwhile is felt afterwards.</summary>
    public void Hold(float seconds) => held = Math.Max(held, seconds);
}
