namespace Game.Core;

/// <summary>The game's calendar: a game day begins at 07:00 local time. Saves store times as ticks of local time.</summary>
public static class GameDay
{
    public const int BeginHour = 7;

    const int TimeZoneHours = 26;   // hours between the first and the last time zone

    static readonly TimeSpan BeginTime = TimeSpan.FromHours(BeginHour);
    static readonly DateTime OldestSave = new(2026, 1, 1);   // no save is older than this
    static readonly long LatestTicks = new DateTime(9000, 1, 1).Ticks;   // leaves room to add days

    /// <summary>The start (07:00) of the game day that contains this moment.</summary>
    public static DateTime StartOf(DateTime moment) =>
        moment.TimeOfDay >= BeginTime || moment.Date == DateTime.MinValue ? moment.Date + BeginTime : moment.Date + BeginTime - TimeSpan.FromDays(1);

    /// <summary>The start of the following game day.</summary>
    public static DateTime NextStart(DateTime moment) => StartOf(moment).AddDays(1);

    /// <summary>The start of the following week: Monday, 07:00.</summary>
    public static DateTime NextWeek(DateTime moment)
    {
        var next = NextStart(moment);
        while (next.DayOfWeek != DayOfWeek.Monday) next = next.AddDays(1);
        return next;
    }

    /// <summary>
    /// 06:59:59 before the next daily reset. Here, exactly 07:00:00 still counts to the old day, so that a stamp of that
    /// time is followed by a reset.
    /// </summary>
    public static DateTime LastSecondBeforeReset(DateTime moment) =>
        moment.Date + BeginTime + TimeSpan.FromDays(moment.TimeOfDay > BeginTime ? 1 : 0) - TimeSpan.FromSeconds(1);

    /// <summary>
    /// The start of the current game day, for code that runs during the daily reset: it may come up to a second early.
    /// </summary>
    public static DateTime Current(DateTime now) => StartOf(now.AddSeconds(1));

    /// <summary>The current time as a stamp that counts to the new day, even if the reset came a second early.</summary>
    public static DateTime NewDayStamp(DateTime now) => now > Current(now) ? now : now.AddSeconds(2);

    /// <summary>
    /// True if a stamp lies further in the future than a change of time zones explains: the clock was ahead when it was
    /// written. False while the clock itself is wrong: with an empty battery it starts in an early year until it is set.
    /// </summary>
    public static bool WasClockAhead(long stamp, DateTime now) =>
        FromTicks(stamp) - now > TimeSpan.FromHours(TimeZoneHours) && (now >= OldestSave || FromTicks(stamp) < OldestSave);

    /// <summary>Converts stored ticks to a time. Values outside the calendar become its first or last moment.</summary>
    public static DateTime FromTicks(long ticks) => new(Math.Clamp(ticks, 0, LatestTicks));
}
