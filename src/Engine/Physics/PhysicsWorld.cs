namespace Engine.Physics;

/// <summary>All bodies and colliders of a world.</summary>
public sealed class PhysicsWorld
{
    /// <summary>Moves the bodies, then raises the contacts.</summary>
    internal void Step(float seconds) { }

    /// <summary>Places the pictures of moving bodies between their last two steps; 0 = at the last but one, 1 = at the last.</summary>
    internal void Blend(float part) { }
}
