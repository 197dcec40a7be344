using System.Numerics;

namespace Engine.Physics;

/// <summary>Where a ray hit a collider. A miss has no collider and the point (0, 0).</summary>
public readonly record struct RayHit(Collider? Collider, Vector2 Point, float Distance)
{
    public bool IsHit => Collider is not null;
    public Body? Body => Collider?.Body;
    public T? Owner<T>() where T : class => Collider?.Owner<T>();
}
