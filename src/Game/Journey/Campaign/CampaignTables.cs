using Game.Core.Registry;

namespace Game.Journey.Campaign;

/// <summary>What the campaign reads.</summary>
public static class CampaignTables
{
    extension(SheetDataManager tables)
    {
        public ChapterDataSO chapterData => tables.Table<ChapterDataSO>();
    }
}
