using System.Numerics;

namespace Game.Fight.Combat;

/// <summary>Moves values a step toward a goal.</summary>
static class Interpolation
{
    /// <summary>Changes a number toward a goal by at most that much.</summary>
    public static float MoveToward(float from, float goal, float most) =>
        Math.Abs(goal - from) <= most ? goal : from + Math.Sign(goal - from) * most;

    /// <summary>Turns part of the way from one vector to another around the origin. Direction and length change evenly.</summary>
    public static Vector2 TurnToward(Vector2 from, Vector2 to, float part)
    {
        var turn = MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)) * part;
        var length = from.Length();
        if (length == 0) return to * part;
        return Vector2.Transform(from, Matrix3x2.CreateRotation(turn)) * ((length + (to.Length() - length) * part) / length);
    }
}
