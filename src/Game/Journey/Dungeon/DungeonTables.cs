using Game.Core.Registry;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.SideQuests;

namespace Game.Journey.Dungeon;

/// <summary>What dungeon runs read.</summary>
public static class DungeonTables
{
    extension(SheetDataManager tables)
    {
        public DungeonMapData dungeonMapData => tables.Table<DungeonMapData>();
        public DungeonPlatformDataSO dungeonPlatformDataSO => tables.Table<DungeonPlatformDataSO>();
        public BuffCollection buffCardCollectionData => tables.Table<BuffCollection>();
        public DungeonConfigDataSO dungeonConfigData => tables.Table<DungeonConfigDataSO>();

        /// <summary>What the adventure screen knows of each dungeon, by its id.</summary>
        public Dictionary<int, DungeonModeDataSO> dungeonDataDict => tables.Table<DungeonModeCollection>().ById;

        /// <summary>Who asks for help on the road, by id.</summary>
        public Dictionary<int, SideQuestSO> sideQuestDict => tables.Table<SideQuestCollection>().ById;
    }
}
