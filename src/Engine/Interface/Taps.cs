using System.Numerics;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>
/// Taps that follow each other fast at one place, and strikes of the key that chooses. Whoever goes on tapping means what
/// he began on, not what has come up under the finger meanwhile; buttons that cost something ask for it.
/// </summary>
public static class Taps
{
    const double Finger = 0.6, Key = 0.35;   // seconds of rest after which it is a new tap
    const float SamePlace = 24;   // canvas units

    static readonly WeakReference<GameObject?> first = new(null), present = new(null);   // they must not keep their scene
    static double began, last, rest;
    static Vector2 place;

    static Taps() => Reset();

    internal static void Reset() => (began, last) = (double.NegativeInfinity, double.NegativeInfinity);

    internal static void Press(GameObject? met, Vector2 at) => Note(met, at, Finger);
    internal static void Strike(GameObject? met) => Note(met, Vector2.Zero, Key);

    static void Note(GameObject? met, Vector2 at, double pause)
    {
        if (HasRested || (at - place).Length() > SamePlace * Canvas.PixelsPerUnit)
        {
            first.SetTarget(met);
            began = Clock.RealNow;
        }
        present.SetTarget(met);
        (last, place, rest) = (Clock.RealNow, at, pause);
    }

    static bool HasRested => Clock.RealNow > last + rest;

    /// <summary>
    /// For a click that gives its own element another meaning: the next item has closed up, an open scroll tells about
    /// itself. The second half of a double click does not mean that.
    /// </summary>
    public static void Renew()
    {
        Pointers.Renew();
        ChoosingKey.Renew();
    }

    /// <summary>The present click is meant for what it meets, and for what that has been since then.</summary>
    internal static bool Mean(double since)
    {
        if (HasRested) return true;
        first.TryGetTarget(out var a);
        present.TryGetTarget(out var b);
        return ReferenceEquals(a, b) && began >= since;
    }
}
