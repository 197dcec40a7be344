using System.Numerics;

namespace Engine;

/// <summary>The game's random source. A test gives a seeded one to play the same scene again.</summary>
public static class Dice
{
    public static Random Source { get; set; } = new();

    /// <summary>0 up to but not including 1.</summary>
    public static float Value => Source.NextSingle();

    /// <summary>From <paramref name="min"/> up to but not including <paramref name="max"/>; an empty range gives min.</summary>
    public static int Range(int min, int max) => max <= min ? min : Source.Next(min, max);

    /// <summary>Both ends can come.</summary>
    public static float Range(float min, float max) => min + (max - min) * (float)(Source.Next() / (double)(int.MaxValue - 1));

    public static T Pick<T>(IReadOnlyList<T> items) => items[Range(0, items.Count)];

    /// <summary>A point in the disc of radius 1, all places alike.</summary>
    public static Vector2 InDisc()
    {
        var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(Value);
    }
}
