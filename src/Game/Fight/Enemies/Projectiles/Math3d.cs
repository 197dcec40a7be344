using System.Numerics;
using Engine.Physics;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>How to throw so that it lands where it should. Angles in degrees above the level unless the name says otherwise.</summary>
public static class Math3d
{
    const float Degrees = MathF.PI / 180;
    static readonly float gravity = Physics.Gravity.Length();

    /// <summary>
    /// The steep and the flat angle, in radians, that reach a point at that distance and height. False, and both 0, if
    /// the throw is too weak.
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
    /// How fast a throw at that angle must be to come down at a point. A point above the line of fire counts as level
    /// with the thrower; one straight above or below needs no speed.
    /// </summary>
    public static float GetSpeedWithAngleNew(Vector2 from, Vector2 to, float angle, float gravityScale)
    {
        var distance = Math.Abs(to.X - from.X);
        if (distance == 0) return 0;
        var (sin, cos) = MathF.SinCos(angle * Degrees);
        var fall = 2 * distance * sin - 2 * (to.Y - from.Y) * cos;
        if (!(fall > 0)) fall = 2 * distance * sin;
        return fall > 0 && cos > 0 ? distance * MathF.Sqrt(gravity * gravityScale / (cos * fall)) : 0;
    }

    /// <summary>The angle in radians for a throw of that speed; 0, level, if it cannot reach so far.</summary>
    public static float GetAngleWithSpeed(float speed, Vector2 from, Vector2 to, float gravityScale, bool steep)
    {
        LaunchAngle(speed, Math.Abs(to.X - from.X), to.Y - from.Y, gravity * gravityScale, out var high, out var low);
        return steep ? high : low;
    }

    /// <summary>The direction of a throw to the side that somebody faces.</summary>
    public static Vector2 Direction(float radians, int facing) => new(MathF.Cos(radians) * facing, MathF.Sin(radians));
}
