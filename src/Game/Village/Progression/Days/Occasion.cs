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
static class Occasion
{
    public static bool HasCome(string occasion) => occasion.Split(' ') switch
    {
        [""] => true,
        ["Day", var day] => int.TryParse(day, out var number) && DaysHere >= number,
        ["Boss"] => HasBeatenBoss,
        ["Halloween"] => HolidayCalendar.IsNear(HolidayEventType.Halloween),
        ["Christmas"] => HolidayCalendar.IsNear(HolidayEventType.Chirstmas),
        _ => false,   // what only a later version of the game knows
    };

    static int DaysHere => (GameDay.StartOf(TimeManager.GetCurrentTime()) - GameDay.StartOf(DataManager.Instance.userSaveData.firstTimeLogin)).Days + 1;

    static bool HasBeatenBoss => DataManager.Instance.userProgressSaveData.monsterSlayCount.Keys.Any(KillNames.IsBoss);
}
