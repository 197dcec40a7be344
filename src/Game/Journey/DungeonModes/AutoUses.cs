using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Journey.DungeonModes;

/// <summary>How often a day the hunters go without their player: raids and runs that play themselves count together.</summary>
public static class AutoUses
{
    /// <summary>Grows with the hunter rank.</summary>
    static int ADay
    {
        get
        {
            var limits = SheetDataManager.Instance.gameInfo.autoLimit;
            return limits[Math.Clamp(DataManager.Instance.userSaveData.GetRank(), 0, limits.Length - 1)];
        }
    }

    public static int Left => Math.Max(0, ADay - DataManager.Instance.userProgressSaveData.autoCountOfDay);

    /// <summary>"2 left today".</summary>
    public static string LeftToday => string.Format(LocalizationHandler.GetText("Dungeon/AutoRemain"), Left);

    /// <summary>Reaches the disk with the next write.</summary>
    public static void Take() => DataManager.Instance.userProgressSaveData.autoCountOfDay++;
}
