using Game.Core.Registry;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.SideQuests;

namespace Game.Journey.Dungeon;

/// <summary>The tables of dungeon runs, as properties of <see cref="SheetDataManager"/>.</summary>
public static class DungeonTables
{
    extension(SheetDataManager tables)
    {
        public DungeonMapData dungeonMapData => tables.Table<DungeonMapData>();
        public DungeonPlatformDataSO dungeonPlatformDataSO => tables.Table<DungeonPlatformDataSO>();
        public BuffCollection buffCardCollectionData => tables.Table<BuffCollection>();
        public DungeonConfigDataSO dungeonConfigData => tables.Table<DungeonConfigDataSO>();

        /// <summary>How each dungeon is shown to players, by id.</summary>
        public Dictionary<int, DungeonModeDataSO> dungeonDataDict => tables.Table<DungeonModeCollection>().ById;

        /// <summary>All side quests by id.</summary>
        public Dictionary<int, SideQuestSO> sideQuestDict => tables.Table<SideQuestCollection>().ById;
    }
}
