using System.Diagnostics;
using Engine;

namespace Desktop;

/// <summary>
/// Tells the game when the player turns away and comes back: another window in front, this one minimised, the machine
/// asleep or stuck for long.
/// </summary>
sealed class Presence(World world)
{
    const double LongStall = 3;   // seconds without a picture after which timers are to be counted anew

    readonly Stopwatch watch = Stopwatch.StartNew();
    double lastSeconds;
    DateTime lastDate = DateTime.UtcNow;
    bool isHere = true;

    /// <summary>Answers whether the player has just left or returned.</summary>
    public bool Update(bool focused, bool minimised)
    {
        var woken = HasSlept();
        var here = focused && !minimised;
        if (here == isHere)
        {
            if (woken && here) world.Paused(false);
            return woken;
        }

        isHere = here;
        world.Focused(here);
        world.Paused(!here);
        return true;
    }

    /// <summary>For a moment: a fight waits until the player goes on.</summary>
    public void LookAway()
    {
        if (!isHere) return;
        world.Paused(true);
        world.Paused(false);
    }

    /// <summary>Some clocks stand still while the machine sleeps, the calendar never does.</summary>
    bool HasSlept()
    {
        var (seconds, date) = (watch.Elapsed.TotalSeconds, DateTime.UtcNow);
        var missed = Math.Max(seconds - lastSeconds, (date - lastDate).TotalSeconds);
        (lastSeconds, lastDate) = (seconds, date);
        return missed > LongStall;
    }
}
