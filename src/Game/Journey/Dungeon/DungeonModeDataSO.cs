using Engine.Templates;
using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Core.Registry;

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

    /// <summary>The key of its name. Empty for normal dungeons, which have a number instead.</summary>
    [NamesText] public string title = "";

    /// <summary>The holiday during which it can be played; Default for all year.</summary>
    public HolidayEventType holiday;

    /// <summary>The name shown to players, such as "Dungeon 1".</summary>
    public string Name => title.Length > 0 ? LocalizationHandler.GetText(title) : $"{LocalizationHandler.GetText("Dungeon/DungeonText")} {id + 1}";

    /// <summary>The name of the dungeon with this id.</summary>
    public static string NameOf(int id) => SheetDataManager.Instance.dungeonDataDict[id].Name;
}
