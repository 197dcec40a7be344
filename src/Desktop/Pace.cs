using System.Diagnostics;

namespace Desktop;

/// <summary>Says how much time each picture stands for, and keeps the loop from running faster than the screen shows.</summary>
sealed class Pace(int refreshRate)
{
    const int Sample = 12;   // pictures after which it is clear whether the driver waits for the screen

    readonly double refresh = 1.0 / (refreshRate is >= 30 and <= 500 ? refreshRate : 60);
    readonly Stopwatch watch = Stopwatch.StartNew();
    double last, drift;
    double sampleStart, due;
    int sampled;
    bool driverWaits = true;

    /// <summary>
    /// Seconds since the last call. The screen shows pictures evenly though they are measured unevenly, so a time is
    /// taken as a whole number of refreshes; what this adds or drops is kept and paid back.
    /// </summary>
    public double Measure()
    {
        var now = watch.Elapsed.TotalSeconds;
        var measured = now - last;
        last = now;

        var even = Math.Round(measured / refresh) * refresh;
        drift += measured - even;
        if (Math.Abs(drift) < refresh * 0.75) return even;

        var corrected = Math.Max(0, even + drift);
        drift = 0;
        return corrected;
    }

    /// <summary>
    /// Sleeps until the next picture is due if showing one did not wait for the screen: some drivers never do, and
    /// none does for a window that cannot be seen.
    /// </summary>
    public void Wait()
    {
        var now = watch.Elapsed.TotalSeconds;
        if (driverWaits)
        {
            if (sampled++ == 0) sampleStart = now;
            if (sampled <= Sample) return;
            driverWaits = now - sampleStart > Sample * refresh * 0.9;
            (sampled, due) = (0, now);
            return;
        }

        due = Math.Max(due + refresh, now - refresh);
        if (due > now) Thread.Sleep(TimeSpan.FromSeconds(due - now));
    }

    /// <summary>The window was hidden, shown or moved to another screen: find out anew who waits.</summary>
    public void Restart() => (driverWaits, sampled) = (true, 0);
}
