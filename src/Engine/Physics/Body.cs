using System.Numerics;
using Engine.Objects;

namespace Engine.Physics;

/// <summary>Friction and bounce of a surface: friction 0 is slippery, bounce 1 returns an impact in full.</summary>
public readonly record struct Material(float Friction, float Bounce)
{
    public static Material Slippery => new(0, 0);
}

/// <summary>
/// Moves an object by physics: it falls, is pushed, and stops at solid colliders. Values are in world units and
/// seconds. They change immediately; the object moves with the next step.
/// </summary>
public sealed partial class Body : Component
{
    Vector2 velocity;
    Material? material;
    float held;

    /// <summary>Multiplies <see cref="Physics.Gravity"/>.</summary>
    public float GravityScale { get; set; } = 1;

    public float Mass { get; set; } = 1;

    /// <summary>Part of the velocity that is lost per second.</summary>
    public float Damping { get; set; }

    /// <summary>Moves only by its position and velocity: nothing stops or pushes it, and it does not fall.</summary>
    public bool IsKinematic { get; set; }

    /// <summary>Never rotates; <see cref="AngularVelocity"/> has no effect.</summary>
    public bool FixedRotation { get; set; }

    /// <summary>Lets the body fall through one-way platforms.</summary>
    [NotAuthored] public bool DropsThrough { get; set; }

    /// <summary>
    /// Relative to the moving platform on which the body stands, so that fighters walk and attack there as on firm ground. The upward speed
    /// of a jump is absolute. A body that is given a horizontal velocity before each step counts as walking: friction does not slow it down.
    /// </summary>
    [NotAuthored]
    public Vector2 Velocity
    {
        get => velocity;
        set
        {
            if (!float.IsFinite(value.X + value.Y)) throw new ArgumentException($"{this} cannot move by {value}");
            velocity = value;
            IsWalking = value.X != 0 && !IsKinematic;
        }
    }

    /// <summary>In degrees per second, counter-clockwise.</summary>
    [NotAuthored] public float AngularVelocity { get; set; }

    /// <summary>Overrides the friction and bounce of its colliders; null uses theirs.</summary>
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

    /// <summary>Pushes the body at its centre. <see cref="Velocity"/> changes immediately.</summary>
    public void AddImpulse(Vector2 impulse)
    {
        if (!IsKinematic) velocity += impulse / Math.Max(Mass, 1e-4f);
    }

    /// <summary>Stops the body for some seconds. Velocities and impulses it gets meanwhile take effect afterwards.</summary>
    public void Hold(float seconds) => held = Math.Max(held, seconds);
}
