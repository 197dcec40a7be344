using Engine.Templates;
using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Journey.DungeonModes;

namespace Game.Journey.Dungeon;

/// <summary>Describes a dungeon, event dungeon or tower to the player.</summary>
public sealed class DungeonModeDataSO : DataAsset
{
    public int id;

    /// <summary>The number of maps between which a run changes.</summary>
    public int mapCount = 2;

    /// <summary>Shown as coming soon.</summary>
    public bool isLocked;
    public bool isTower;

    [NamesDrawing] public string? icon;

    /// <summary>The name shown to players, such as "Dungeon 1". Towers and holiday dungeons have names of their own.</summary>
    public static string NameOf(int id) => id switch
    {
        < DungeonGroupSaveData.FirstEventDungeon => $"{LocalizationHandler.GetText("Dungeon/DungeonText")} {id + 1}",
        >= TowerSaveData.FirstTower => LocalizationHandler.GetText($"Tower/DungeonTitle{id}"),
        _ when HolidayOf(id) == HolidayEventType.Halloween => LocalizationHandler.GetText($"Halloween/DungeonTitle{PlaceInHoliday(id)}"),
        _ => LocalizationHandler.GetText($"Christmas/DungeonTitle{PlaceInHoliday(id)}"),
    };

    /// <summary>The index of a holiday dungeon among those of the same holiday.</summary>
    static int PlaceInHoliday(int id) => id % DungeonGroupSaveData.FirstEventDungeon;

    /// <summary>The holiday during which a dungeon can be played; Default for all year.</summary>
    public static HolidayEventType HolidayOf(int id) => (HolidayEventType)(id / DungeonGroupSaveData.FirstEventDungeon);
}
