using System.Globalization;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Core.Registry;

namespace Game.Village.Shop.Holidays;

/// <summary>
/// The current holiday and its end: the one in the remote settings, or else the one in the table. The table's holidays begin
/// and end with the game day.
/// </summary>
public static class HolidayCalendar
{
    /// <summary>Whether holidays begin by the table. Tests that must not depend on the date set it to false.</summary>
    public static bool IsOn { get; set; } = true;

    static HolidayTable Table => SheetDataManager.Instance.Table<HolidayTable>();

    /// <summary>The current holiday and its end; both default if there is none.</summary>
    public static (HolidayEventType Holiday, DateTime End) Today
    {
        get
        {
            var now = TimeManager.GetCurrentTime();
            if (RemoteConfigHandler.Instance is { holidayEvent: not HolidayEventType.Default } remote && remote.eventEndDay > now)
                return (remote.holidayEvent, remote.eventEndDay);
            return IsOn && Table.At(GameDay.StartOf(now)) is { } found ? found : default;
        }
    }

    /// <summary><see cref="HolidayEventType.Default"/> if there is no holiday.</summary>
    public static HolidayEventType Current => Today.Holiday;

    /// <summary>When the current holiday ends; null if there is none.</summary>
    public static DateTime? End => Today is (not HolidayEventType.Default, var end) ? end : null;

    /// <summary>A text with the time until the holiday begins; null if it is now.</summary>
    public static string? WhyClosed(HolidayEventType holiday) => Current == holiday ? null
        : string.Format(LocalizationHandler.GetText("Home/EventBegins"), GameUtility.Duration(Table.TimeUntil(holiday)));

    /// <summary>Whether the holiday is now, or begins with the next game day.</summary>
    public static bool IsNear(HolidayEventType holiday) => Current == holiday
        || IsOn && Table.At(GameDay.NextStart(TimeManager.GetCurrentTime())) is var (next, _) && next == holiday;
}

/// <summary>The days of each holiday, the same every year. A holiday can begin in December and end in January.</summary>
public sealed class HolidayTable : TableData
{
    /// <summary>The first and the last day of each holiday. Their year means nothing.</summary>
    readonly List<(HolidayEventType Holiday, DateTime First, DateTime Last)> holidays = [];

    /// <summary>The holiday on a game day, and when it ends; null if there is none.</summary>
    /// <param name="day">The start of the game day.</param>
    public (HolidayEventType, DateTime)? At(DateTime day)
    {
        foreach (var (holiday, first, last) in holidays)
            foreach (var year in new[] { day.Year - 1, day.Year })
            {
                var begin = StartInYear(first, year);
                var end = StartInYear(last, last < first ? year + 1 : year).AddDays(1);
                if (day >= begin && day < end) return (holiday, end);
            }
        return null;
    }

    /// <summary>Time until a holiday begins again.</summary>
    public TimeSpan TimeUntil(HolidayEventType holiday)
    {
        var (now, first) = (TimeManager.GetCurrentTime(), holidays.Find(one => one.Holiday == holiday).First);
        var begin = StartInYear(first, now.Year);
        return (begin > now ? begin : StartInYear(first, now.Year + 1)) - now;
    }

    /// <summary>When the game day of this date begins in another year.</summary>
    static DateTime StartInYear(DateTime day, int year) => new(year, day.Month, day.Day, GameDay.BeginHour, 0, 0);

    protected internal override void Read(Spreadsheets sheets)
    {
        holidays.Clear();
        foreach (var row in sheets.Rows("dataGameConfig/holidays"))
        {
            var holiday = row["holiday"] switch
            {
                "Halloween" => HolidayEventType.Halloween,
                "Christmas" => HolidayEventType.Chirstmas,
                _ => throw row.Fault("holiday", "this is Halloween or Christmas"),
            };
            holidays.Add((holiday, ReadDay(row, "first day"), ReadDay(row, "last day")));
        }
    }

    /// <summary>Reads month and day from a cell such as "10-31".</summary>
    static DateTime ReadDay(RowData row, string heading) =>
        DateTime.TryParseExact(row[heading], "MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            ? new DateTime(2001, day.Month, day.Day)
            : throw row.Fault(heading, "write a day as 10-31");
}
