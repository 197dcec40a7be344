using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// What a collider looks like in its own space: convex pieces of points, each piece ending before its entry in
/// <paramref name="Ends"/>, all rounded by a radius.
/// </summary>
sealed record Form(Vector2[] Points, int[] Ends, float Radius = 0);
