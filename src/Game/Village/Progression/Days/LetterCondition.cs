using Game.Core;
using Game.Core.Data.Remote;
using Game.Core.Registry;
using Game.Fight.Enemies;
using Game.Village.Shop.Holidays;

namespace Game.Village.Progression.Days;

/// <summary>
/// The conditions under which letters arrive: "Day 7" from the seventh game day on, "Boss" after the first defeated boss, or a
/// holiday's name, from the day before it until its end. An empty condition is always met.
/// </summary>
public static class LetterCondition
{
    /// <summary>Whether this version of the game knows the condition. Letters may name one of a later version.</summary>
    public static bool IsKnown(string condition) => Parse(condition) != null;

    /// <summary>Whether the condition is met now. An unknown one never is.</summary>
    public static bool IsMet(string condition) => Parse(condition)?.Invoke() == true;

    /// <summary>The test for a condition; null if this version of the game does not know it.</summary>
    static Func<bool>? Parse(string condition) => condition.Split(' ') switch
    {
        [""] => static () => true,
        ["Day", var day] when int.TryParse(day, out var number) => () => DaysHere >= number,
        ["Boss"] => static () => HasBeatenBoss,
        ["Halloween"] => static () => HolidayCalendar.IsNear(HolidayEventType.Halloween),
        ["Christmas"] => static () => HolidayCalendar.IsNear(HolidayEventType.Chirstmas),
        _ => null,
    };

    /// <summary>Game days since the first login, which is day 1.</summary>
    static int DaysHere => (GameDay.StartOf(TimeManager.GetCurrentTime()) - GameDay.StartOf(DataManager.Instance.userSaveData.firstTimeLogin)).Days + 1;

    /// <summary>The player has ever defeated a boss.</summary>
    static bool HasBeatenBoss => DataManager.Instance.userProgressSaveData.monsterSlayCount.Keys.Any(KillNames.IsBoss);
}
