using System.Numerics;

namespace Game.Combat;

/// <summary>Small steps towards a goal.</summary>
static class Motion
{
    /// <summary>At most that far.</summary>
    public static float Toward(float from, float to, float most) =>
        Math.Abs(to - from) <= most ? to : from + Math.Sign(to - from) * most;

    /// <summary>A part of the way round the origin: direction and distance change evenly.</summary>
    public static Vector2 Round(Vector2 from, Vector2 to, float part)
    {
        var turn = MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)) * part;
        var length = from.Length();
        if (length == 0) return to * part;
        return Vector2.Transform(from, Matrix3x2.CreateRotation(turn)) * ((length + (to.Length() - length) * part) / length);
    }
}
