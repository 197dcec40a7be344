using System.Diagnostics;
using Engine;
using Engine.Input;
using Engine.Time;
using Game.Fight.Combat.Hunters;

namespace Desktop;

/// <summary>
/// Tells the game when the player turns away and comes back: another window in front, this one minimised, the machine
/// asleep or stuck for long.
/// </summary>
sealed class Presence(World world)
{
    const double LongStall = 3;   // seconds without a picture after which timers are to be counted anew
    const double PatienceOfScreen = 60;

    readonly Stopwatch watch = Stopwatch.StartNew();
    double lastSeconds;
    DateTime lastDate = DateTime.UtcNow;
    double playedAt;

    /// <summary>The window is in front.</summary>
    public bool IsHere { get; private set; } = true;

    /// <summary>Somebody plays, if only with a pad, or looks on at a fight: no screen saver, please.</summary>
    public bool IsWatching => IsHere && lastSeconds < playedAt + PatienceOfScreen;

    /// <summary>Answers whether the player has just left or returned.</summary>
    public bool Update(bool focused, bool minimised)
    {
        var woken = HasSlept();
        if (Devices.AnyActivity || PlayerController.Instance != null && Clock.Scale > 0) playedAt = lastSeconds;
        var here = focused && !minimised;
        if (here == IsHere)
        {
            if (woken) LookAway();
            return woken;
        }

        IsHere = here;
        world.Focused(here);
        world.Paused(!here);
        return true;
    }

    /// <summary>For a moment: a fight waits until the player goes on.</summary>
    public void LookAway()
    {
        if (!IsHere) return;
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
