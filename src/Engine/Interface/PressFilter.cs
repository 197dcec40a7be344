using System.Numerics;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>
/// Ignores presses that were meant for what was there before. A player needs a moment to notice that a click has brought up
/// something else under the finger, or under the ring of the keys. So a press at the place of the last click counts:
/// <list type="bullet">
/// <item>at once for the element that was clicked, unless the click has changed its meaning, see <see cref="Renew"/>;</item>
/// <item>for any other element after <see cref="Pace.Notice"/> seconds;</item>
/// <item>for a button that takes something from the player only if the present series of presses began on it, or after a rest.</item>
/// </list>
/// Presses elsewhere always count. Arrow keys move the ring on purpose, so the press after them counts, too.
/// </summary>
public static class PressFilter
{
    /// <param name="Notice">Seconds from a click until a press at the same place can mean another element.</param>
    /// <param name="Rest">Seconds without a press that end a series.</param>
    readonly record struct Pace(double Notice, double Rest);

    static readonly Pace finger = new(0.4, 0.6), key = new(0.3, 0.35);

    const float SamePlace = 24;   // canvas units
    static readonly Vector2 ring = new(-10000);   // stands for the place of all key presses: far from every pixel

    // Weak, because they must not keep the scene of their elements.
    static readonly WeakReference<GameObject?> clicked = new(null), first = new(null), latest = new(null);
    static Vector2 clickedAt, latestAt;
    static double clickTime, seriesStart, latestTime;
    static Pace pace;

    static PressFilter() => Reset();

    internal static void Reset() => clickTime = seriesStart = latestTime = double.NegativeInfinity;

    /// <summary>Notes a press of finger or mouse. Returns false if it must be ignored.</summary>
    internal static bool Press(GameObject? met, Vector2 at) => Press(met, at, finger);

    /// <summary>Notes a press of the key that chooses. Returns false if it must be ignored.</summary>
    internal static bool PressKey(GameObject selected) => Press(selected, ring, key);

    /// <summary>Notes a press of the key that chooses while the ring was on its way to another element.</summary>
    internal static void PressKeyInVain()
    {
        Press(null, ring, key);
        StopPaying();
    }

    static bool Press(GameObject? met, Vector2 at, Pace by)
    {
        if (HasRested || !IsSamePlace(at, latestAt))
        {
            first.SetTarget(met);
            seriesStart = Clock.RealNow;
        }
        latest.SetTarget(met);
        (latestAt, latestTime, pace) = (at, Clock.RealNow, by);
        return Clock.RealNow >= clickTime + by.Notice || IsClicked(met) || !IsSamePlace(at, clickedAt);
    }

    static bool HasRested => Clock.RealNow > latestTime + pace.Rest;
    static bool IsSamePlace(Vector2 a, Vector2 b) => (a - b).Length() <= SamePlace * Canvas.PixelsPerUnit;

    /// <summary>The latest press has clicked the element.</summary>
    internal static void Click(GameObject element, Vector2 at)
    {
        clicked.SetTarget(element);
        (clickedAt, clickTime) = (at, Clock.RealNow);
    }

    /// <summary>The latest press of the key has chosen the element.</summary>
    internal static void ClickByKey(GameObject element) => Click(element, ring);

    /// <summary>The element was clicked last, and means the same as then.</summary>
    internal static bool IsClicked(GameObject? element) => clicked.TryGetTarget(out var last) && ReferenceEquals(last, element);

    /// <summary>
    /// Call it when a click changes the meaning of its own element: the next item has closed up, an open scroll tells about
    /// itself. A double click does not reach the new meaning.
    /// </summary>
    public static void Renew()
    {
        if (clicked.TryGetTarget(out var element)) Pointers.Release(element);
        clicked.SetTarget(null);
    }

    /// <summary>Presses that follow without a rest pay for nothing more.</summary>
    public static void StopPaying() => first.SetTarget(null);

    /// <summary>The present series of presses began on this button, which has taken something from the player since then.</summary>
    /// <param name="costsSince">When it began to do so.</param>
    internal static bool MayPay(double costsSince)
    {
        if (HasRested) return true;   // called by code, or held for long
        first.TryGetTarget(out var a);
        latest.TryGetTarget(out var b);
        return ReferenceEquals(a, b) && seriesStart >= costsSince;
    }
}
