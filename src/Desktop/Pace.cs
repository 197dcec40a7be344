using System.Diagnostics;

namespace Desktop;

/// <summary>Says how much time each picture stands for, and keeps the loop from running faster than the screen shows.</summary>
sealed class Pace
{
    const int Sample = 12;   // pictures after which it is clear whether the driver waits for the screen

    /// <summary>
    /// Part of each refresh that is forgiven: most screens are a little slower or faster than they say, and take the game
    /// along. Paid back, it would be a jolt every few seconds.
    /// </summary>
    const double Forgiven = 0.005;

    readonly Stopwatch watch = Stopwatch.StartNew();
    double refresh;
    double last, drift;
    double sampleStart, due;
    int sampled;
    bool driverWaits = true;

    /// <summary>Of the screen on which the window stands.</summary>
    public int RefreshRate { set => refresh = 1.0 / (value is >= 30 and <= 500 ? value : 60); }

    /// <summary>
    /// Seconds since the last call. The screen shows pictures evenly though they are measured unevenly, so a time is
    /// taken as a whole number of refreshes; what this adds or drops is kept and paid back.
    /// </summary>
    /// <param name="evenly">Otherwise pictures do not wait for the screen, and time is taken as it is.</param>
    public double Measure(bool evenly)
    {
        var now = watch.Elapsed.TotalSeconds;
        var measured = now - last;
        last = now;
        if (!evenly) return measured;

        var refreshes = Math.Round(measured / refresh);
        drift += measured - refreshes * refresh;
        drift -= Math.Clamp(drift, -measured * Forgiven, measured * Forgiven);
        if (Math.Abs(drift) > refresh * 0.75)
        {
            refreshes += Math.Sign(drift);
            drift -= Math.Sign(drift) * refresh;
        }
        return Math.Max(0, refreshes) * refresh;
    }

    /// <summary>
    /// Sleeps until the next picture is due if showing one did not wait for the screen: some drivers never do, and
    /// none does for a window that cannot be seen, or without a picture.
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

    /// <summary>The window was hidden, shown or moved to another screen: find out anew who waits.</summary>
    public void Restart() => (driverWaits, sampled) = (true, 0);
}
