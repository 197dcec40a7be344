using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// A collider's outline in its own space: convex pieces, rounded by a radius. <paramref name="Ends"/> has the index
/// after each piece's last point.
/// </summary>
sealed record Form(Vector2[] Points, int[] Ends, float Radius = 0);
