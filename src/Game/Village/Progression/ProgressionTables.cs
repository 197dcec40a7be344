using Game.Core.Registry;
using Game.Village.Progression.Days;

namespace Game.Village.Progression;

/// <summary>The tables of the clan, the conquests and the daily rewards, as properties of <see cref="SheetDataManager"/>.</summary>
public static class ProgressionTables
{
    extension(SheetDataManager tables)
    {
        public DiduzaClanDataSO diduzaClanData => tables.Table<DiduzaClanDataSO>();
        public DailyGiftDataSO dailyGiftData => tables.Table<DailyGiftDataSO>();
        public ConquestDataSO conquestDataSO => tables.Table<ConquestDataSO>();
        public OfflineRewardDataSO offlineRewardDataSO => tables.Table<OfflineRewardDataSO>();
    }
}
