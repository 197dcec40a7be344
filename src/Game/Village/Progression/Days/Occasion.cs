using Game.Core;
using Game.Core.Data.Remote;
using Game.Core.Registry;
using Game.Fight.Enemies;
using Game.Village.Shop.Holidays;

namespace Game.Village.Progression.Days;

/// <summary>
/// What a letter waits for before it comes: "Day 7" of this player, the first "Boss" that fell, or a holiday by its name,
/// from the eve on. Without one it comes at once.
/// </summary>
public static class Occasion
{
    /// <summary>Letters from outside may wait for what only a later version of the game knows.</summary>
    public static bool IsKnown(string occasion) => Find(occasion) != null;

    public static bool HasCome(string occasion) => Find(occasion)?.Invoke() == true;

    static Func<bool>? Find(string occasion) => occasion.Split(' ') switch
    {
        [""] => static () => true,
        ["Day", var day] when int.TryParse(day, out var number) => () => DaysHere >= number,
        ["Boss"] => static () => HasBeatenBoss,
        ["Halloween"] => static () => HolidayCalendar.IsNear(HolidayEventType.Halloween),
        ["Christmas"] => static () => HolidayCalendar.IsNear(HolidayEventType.Chirstmas),
        _ => null,
    };

    static int DaysHere => (GameDay.StartOf(TimeManager.GetCurrentTime()) - GameDay.StartOf(DataManager.Instance.userSaveData.firstTimeLogin)).Days + 1;

    static bool HasBeatenBoss => DataManager.Instance.userProgressSaveData.monsterSlayCount.Keys.Any(KillNames.IsBoss);
}
