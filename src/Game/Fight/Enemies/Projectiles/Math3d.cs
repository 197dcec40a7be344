using System.Numerics;
using Engine.Physics;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>Computes angles and speeds of throws.</summary>
public static class Math3d
{
    const float RadiansPerDegree = MathF.PI / 180;
    static readonly float gravity = Physics.Gravity.Length();

    /// <summary>
    /// Computes the steep and the flat angle, in radians, at which a throw reaches a point at that distance and height. Returns
    /// false, and both are 0, if the throw is too slow.
    /// </summary>
    public static bool LaunchAngle(float speed, float distance, float height, float gravity, out float steep, out float flat)
    {
        (steep, flat) = (0, 0);
        if (!(distance > 0) || !(gravity > 0)) return false;

        var square = speed * speed;
        var rest = square * square - gravity * (gravity * distance * distance + 2 * height * square);
        if (rest < 0) return false;
        steep = MathF.Atan((square + MathF.Sqrt(rest)) / (gravity * distance));
        flat = MathF.Atan((square - MathF.Sqrt(rest)) / (gravity * distance));
        return true;
    }

    /// <summary>
    /// The speed at which a throw lands on a point. The angle is in degrees above the horizontal. A point above the line of fire
    /// counts as level with the thrower; for one straight above or below the result is 0.
    /// </summary>
    public static float GetSpeedWithAngleNew(Vector2 from, Vector2 to, float angle, float gravityScale)
    {
        var distance = Math.Abs(to.X - from.X);
        if (distance == 0) return 0;
        var (sin, cos) = MathF.SinCos(angle * RadiansPerDegree);
        var fall = 2 * distance * sin - 2 * (to.Y - from.Y) * cos;
        if (!(fall > 0)) fall = 2 * distance * sin;
        return fall > 0 && cos > 0 ? distance * MathF.Sqrt(gravity * gravityScale / (cos * fall)) : 0;
    }

    /// <summary>The angle, in radians, at which a throw of that speed lands on a point; 0 if the point is out of range.</summary>
    public static float GetAngleWithSpeed(float speed, Vector2 from, Vector2 to, float gravityScale, bool steep)
    {
        LaunchAngle(speed, Math.Abs(to.X - from.X), to.Y - from.Y, gravity * gravityScale, out var high, out var low);
        return steep ? high : low;
    }

    /// <summary>The direction of a throw at that angle, toward the side that the thrower faces.</summary>
    public static Vector2 Direction(float radians, int facing) => new(MathF.Cos(radians) * facing, MathF.Sin(radians));
}
