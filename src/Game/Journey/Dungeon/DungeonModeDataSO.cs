using Engine.Templates;
using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Journey.DungeonModes;

namespace Game.Journey.Dungeon;

/// <summary>One dungeon, event dungeon or tower that can be chosen.</summary>
public sealed class DungeonModeDataSO : DataAsset
{
    public int id;

    /// <summary>The map variants that a run goes through.</summary>
    public int mapCount = 2;

    /// <summary>Shown as coming soon.</summary>
    public bool isLocked;
    public bool isTower;

    /// <summary>The name of its picture.</summary>
    [NamesDrawing] public string? icon;

    /// <summary>"Dungeon 1"; towers and the dungeons of holidays have names of their own.</summary>
    public static string NameOf(int id) => id switch
    {
        < DungeonGroupSaveData.FirstEventDungeon => $"{LocalizationHandler.GetText("Dungeon/DungeonText")} {id + 1}",
        >= TowerSaveData.FirstTower => LocalizationHandler.GetText($"Tower/DungeonTitle{id}"),
        _ when HolidayOf(id) == HolidayEventType.Halloween => LocalizationHandler.GetText($"Halloween/DungeonTitle{PlaceInHoliday(id)}"),
        _ => LocalizationHandler.GetText($"Christmas/DungeonTitle{PlaceInHoliday(id)}"),
    };

    static int PlaceInHoliday(int id) => id % DungeonGroupSaveData.FirstEventDungeon;

    /// <summary>Whose dungeon it is: it can be played as long as that lasts.</summary>
    public static HolidayEventType HolidayOf(int id) => (HolidayEventType)(id / DungeonGroupSaveData.FirstEventDungeon);
}
