using System.Numerics;

namespace Engine.Interface;

/// <summary>A component that knows how large its content is.</summary>
interface IMeasured
{
    /// <summary>The size it needs where it may fill that room; an infinite side is free.</summary>
    Vector2 Measure(Vector2 room);
}
