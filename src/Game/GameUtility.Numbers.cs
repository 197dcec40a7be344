using System.Numerics;

namespace Game;

// Small reckonings.
partial class GameUtility
{
    /// <summary>The remainder that is never negative: -1 mod 5 is 4.</summary>
    public static int Mod(int x, int m) => (x % m + m) % m;

    /// <summary>The point at t of a curve from a to o that is drawn towards b.</summary>
    public static Vector2 CalculatePoint(float t, Vector2 a, Vector2 b, Vector2 o) =>
        (1 - t) * (1 - t) * a + 2 * (1 - t) * t * b + t * t * o;

    /// <summary>A level's number as three digits: 007.</summary>
    public static string GetLevel(int level) => level.ToString("000", System.Globalization.CultureInfo.InvariantCulture);
}
