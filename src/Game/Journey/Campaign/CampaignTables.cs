using Game.Core.Registry;

namespace Game.Journey.Campaign;

/// <summary>The campaign's tables, as properties of <see cref="SheetDataManager"/>.</summary>
public static class CampaignTables
{
    extension(SheetDataManager tables)
    {
        public ChapterDataSO chapterData => tables.Table<ChapterDataSO>();
    }
}
