using System.Numerics;

namespace Engine;

/// <summary>The game's random numbers. Tests set a seeded source to play the same scene again.</summary>
public static class Dice
{
    public static Random Source { get; set; } = new();

    /// <summary>A number from 0 up to but not including 1.</summary>
    public static float Value => Source.NextSingle();

    /// <summary>A whole number from <paramref name="min"/> up to but not including <paramref name="max"/>; min if the range is empty.</summary>
    public static int Range(int min, int max) => max <= min ? min : Source.Next(min, max);

    /// <summary>A number from min to max, both included.</summary>
    public static float Range(float min, float max) => min + (max - min) * (float)(Source.Next() / (double)(int.MaxValue - 1));

    public static T Pick<T>(IReadOnlyList<T> items) => items[Range(0, items.Count)];

    /// <summary>A point in the unit circle, evenly distributed.</summary>
    public static Vector2 InDisc()
    {
        var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(Value);
    }
}
