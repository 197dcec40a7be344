using System.Numerics;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>
/// Presses at one place without a rest in between, by finger, mouse or key. References to elements are weak, because they must
/// not keep their scene.
/// </summary>
sealed class PressSeries(GameObject? met, Vector2 at, double sinceLast)
{
    const double Rest = 0.6;   // seconds without a press that end a series
    const float SamePlace = 24;   // canvas units between two presses at "the same place"

    /// <summary>Stands for the place of all key presses: far from every pixel.</summary>
    public static readonly Vector2 Keys = new(-10000);

    readonly WeakReference<GameObject?> first = new(met), latest = new(met);
    Vector2 place = at;   // of the latest press, in window pixels
    double latestTime = Clock.RealNow;

    /// <summary>When the series began, in real time.</summary>
    public double Start { get; } = Clock.RealNow;

    /// <summary>Seconds between the last two presses.</summary>
    public double Interval { get; private set; } = sinceLast;

    /// <summary>The element selected for keys disappeared during this series.</summary>
    public bool HasLostTarget { get; private set; }

    /// <summary>A series that is over, for the time before the first press.</summary>
    public static PressSeries None => new(null, Keys, 0) { latestTime = double.NegativeInfinity };

    /// <summary>Nothing was pressed for a while.</summary>
    public bool IsOver => Clock.RealNow > latestTime + Rest;

    /// <summary>The element that the latest press has met.</summary>
    public GameObject? Latest => latest.TryGetTarget(out var element) ? element : null;

    /// <summary>The series began on the element that the latest press has met.</summary>
    public bool BeganHere => ReferenceEquals(first.TryGetTarget(out var element) ? element : null, Latest);

    public bool IsAt(Vector2 other) => AreSame(place, other);

    /// <summary>Whether two places, in window pixels, count as the same.</summary>
    public static bool AreSame(Vector2 a, Vector2 b) => (a - b).Length() <= SamePlace * Canvas.PixelsPerUnit;

    /// <summary>Notes a press. Returns the series to which it belongs: this one or a new one.</summary>
    public PressSeries Add(GameObject? met, Vector2 at)
    {
        var interval = Clock.RealNow - latestTime;
        if (IsOver || !IsAt(at)) return new PressSeries(met, at, interval);
        latest.SetTarget(met);
        (place, latestTime, Interval) = (at, Clock.RealNow, interval);
        return this;
    }

    /// <summary>Forgets where the series began, so that it can pay for nothing but answers.</summary>
    public void ForgetStart() => first.SetTarget(null);

    /// <summary>The element selected for keys has disappeared. The next key presses belong to this series.</summary>
    public void LoseTarget()
    {
        ForgetStart();
        (place, latestTime, HasLostTarget) = (Keys, Clock.RealNow, true);
    }
}
