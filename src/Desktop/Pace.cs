using System.Diagnostics;

namespace Desktop;

/// <summary>Measures the time that each picture covers, and keeps the loop from running faster than the screen's refresh rate.</summary>
sealed class Pace
{
    const int Sample = 12;   // pictures after which it is known whether the driver waits for the screen

    /// <summary>
    /// Part of each refresh that is ignored as drift: most screens run slightly slower or faster than they report.
    /// Correcting it would cause a visible jolt every few seconds.
    /// </summary>
    const double IgnoredDrift = 0.005;

    readonly Stopwatch watch = Stopwatch.StartNew();
    double refresh;
    double last, drift;
    double sampleStart, due;
    int sampled;
    bool driverWaits = true;

    /// <summary>Refresh rate of the window's screen, in pictures per second.</summary>
    public int RefreshRate { set => refresh = 1.0 / (value is >= 30 and <= 500 ? value : 60); }

    /// <summary>
    /// Returns the seconds since the last call, rounded to whole refreshes: the screen shows pictures evenly even if
    /// they are measured unevenly. The rounding error is kept and corrected later.
    /// </summary>
    /// <param name="evenly">False if pictures do not wait for the screen: the time is then not rounded.</param>
    public double Measure(bool evenly)
    {
        var now = watch.Elapsed.TotalSeconds;
        var measured = now - last;
        last = now;
        if (!evenly) return measured;

        var refreshes = Math.Round(measured / refresh);
        drift += measured - refreshes * refresh;
        drift -= Math.Clamp(drift, -measured * IgnoredDrift, measured * IgnoredDrift);
        if (Math.Abs(drift) > refresh * 0.75)
        {
            refreshes += Math.Sign(drift);
            drift -= Math.Sign(drift) * refresh;
        }
        return Math.Max(0, refreshes) * refresh;
    }

    /// <summary>
    /// Sleeps until the next picture is due, unless the driver has already waited for the screen. Some drivers never
    /// wait, and none does for a hidden window or without a new picture.
    /// </summary>
    public void Wait(bool hasShown)
    {
        var now = watch.Elapsed.TotalSeconds;
        if (driverWaits && hasShown)
        {
            due = now;
            if (sampled++ == 0) sampleStart = now;
            if (sampled <= Sample) return;
            driverWaits = now - sampleStart > Sample * refresh * 0.9;
            sampled = 0;
            return;
        }

        due = Math.Max(due + refresh, now - refresh);
        if (due > now) Thread.Sleep(TimeSpan.FromSeconds(due - now));
    }

    /// <summary>Call it when the window was hidden, shown or moved to another screen: tests again whether the driver waits.</summary>
    public void Restart() => (driverWaits, sampled) = (true, 0);
}
