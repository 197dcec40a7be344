namespace Game.Core;

/// <summary>The game's calendar: a day begins at 07:00 local time. Saves hold moments as ticks of local time.</summary>
public static class GameDay
{
    public const int BeginHour = 7;

    const int LongestJourney = 26;   // hours between the first and the last time zone

    static readonly TimeSpan Begin = TimeSpan.FromHours(BeginHour);
    static readonly DateTime Oldest = new(2026, 1, 1);   // no save is older
    static readonly long LatestTicks = new DateTime(9000, 1, 1).Ticks;   // leaves room to add days

    /// <summary>07:00 of the game day that holds this moment.</summary>
    public static DateTime StartOf(DateTime moment) =>
        moment.TimeOfDay >= Begin || moment.Date == DateTime.MinValue ? moment.Date + Begin : moment.Date + Begin - TimeSpan.FromDays(1);

    /// <summary>The 07:00 that follows this moment.</summary>
    public static DateTime NextStart(DateTime moment) => StartOf(moment).AddDays(1);

    /// <summary>The next Monday's 07:00, at which a week begins anew.</summary>
    public static DateTime NextWeek(DateTime moment)
    {
        var next = NextStart(moment);
        while (next.DayOfWeek != DayOfWeek.Monday) next = next.AddDays(1);
        return next;
    }

    /// <summary>
    /// The last second before the reset that follows this moment. 07:00:00 sharp still belongs to the old day here, so
    /// that a stamp of exactly that time is followed by a reset.
    /// </summary>
    public static DateTime LastSecondAfter(DateTime moment) =>
        moment.Date + Begin + TimeSpan.FromDays(moment.TimeOfDay > Begin ? 1 : 0) - TimeSpan.FromSeconds(1);

    /// <summary>07:00 of the day that has just begun, or is about to: whoever hears of the reset hears it a second early.</summary>
    public static DateTime Present(DateTime now) => StartOf(now.AddSeconds(1));

    /// <summary>A stamp for now that belongs to that day.</summary>
    public static DateTime StampOf(DateTime now) => now > Present(now) ? now : now.AddSeconds(2);

    /// <summary>
    /// A stamp lies further ahead than any journey or small correction of the clock explains. That is not the stamp's fault
    /// on a machine with an empty battery, which begins in some early year until somebody tells it the time.
    /// </summary>
    public static bool RanAhead(long stamp, DateTime now) =>
        FromTicks(stamp) - now > TimeSpan.FromHours(LongestJourney) && (now >= Oldest || FromTicks(stamp) < Oldest);

    /// <summary>The moment of a stored tick count; one that no calendar holds becomes the nearest that it does.</summary>
    public static DateTime FromTicks(long ticks) => new(Math.Clamp(ticks, 0, LatestTicks));
}
