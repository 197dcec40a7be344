using System.Diagnostics;
using Engine;
using Engine.Input;
using Engine.Time;
using Game.Fight.Hunters;

namespace Desktop;

/// <summary>
/// Tells the game when the player leaves and returns: the window loses focus or is minimised, or the machine sleeps or
/// hangs for long.
/// </summary>
sealed class Presence(World world)
{
    const double LongStall = 3;   // seconds without a picture after which the game is told of a pause
    const double SecondsUntilScreenSaver = 60;   // without input; the screen saver may then start

    readonly Stopwatch watch = Stopwatch.StartNew();
    double lastSeconds;
    DateTime lastDate = DateTime.UtcNow;
    double playedAt;

    /// <summary>True while the window is in front.</summary>
    public bool IsHere { get; private set; } = true;

    /// <summary>True while the player plays, also with a pad, or watches a fight: the screen saver must stay off.</summary>
    public bool IsWatching => IsHere && lastSeconds < playedAt + SecondsUntilScreenSaver;

    /// <summary>Returns true if the player has just left or returned.</summary>
    public bool Update(bool focused, bool minimised)
    {
        var woken = HasSlept();
        if (Devices.AnyActivity || PlayerController.Instance != null && Clock.Scale > 0) playedAt = lastSeconds;
        var here = focused && !minimised;
        if (here == IsHere)
        {
            if (woken) Interrupt();
            return woken;
        }

        IsHere = here;
        world.Focused(here);
        world.Paused(!here);
        return true;
    }

    /// <summary>Pauses and resumes the game at once, which makes a fight wait for the player.</summary>
    public void Interrupt()
    {
        if (!IsHere) return;
        world.Paused(true);
        world.Paused(false);
    }

    /// <summary>Compares two clocks, because some stop while the machine sleeps; the calendar does not.</summary>
    bool HasSlept()
    {
        var (seconds, date) = (watch.Elapsed.TotalSeconds, DateTime.UtcNow);
        var missed = Math.Max(seconds - lastSeconds, (date - lastDate).TotalSeconds);
        (lastSeconds, lastDate) = (seconds, date);
        return missed > LongStall;
    }
}
