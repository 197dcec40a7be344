using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>The daily limit for raids and auto-play, which share one counter.</summary>
public static class AutoUses
{
    /// <summary>Grows with the hunter rank.</summary>
    static int LimitPerDay
    {
        get
        {
            var limits = SheetDataManager.Instance.gameInfo.autoLimit;
            return limits[Math.Clamp(DataManager.Instance.userSaveData.GetRank(), 0, limits.Length - 1)];
        }
    }

    /// <summary>Uses left today, for raids and auto-play together.</summary>
    public static int Left => Math.Max(0, LimitPerDay - DataManager.Instance.userProgressSaveData.autoCountOfDay);

    /// <summary>"2 left today".</summary>
    public static string LeftToday => string.Format(LocalizationHandler.GetText("Dungeon/AutoRemain"), Left);

    /// <summary>Counts one use. The caller saves.</summary>
    public static void Take() => DataManager.Instance.userProgressSaveData.autoCountOfDay++;
}
