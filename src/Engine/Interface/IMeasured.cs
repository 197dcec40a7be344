using System.Numerics;

namespace Engine.Interface;

/// <summary>A component that knows how large its content is.</summary>
interface IMeasured
{
    /// <summary>The size that the content needs within a room. An infinite side of the room is not limited.</summary>
    Vector2 Measure(Vector2 room);
}
